/*
 * Sets the edit state of furniture whenever editing begins or ends. On entering, only pieces of
 * the edited home become ready and the rest are left alone.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame.Home;

/// <summary>Furniture can be chosen while its home is edited.</summary>
[RegisterService]
public sealed class ChangeEditStateSystem : ZSystemBase
{
    readonly IPureEntityQuery<HouseItemDataComponent> query_;

    public ChangeEditStateSystem(IPureEntityQuery<HouseItemDataComponent> query, ISubscriber<EnterEditStateMessage> edits)
    {
        query_ = query;
        edits.Subscribe(onChangeEditState).DisposeWith(this);
    }

    void onChangeEditState(EnterEditStateMessage edit)
    {
        // The leaving message names no home, so every piece is reset, whichever home it belongs
        // to.
        foreach (var item in query_)
            if (!edit.IsEnter)
                ((HouseItemEnt)item.Entity).SetEntityState(EEntityState.NotEditing);
            else if (item.Read().Value.HomeId == edit.HomeId)
                ((HouseItemEnt)item.Entity).SetEntityState(EEntityState.ReadyToEdit);
    }
}
