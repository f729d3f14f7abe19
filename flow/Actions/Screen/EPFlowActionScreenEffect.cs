/*
 * Has the flow show or hide a screen effect and finishes.
 */
using Halvor;

namespace Weftwright.Logic;

public partial class EPFlowActionScreenEffect
{
    public override void OnEnter()
    {
        base.OnEnter();
        // The filter row gives the show type that the flow needs, so without a table or a row for
        // the id nothing changes.
        if (screenEffectRes is { } effect && DialogueFilterTableBase.GetTable(false) is { } filters && filters.TryGetValue(effect.effectId, out var filter, true))
            if (effect.actionType == EScreenEffectActionType.ShowEffect)
                CurrentFlow!.ShowScreenEffect(effect.effectId, filter.ShowType);
            else if (effect.actionType == EScreenEffectActionType.HideEffect)
                CurrentFlow!.HideScreenEffect(effect.effectId, filter.ShowType);
        SetToFinish();
    }
}
