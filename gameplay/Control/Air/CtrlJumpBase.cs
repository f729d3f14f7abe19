using DAraz;
using DAraz.Interface;
using Orvex.Util;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Carries an actor through the air, from the take-off to the landing: driven by speeds that the stick changes, or along an
/// authored curve. A fall goes on with the jump before it.
/// </summary>
public abstract partial class CtrlJumpBase : ZCtrlComponent, IUpdate
{
    /// <summary>How far a body wedged in a corner may slip and still stands.</summary>
    const float CornerSize = 0.01f;

    /// <summary>Who slips at less than this share of the falling speed, for so many seconds, is held by a corner.</summary>
    const float HeldShare = 0.2f, HeldTime = 0.1f;

    Vector3? cornerPos_;
    Vector3 lastPosition_;
    float heldTime_;
    double jumpStartTime_;

    /// <summary>Landed.</summary>
    public bool IsOnGround { get; private set; }

    /// <summary>Slipping, but not down: the corner holds.</summary>
    public bool IsInCorner { get; private set; }

    /// <summary>Null outside of jumps.</summary>
    protected ParkourJumpConfig? JumpConfig { get; set; }

    /// <summary>The horizontal speed that the jump began with; negative backwards.</summary>
    protected float JumpStartHorVelocity { get; set; }

    /// <summary>Where the body faces in the air.</summary>
    protected Quaternion JumpForwardRot { get; set; } = Quaternion.Identity;

    protected static bool IsStickResting => PlayerInputController.Instance.InputDir.SquaredLength < 1e-10f;

