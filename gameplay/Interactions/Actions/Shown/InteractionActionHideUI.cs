/*
 * Hides or shows the UI layers meant for interactions. OnBegin and OnAbort both go through Hide,
 * which passes on only real changes of state.
 */
using Orvex.ZGame.DI;
using Orvex.ZUi;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Hides the screens, until another action shows them, or an interaction ends that could be skipped.</summary>
[RegisterService]
public sealed class InteractionActionHideUI : InteractionActionLogicBase
{
    /// <summary>
    /// Lives in the logic object, not in the action's data, so a hiding and a showing action that
    /// share this object see the same state.
    /// </summary>
    bool isHidden;

    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionHideUI;

    public override InteractionActionConfigDataBase NewConfigData() => new InteractionActionHideUIConfigData();

    protected override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        var isKnown = configData.TryGet(1, out var isHide);
        ((InteractionActionHideUIConfigData)configData).IsHide = isHide == 1;
        return isKnown;
    }

    protected override void OnAbort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => Hide(false);

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        Hide(((InteractionActionHideUIConfigData)data.ActionConfigData).IsHide);

    /// <summary>The screens count how often they are hidden.</summary>
    internal void Hide(bool isHide)
    {
        // Hide, hide, show reaches the screens as one hide and one show; a second hide passed on
        // would leave them hidden.
        if (isHide == isHidden)
            return;
        isHidden = isHide;
        IScreens.Current?.SetLayersIgnore(UILayerVisibilityRules.InteractionHideUILayers, isHide, EIgnoreMaskSource.EInteraction);
    }
}
