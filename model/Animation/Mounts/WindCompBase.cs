/*
 * Shows the wind part on a character's model while it glides or flies through a tunnel, and plays
 * its idle state there. UpdateWindShow sets the attribute that names the part and, if it is shown,
 * calls PlayCurrentState, which passes the model's wind parameter on to the mix.
 */
using Orvex.ZAnim;
using Zproto;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The wind about those who glide; it bends as they lean.</summary>
public abstract class WindCompBase(MountTemplate template) : AnimMountCompBase(template)
{
    const string WIND_GO_ADDR = "ch_wd_wind-01";

    /// <summary>By where they lie in the plane of <see cref="s_WindThresholds"/>.</summary>
    private protected static readonly string[] s_WindAnimNames = ["as_wd_wind-01_idle", "as_wd_wind-01_move_up", "as_wd_wind-01_move_down", "as_wd_wind-01_move_left", "as_wd_wind-01_move_right"];
    /// <summary>
    /// Entry i belongs to name i of s_WindAnimNames, so both arrays must change together: (-1, 0)
    /// at index 3 goes with the clip for left.
    /// </summary>
    private protected static readonly Vector2[] s_WindThresholds = [new(0, 0), new(0, 1), new(0, -1), new(-1, 0), new(1, 0)];

    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;
    public override bool IsValid => base.IsValid && Model.Host != null;

    private protected override string? TemplateAddress => null;
    private protected override ZModelScenodeBase? Part => Model.MountComp?.GetModelScenode(EModelCMountWind);

    /// <param name="state">ActorStateAll for the one that the character is in</param>
    public void UpdateWindShow(EActorState state)
    {
        if (Model.Host is not { EntType: EEntityType.EntChar } host)
            return;
        if (state == EActorState.ActorStateAll)
            state = host.StateMachine.CurrentState;
        // The && binds before the ||: gliding is enough by itself, while ActorStateTunnelFly
        // counts only at the stage EFly.
        var isShown = state == EActorState.ActorStateGlide || state == EActorState.ActorStateTunnelFly && host.GetLocalAttrTunnelMoveStage() == ETunnelMoveStage.EFly;
        Model.SetAttr(EModelCMountWind, isShown ? WIND_GO_ADDR : "");
        if (isShown)
            PlayCurrentState();
    }

    public override void PlayCurrentState() => PlayBaseState(EAnimBase.EIdle, -1, Model.GetModelAttrAnimWindParam(), false);
}
