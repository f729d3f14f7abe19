using DAraz;
using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Playback;
using Zproto;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The wind about those who glide; it bends as they lean.</summary>
public sealed class WindComp : AnimMountCompBase
{
    const string WIND_GO_ADDR = "ch_wd_wind-01";

    static readonly string[] s_WindAnimNames = ["as_wd_wind-01_idle", "as_wd_wind-01_move_up", "as_wd_wind-01_move_down", "as_wd_wind-01_move_left", "as_wd_wind-01_move_right"];
    static readonly Vector2[] s_WindThresholds = [new(0, 0), new(0, 1), new(0, -1), new(-1, 0), new(1, 0)];

    readonly PlaneMixTransition clipTrans_ = new() { Kind = PlaneMixKind.Directional, Thresholds = s_WindThresholds, Animations = new AnimationClip?[s_WindAnimNames.Length] };
    ZCancelSource? cancelSource_;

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
        var isShown = state == EActorState.ActorStateGlide || state == EActorState.ActorStateTunnelFly && host.GetLocalAttrTunnelMoveStage() == ETunnelMoveStage.EFly;
        Model.SetAttr(EModelCMountWind, isShown ? WIND_GO_ADDR : "");
        if (isShown)
            PlayCurrentState();
    }

    public override void PlayCurrentState() => PlayBaseState(EAnimBase.EIdle, -1, Model.GetModelAttrAnimWindParam(), false);

    private protected override void OnFound(ZAnimController wind)
    {
        wind.RemoveBaseTransition(EAnimBase.EIdle);
        wind.AddBaseTransition(EAnimBase.EIdle, clipTrans_);
    }

    protected override async VeltTask OnLoading()
    {
        ReleaseClips();
        cancelSource_ = ZCancelSource.Rent();
        for (var i = 0; i < s_WindAnimNames.Length; i++)
            clipTrans_.Animations[i] = await ZAnimClipManager.Instance.LoadClip(s_WindAnimNames[i], cancelSource_);
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        ReleaseClips();
    }

    void ReleaseClips()
    {
        ZCancelSource.Return(ref cancelSource_);
        foreach (ref var clip in clipTrans_.Animations.AsSpan())
        {
            ZAnimClipManager.Instance.ReleaseClip(clip);
            clip = null;
        }
    }
}
