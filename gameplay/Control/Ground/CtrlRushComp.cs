/*
 * Carries the player through one rush along a named curve. Init settles direction, curve and
 * times, Update sets the curve move and counts down, and UnInit closes the dodge window and
 * switches the collider off. Two clocks run side by side: the dodge window is measured in frame
 * time from rushStartTime_, the remaining time by summing deltaTime. PlayerCtrlRush calls Init and
 * UnInit and reads RushRemainTime to end the state.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Util;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

public sealed class CtrlRushComp : ZPlayerCtrlComponent, IUpdate
{
    double rushStartTime_;
    float rushTotalTime_;
    float rushBreakTime_;
    Vector3 startPos_;
    Vector3 rushDir_;
    string curveName_ = "";

    /// <summary>Seconds; none without a curve.</summary>
    public float RushRemainTime { get; private set; }

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        var input = CtrlComp!.GetInputDir();
        var isFromGlide = fromState == EActorState.ActorStateGlide;
        // Out of a glide the body isn't turned to the stick here, though the rush itself still
        // takes its direction from it.
        if (!isFromGlide && input != Vector3.Zero)
        {
            Host.MoveModuleComp!.MoveComp.SimpleRot(ZMathExtension.LookRotation(input));
            MoveContext.Reset();
        }
        (curveName_, rushBreakTime_) = RushCurve.Of(Host, isFromGlide, input == Vector3.Zero);
        var isBack = input == Vector3.Zero && !isFromGlide;
        var direction = isBack ? ERushDirection.ERushQueen : ERushDirection.ERushFront;
        // A leap back goes against the facing, so the vector is turned round and not the body.
        rushDir_ = ZMathExtension.LookRotation(input, Host.GetLocalAttrVirtualRot()) * (isBack ? Vector3.Back : Vector3.Forward);
        rushStartTime_ = ZTimeUtils.FrameTime;
        rushTotalTime_ = RushRemainTime = LengthOf(curveName_);
        Host.SetAttr(EAttrLocalType.EAttrDodgeDir, (int)direction);
        Host.SetAttr(EAttrLocalType.ERushDirection, (int)direction);
        Host.SetAttr(EAttrLocalType.EAttrRushStage, (int)ERushStage.ERushInputCache);
        Host.SetAttr(EAttrLocalType.EVirtualMoveDir, rushDir_);
        PlayerCtrlComp.EnergyMgr.ConsumeEnergy(EMotionAbility.ERush, EJumpType.EDefault, 0);
        startPos_ = Host.GetLocalAttrVirtualPos();
        Host.SetCheckColliderEnabled(true);
    }

    public void Update(float deltaTime)
    {
        var time = (float)(ZTimeUtils.FrameTime - rushStartTime_);
        Host.SetAttr(EAttrLocalType.EAttrIsInDodge, time >= Host.GetAttr<float>(EAttrLocalType.EAttrDodgeStartTime) && time <= Host.GetAttr<float>(EAttrLocalType.EAttrDodgeEndTime));
        RushRemainTime -= deltaTime;
        // With a length of 0.6 s and a break time of 0.4 s the stage opens once 0.2 s or less
        // remain; it then stays open until UnInit.
        if (rushTotalTime_ - RushRemainTime >= rushBreakTime_)
            Host.SetAttr(EAttrLocalType.EAttrRushStage, (int)ERushStage.ERushCanBreakOff);
        MoveContext.SetCurveMove(curveName_, rushStartTime_, 1, 1, 0, true, rushDir_, true, true, false);
    }

    public override void UnInit(EActorState toState)
    {
        RushRemainTime = 0;
        Host.SetAttr(EAttrLocalType.EAttrRushStage, (int)ERushStage.ERushInputCache);
        Host.SetAttr(EAttrLocalType.EAttrIsInDodge, false);
        Host.UpdateCheckCollider(0);
        Host.SetCheckColliderEnabled(false);
        base.UnInit(toState);
    }

    /// <summary>The box that feels near misses covers the way so far.</summary>
    protected override void OnMoveComplete()
    {
        var way = Vector3.Distance(startPos_, Host.GetLocalAttrVirtualPos());
        // The distance is straight from the start, negative in a front rush and positive in a leap
        // back.
        Host.UpdateCheckCollider(Host.GetAttr<int>(EAttrLocalType.EAttrDodgeDir) == (int)ERushDirection.ERushFront ? -way : way);
    }

    /// <summary>
    /// Without a curve the length is 0, which makes PlayerCtrlRush.CheckExit true, so the state
    /// can't hang.
    /// </summary>
    static float LengthOf(string curveName)
    {
        if (curveName.Length == 0)
            return 0;
        if (!ZCurveMgr.Instance.TryGetCurvePos(curveName, out var curve))
        {
            ZDebug.LogError("未找到闪避的曲线！curveName {0}", curveName);
            return 0;
        }
        var length = curve.Length;
        ZCurveMgr.Instance.ReturnCurvePos(ref curve!);
        return length;
    }
}