    bool IsSlipping => CharCtrl.IsSlipped;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        if (ZParkourDataUtil.NeedResetJump(Host, fromState))
        {
            BeginAnew(fromState);
            cornerPos_ = null;
            IsInCorner = IsOnGround = false;
            heldTime_ = 0;
            lastPosition_ = CharCtrl.Position;
            jumpStartTime_ = ZTimeUtils.FrameTime;
            ForgetStick();
        }
        CharCtrl.IsInWalkMode = false;
        var jumpType = Host.GetLocalAttrJumpType();
        JumpConfig ??= FindConfig(jumpType);
        if (CurrentState == EActorState.ActorStateJump)
        {
            ZParkourDataMgr.Instance.SetJumpTime(jumpType, ZTimeUtils.FrameTime);
            ZParkourDataMgr.Instance.SetJumpStepCache(jumpType, Host.GetLocalAttrJumpStep());
        }
        MoveContext.SetPredict(true, true, 0);
        Host.SetAttr(EAttrLocalType.EContextMoveSyncInterval, ZGameConfig.MOVE_CHANGE_SYNC_INTERVAL);
    }

    public void Update(float deltaTime)
    {
        var step = Host.GetLocalAttrJumpStep();
        if (JumpConfig == null || step < 0 || step >= JumpConfig.StepCount)
            return;
        if (IsWaiting)
            MoveContext.Reset();
        else if (CurrentState == EActorState.ActorStateFall && SceneSwitchController.Instance.IsSwitching)
            return;
        else if (JumpConfig.PathType == EJumpPathType.EVelocity)
            DoJump(JumpConfig, step, deltaTime);
        else
            DoPathJump(JumpConfig, step);
    }

    public override void UnInit(EActorState toState)
    {
        CharCtrl.IsInWalkMode = true;
        Host.SetIsJumpEnd(false);
        if (toState is not (EActorState.ActorStateJump or EActorState.ActorStateSwim or EActorState.ActorStateFall) || ZParkourDataUtil.IsExitStateType(Host))
        {
            JumpStartHorVelocity = 0;
            isStartJumpWithInput_ = isMidwayReleasedJoystick_ = false;
            Host.SetLocalAttrJumpVerVelocity(0);
        }
        if (toState is EActorState.ActorStateDefault or EActorState.ActorStateSkill or EActorState.ActorStateSwim or EActorState.ActorStatePedalWall)
            Host.SetLocalAttrJumpHorVector(Vector3.Zero);
        JumpConfig = null;
        base.UnInit(toState);
    }

    /// <summary>Whether standing on a slope counts as falling.</summary>
    public bool CheckIsSlipFall(float slopeLimit)
    {
        if (!IsSlipping || IsInCorner || cornerPos_ is { } corner && (CharCtrl.Position - corner).Length <= CornerSize)
            return false;
        return 90 - Vector3.Angle(Vector3.Down, CharCtrl.SlipDir) > slopeLimit;
    }

    protected override void OnMoveComplete()
    {
        if (IsWaiting)
            return;
        if (Host.GetLocalAttrJumpVerVelocity() < 0 && HasGround())
        {
            if (cornerPos_ != null || !IsSlipping)
                IsOnGround = true;
            else if (IsHeld())
            {
                cornerPos_ = CharCtrl.Position;
                IsInCorner = IsOnGround = true;
            }
        }
        lastPosition_ = CharCtrl.Position;
        var vertical = Host.GetAttr<float>(EAttrLocalType.EContextMoveVerticalSpeed);
        Host.SetLocalAttrJumpVerVelocity(vertical);
        JumpStartHorVelocity = Host.GetAttr<float>(EAttrLocalType.EContextMoveStartHorizontalSpeed);
        if (vertical < 0 && JumpConfig?.PathType == EJumpPathType.EVelocity)
            Host.SetIsJumpEnd(true);
    }

    /// <summary>The type and step of a new jump.</summary>
    public abstract void TryGetJumpInfo(EActorState fromState, out EJumpType jumpType, out int jumpStep);

    /// <summary>The speeds and the facing of a new jump.</summary>
    protected abstract void InitJumpInfo(EActorState fromState);

    /// <summary>The same for a fall without a jump.</summary>
    protected abstract void InitFallInfo(EActorState fromState);

    protected bool HasGround() => Host.GetLocalAttrJumpVerVelocity() <= 0 && CharCtrl.IsGrounded;

    /// <summary>Jumps without a configuration are like the ordinary one.</summary>
    protected ParkourJumpConfig? FindConfig(EJumpType jumpType)
    {
        if (ZParkourDataUtil.TryGetJumpConfig(Host, jumpType, out var config))
            return config;
        ZDebug.LogError("[Init] entity:{0} cannot find jump config by jumpType:{1}", Host.Uuid, jumpType);
        ZParkourDataUtil.TryGetJumpConfig(Host, EJumpType.EDefault, out config);
        return config;
    }

    /// <summary>Between steep walls a body still trembles, so standing still alone does not tell.</summary>
    bool IsHeld()
    {
        var sunk = lastPosition_.Y - CharCtrl.Position.Y;
        heldTime_ = sunk < -Host.GetLocalAttrJumpVerVelocity() * Time.DeltaTime * HeldShare ? heldTime_ + Time.DeltaTime : 0;
        return heldTime_ > HeldTime;
    }

    bool IsWaiting => JumpConfig != null && ZTimeUtils.FrameTime - jumpStartTime_ < JumpConfig.GetDelay(Host.GetLocalAttrJumpStep());

    void BeginAnew(EActorState fromState)
    {
        JumpForwardRot = slowDownForwardRot_ = Host.GetLocalAttrVirtualRot();
        ResetSlowDown();
        // Who has to get off at once is on foot before his ride is forgotten.
        if (fromState != EActorState.ActorStateDefault && Host.GetRideStage() is ERideStage.ERideDown or ERideStage.ERideNone && Host.GetRideDownId() != 0)
        {
            Host.SetLocalAttrJumpType(EJumpType.EDefault);
            Host.SetLocalAttrJumpStep(0);
        }
        else if (CurrentState == EActorState.ActorStateFall)
            InitFallInfo(fromState);
        else if (CurrentState == EActorState.ActorStateJump)
        {
            TryGetJumpInfo(fromState, out var type, out var step);
            JumpConfig = FindConfig(type);
            if (JumpConfig == null || !ZParkourDataMgr.Instance.CheckJumpStepValid(type, step, JumpConfig.StepCount))
            {
                ZDebug.LogError("[InitEnterAttrs]invalid jump step:{0} current jumpType:{1}", step, type);
                return;
            }
            Host.SetLocalAttrJumpType(type);
            Host.SetLocalAttrJumpStep(step);
            if (CharCtrl.IsGrounded && !IsSlipping)
                (isStartJumpWithInput_, isMidwayReleasedJoystick_) = (!IsStickResting, false);
            InitJumpInfo(fromState);
        }
    }
}
