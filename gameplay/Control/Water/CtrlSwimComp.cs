/*
 * Carries a player through the water in stages. Init picks the first from the state he comes from,
 * and Update gives each frame to one branch: plunging, drowning, climbing out or swimming. Swim
 * tries for a climb in each of its frames, and IsAshore reports the end of one. UnInit clears the
 * stage and both flags, so the next swim begins afresh.
 */
using DAraz.Interface;
using Orvex.Util;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Plunges in, swims, and climbs out onto what is low enough. Who has no stamina left drowns.</summary>
public sealed partial class CtrlSwimComp : ZPlayerCtrlComponent, IUpdate
{
    ESwimStage swimStage_;
    double swimStageStartTime_;
    Vector3 enterTargetPoint_;
    /// <summary>
    /// Set once the entry point is reached, so that the sync flag is raised for it just once.
    /// </summary>
    bool isFallEnterWater_;

    /// <summary>Has climbed out.</summary>
    public bool IsAshore { get; private set; }

    static PlayerInputController Input => PlayerInputController.Instance;

    float StageTime => (float)(ZTimeUtils.FrameTime - swimStageStartTime_);

    /// <summary>How deep the feet hang below the surface.</summary>
    float SwimDepth => ZEntityHelper.HeightOf(Host) * Global.SwimDepthLimit;

    /// <summary>
    /// A zero normal fails. Height 1.8 with a limit of 0.7 asks for a depth of 1.26; the test
    /// against 0 keeps dry ground out even if that product is 0.
    /// </summary>
    public bool CheckWaterDepth()
    {
        var normal = Host.GetWaterSurfaceNormal();
        return normal != Vector3.Zero && Vector3.Angle(normal, Vector3.Up) <= Global.SwimWaterNormalAngleLimit
            && Host.GetWaterDepth() is var depth && depth > 0 && depth >= SwimDepth;
    }

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        CharCtrl.IsInWalkMode = false;
        SetStage(FirstStage(fromState));
        if (swimStage_ is ESwimStage.EDive or ESwimStage.EFallInto)
        {
            var position = Host.GetLocalAttrVirtualPos();
            // Without a surface point the target is his own position, and Plunge has no way to go.
            enterTargetPoint_ = ZEntityHelper.TryGetWaterPoint(Host, position, out var surface, 0, true) ? surface + Vector3.Down * SwimDepth : position;
            Host.SetLocalAttrVirtualTargetPos(enterTargetPoint_);
        }
    }

    public void Update(float deltaTime)
    {
        // The order decides: a plunge runs to its end even when he is exhausted, while exhaustion
        // also breaks off a climb. Drowning lasts until UnInit.
        if (swimStage_ is ESwimStage.EDive or ESwimStage.EFallInto)
            Plunge(deltaTime);
        else if (PlayerCtrlComp.EnergyMgr.IsExhaustion || swimStage_ == ESwimStage.EDrowning)
        {
            if (swimStage_ != ESwimStage.EDrowning)
                switchStage(ESwimStage.EDrowning);
            MoveContext.Reset();
        }
        else if (swimStage_ == ESwimStage.EAshore)
            Climb(deltaTime);
        else
            Swim(deltaTime);
    }

    public override void UnInit(EActorState toState)
    {
        CharCtrl.IsInWalkMode = true;
        swimStage_ = ESwimStage.EIdle;
        IsAshore = isFallEnterWater_ = false;
        base.UnInit(toState);
    }

    ESwimStage FirstStage(EActorState fromState)
    {
        float speed;
        switch (fromState)
        {
            case EActorState.ActorStateSkill:
                return ESwimStage.EFallInto;
            case EActorState.ActorStateDead:
                return ESwimStage.EDrowning;
            case EActorState.ActorStateFall or EActorState.ActorStateFlow:
                speed = fromState == EActorState.ActorStateFlow ? Global.FlowDropSpeed : Host.GetLocalAttrJumpVerVelocity();
                Host.SetLocalAttrJumpVerVelocity(0);
                break;
            case EActorState.ActorStateGlide:
                speed = Host.GetLocalAttrGlideVelocityV();
                break;
            default:
                return ESwimStage.EIdle;
        }
        // Falling speeds may be negative, so the sign is dropped. The higher threshold comes
        // first, as a fast fall passes both: with thresholds 5 and 10, -7 gives EDive and -12
        // gives EFallInto.
        speed = MathF.Abs(speed);
        return speed >= Global.SwimDiveFastVerticalSpeedCondition ? ESwimStage.EFallInto
            : speed >= Global.SwimDiveVerticalSpeedCondition ? ESwimStage.EDive : ESwimStage.EIdle;
    }

    void Plunge(float deltaTime)
    {
        // Ends the stage by time, yet this frame still heads for the entry point; the next one
        // goes to another branch of Update.
        if (StageTime >= (swimStage_ == ESwimStage.EDive ? Global.SwimDiveDuration : Global.SwimFallintoDuration))
            switchStage(ESwimStage.EIdle);
        var way = enterTargetPoint_ - Host.GetLocalAttrVirtualPos();
        // Speed for the whole way in one frame: 0.5 left at 0.02 s gives 25. A deltaTime of 0 must
        // not reach the division.
        if (!ZMathExtension.V3IsZero(way) && deltaTime > 0)
            MoveContext.SetSpeedMove(way.Length / deltaTime, way, 0, false);
        else
        {
            MoveContext.Reset();
            if (!isFallEnterWater_)
                SetMoveSyncFlag(EMoveSyncFlag.EParamChanged);
            isFallEnterWater_ = true;
        }
    }

    void Swim(float deltaTime)
    {
        var isSteered = Input.InputDir != Vector2.Zero;
        // Once begun, a sprint holds for its minimum time even if the button is let go.
        var stage = Input.IsPressingDash() || swimStage_ == ESwimStage.ESprint && StageTime < Global.SwimSprintMinTime ? ESwimStage.ESprint
            : isSteered ? ESwimStage.ESwimming : ESwimStage.EIdle;
        if (stage != swimStage_)
            switchStage(stage);
        var rotation = Host.GetLocalAttrVirtualRot();
        var (speed, turn) = swimStage_ switch
        {
            ESwimStage.ESprint => (Global.SwimSprintSpeed, Global.SwimSprintRotateSpeed),
            ESwimStage.ESwimming => (Global.SwimSpeed, Global.SwimRotateSpeed),
            _ => (0, 0f),
        };
        if (isSteered)
            rotation = Quaternion.RotateTowards(rotation, ZMathExtension.LookRotation(CtrlComp!.GetInputDir(), rotation), turn * deltaTime);
        // A climb has set its own move, which the swim move below must not replace.
        if (TryClimb(rotation))
            return;
        MoveContext.SetSpeedMove(speed, rotation * Vector3.Forward, EMoveOption.ECheckWater, true).SetSimpleRotate(rotation, true);
    }

    /// <summary>
    /// Restarts the clock behind StageTime but raises no sync flag; changes during the swim go
    /// through switchStage for that.
    /// </summary>
    void SetStage(ESwimStage stage)
    {
        swimStage_ = stage;
        swimStageStartTime_ = ZTimeUtils.FrameTime;
        Host.SetAttr(EAttrLocalType.ESwimStage, (int)stage);
    }

    void switchStage(ESwimStage stage)
    {
        SetStage(stage);
        SetMoveSyncFlag(EMoveSyncFlag.EParamChanged);
    }
}
