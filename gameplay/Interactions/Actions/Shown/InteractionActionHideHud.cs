/*
 * Switches the overhead display under the source EInteraction. OnBegin inverts IsHide, since
 * SetHudSwitch takes true for showing, and OnAbort shows the display whatever the config says. The
 * switch service is optional; without it, both do nothing.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Hides what is shown above everybody, until another action shows it.</summary>
[RegisterService]
public sealed class InteractionActionHideHud(IHudSwitches? hud = null) : InteractionActionLogicBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionHideHud;

    public override InteractionActionConfigDataBase NewConfigData() => new InteractionActionHideHudConfigData();

    protected override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        // A value other than 1 means show; only an unreadable parameter makes the method return
        // false.
        var isKnown = configData.TryGet(1, out var isHidden);
        ((InteractionActionHideHudConfigData)configData).IsHide = isHidden == 1;
        return isKnown;
    }

    protected override void OnAbort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => hud?.SetHudSwitch(true, EHudAvailableSource.EInteraction);

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        hud?.SetHudSwitch(!((InteractionActionHideHudConfigData)data.ActionConfigData).IsHide, EHudAvailableSource.EInteraction);
}
