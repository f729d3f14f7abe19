/*
 * Follows the jump attributes of its host and turns them into movement, while the other part of
 * the class animates them. Init takes over step, type and config, and Update compares them with
 * the attributes to notice another jump. Each Update then waits out a delay, follows a queue, runs
 * along a curve or flies a parabola. For bodies other than the player, OnMoveComplete feeds the
 * reached speeds back into the attributes that the next Update reads.
 */
using Orvex.Define;
using DAraz;
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows jumps and falls. Who is not steered here flies on by the speeds that were reported last.</summary>
public sealed partial class ZStateJumpComp : ZStateComponent
{
    /// <summary>
    /// Null when there is neither a row for the type nor a plain one. Such a jump has no delay and
    /// flies as a parabola.
    /// </summary>
    ParkourJumpConfig? config_;
    EJumpType type_;
    int step_;
    /// <summary>
    /// Both the delay and the curve count from here.
    /// </summary>
    double startTime_;

    /// <summary>Another jump out of this one, which its delay still holds back.</summary>
    bool isNew_;

    /// <summary>What the feet show on the way up.</summary>
    int feet_;

    bool IsDelayed => config_ != null && ZTimeUtils.FrameTime - startTime_ < config_.GetDelay(Host.GetLocalAttrJumpStep());

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        EndUpperClips();
        (step_, type_, isNew_) = (Host.GetLocalAttrJumpStep(), Host.GetLocalAttrJumpType(), false);
        config_ = ConfigOf(type_);
        BeginOnMount();
        // When the jump merely goes on, start time and animation stay as they were, though step,
        // type and config have been taken over above.
        if (!ZParkourDataUtil.NeedResetJump(Host, fromState))
            return;
        startTime_ = ZTimeUtils.FrameTime;
        Animate();
        Host.GetComponent<ParkourShowComp>()?.OnEnterState();
        if (fromState == EActorState.ActorStateSwim)
            MoveEffects.Show(Host, StringConstDefine.EFFECT_SWIM_JUMP);
    }

    public override void UnInit(EActorState toState)
    {
        Host.GetComponent<ParkourShowComp>()?.OnExitState();
        base.UnInit(toState);
        EndFeet();
        EndOnMount(toState);
        config_ = null;
        type_ = EJumpType.EDefault;
        step_ = 0;
    }

    public override void Update(float deltaTime)
    {
        var (step, type) = (Host.GetLocalAttrJumpStep(), Host.GetLocalAttrJumpType());
        if (type != type_)
            config_ = ConfigOf(type);
        // Gathered with |= because step_ and type_ are overwritten on the next line. A change seen
        // during the delay would otherwise be forgotten before Animate could show it.
        isNew_ |= step != step_ || type != type_;
        (step_, type_) = (step, type);
        if (IsDelayed)
        {
            // No movement is asked for while the delay lasts.
            Context.Reset();
            return;
        }
        if (FollowQueue())
            return;
        if (config_ is { PathType: EJumpPathType.EPath })
            Context.SetCurveMove(config_.PathCurveName, startTime_, 1, 1, 0, false, Host.GetAttrGoRotation() * Vector3.Forward, true, true, false);
        else
        {
            if (isNew_)
                Animate();
            isNew_ = false;
            var (rise, way) = (Host.GetLocalAttrJumpVerVelocity(), Host.GetLocalAttrJumpHorVector());
            // The effects of the way up end as soon as the body sinks.
            if (rise < 0 && feet_ != 0)
                EndFeet();
            Context.SetParabolaMove(rise, Host.MoveModuleComp!.Gravity, way.Length, 0, way.Normalized, 0, 0, Host.LeadsQueue() ? EMoveOption.ESimulateNoPullBack : 0, 0, true)
                .SetAngleSpeedRotate(Host.GetLocalAttrVirtualRot(), TurnVelocity, true);
        }
        // Applies to the curve and the parabola alike.
        Context.SetPredict(IsPredicted, false, 0);
    }

    protected override void OnMoveComplete()
    {
        // During a delay the context has been reset, so its results must not replace the speeds
        // that the waiting jump will need.
        if (Host.IsPlayer || IsDelayed)
            return;
        var isOnGround = ((EMoveResult)Host.GetAttr<int>(EAttrLocalType.EContextMoveGOResult)).HasFlag(EMoveResult.EOnGround);
        Host.SetLocalAttrJumpVerVelocity(isOnGround ? 0 : Host.GetAttr<float>(EAttrLocalType.EContextMoveVerticalSpeed));
        // The direction stays and only the length changes: a vector of length 5 with a reported
        // speed of 3 becomes 3 long.
        Host.SetLocalAttrJumpHorVector(Host.GetLocalAttrJumpHorVector().Normalized * Host.GetAttr<float>(EAttrLocalType.EContextMoveHorizontalSpeed));
    }

    /// <summary>Jumps without a row are shown as plain ones.</summary>
    ParkourJumpConfig? ConfigOf(EJumpType type)
    {
        if (ZParkourDataUtil.TryGetJumpConfig(Host, type, out var config))
            return config;
        ZDebug.LogError("[ZStateJumpComp] ent:{0} cannot find jump config by jumpType:{1} bounceId:{2}", Host.Uuid, type, Host.GetLocalAttrBounceJumpId());
        return ZParkourDataUtil.TryGetJumpConfig(Host, EJumpType.EDefault, out config) ? config : null;
    }
}
