/*
 * Moves a player along a wall in four stages: run, brake, hang, and start again from the hang.
 * Init turns the character controller's up direction to the wall's normal, Update picks the stage
 * and hands the frame to Hang or Run, and UnInit puts the up direction back. Run moves at a set
 * speed or along an authored curve, and both ways end in a target position ahead of the player.
 * Stage, normal and stick go out through the host's attributes.
 */
using DAraz.Interface;
using Orvex.Util;
using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Keeps a runner at the wall and turned to it. Without the stick he slows down and hangs; with it he runs on, up to where the
/// wall ends.
/// </summary>
public sealed partial class CtrlPedalWallComp : ZPlayerCtrlComponent, IUpdate
{
    const float MaxFloorAngle = 75;

    /// <summary>How far ahead of the next frame the server is told the way, in seconds.</summary>
    const float Lookout = 0.2f;

    double startRunTime_;
    double curveMoveStartTime_;
    string moveCurveName_ = "";
    EPedalWallStage pedalWallStage_;
    /// <summary>
    /// Run sets it only while the stick steers, so braking and hanging still know the last
    /// direction.
    /// </summary>
    EPedalWallDirectionType currentDirType_;
    EPedalWallHangState pedalWallHangState_;
    bool isForceSync_;

    public static float RunToPedalWallWaitTime => GlobalParkour.RunToPedalWallWaitTime;

    static Vector2 Stick => PlayerInputController.Instance.InputDir;

    /// <summary>Pulled straight back it counts as released.</summary>
    static bool IsStickHeld => Stick != Vector2.Zero && !(MathF.Abs(Stick.X) < 1e-4f && Stick.Y < 0);

    /// <summary>
    /// Subtracted as doubles and only then narrowed, so a long uptime costs no precision.
    /// </summary>
    float CurveTime => (float)(ZTimeUtils.FrameTime - curveMoveStartTime_);

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        startRunTime_ = ZTimeUtils.FrameTime;
        Host.SetAttr(EAttrLocalType.EParkourPedalWallNormal, Vector3.Back);
        Host.SetAttr(EAttrLocalType.EParkourPedalWallInputDir, Stick);
        Host.SetAttr(EAttrLocalType.EParkourPedalWallExitType, (int)EPedalWallExitType.None);
        CharCtrl.IsCustomMode = true;
        // Back in the player's own frame points away from the wall he faces, so the wall takes the
        // floor's place.
        CharCtrl.SetUpDirection(Host.GetLocalAttrVirtualRot() * Vector3.Back);
        CharCtrl.SetMaxFloorAngle(MaxFloorAngle);
        angleCheckOldPos_ = Host.GetLocalAttrVirtualPos();
    }

    public void Update(float deltaTime)
    {
        isForceSync_ = false;
        // One step per frame at most. Only the two curve stages restart the clock, and every
        // change forces a sync.
        if (NextStage() is var next && next != pedalWallStage_)
        {
            if (next is EPedalWallStage.EMoveBreak or EPedalWallStage.EMoveStart)
                curveMoveStartTime_ = ZTimeUtils.FrameTime;
            pedalWallStage_ = next;
            isForceSync_ = true;
        }
        if (pedalWallStage_ == EPedalWallStage.EHang)
            Hang();
        else
            Run(deltaTime);
        Host.SetAttr(EAttrLocalType.EParkourPedalWallStage, (int)pedalWallStage_);
        if (isForceSync_)
            SetMoveSyncFlag(EMoveSyncFlag.EParamChanged);
    }

    public override void UnInit(EActorState toState)
    {
        base.UnInit(toState);
        CharCtrl.IsCustomMode = false;
        CharCtrl.SetUpDirection(Vector3.Up);
        CorrectRotation();
        pedalWallStage_ = EPedalWallStage.EMove;
        pedalWallHangState_ = EPedalWallHangState.None;
        currentDirType_ = EPedalWallDirectionType.Up;
        isRunningOverObstacle_ = false;
    }

    /// <summary>
    /// Released in EMove, the stage goes to EMoveBreak and, once the break time is over, to EHang;
    /// the stick then leads through EMoveStart back to EMove. Steering again during the brake skips
    /// the start curve. Pairs without an arm keep their stage.
    /// </summary>
    EPedalWallStage NextStage() => (pedalWallStage_, IsStickHeld) switch
    {
        (EPedalWallStage.EMove or EPedalWallStage.EMoveStart, false) => EPedalWallStage.EMoveBreak,
        (EPedalWallStage.EMoveBreak, false) when CurveTime > GlobalParkour.PedalWallBreakTime => EPedalWallStage.EHang,
        (EPedalWallStage.EMoveBreak, true) => EPedalWallStage.EMove,
        (EPedalWallStage.EHang, true) => EPedalWallStage.EMoveStart,
        (EPedalWallStage.EMoveStart, true) when CurveTime > GlobalParkour.PedalWallHangStartMoveTime => EPedalWallStage.EMove,
        _ => pedalWallStage_,
    };

    void Hang()
    {
        // None marks the first frame of a hang; Run restores it.
        if (pedalWallHangState_ == EPedalWallHangState.None)
        {
            isForceSync_ = true;
            pedalWallHangState_ = ZParkourDataMgr.Instance.GetHangState(currentDirType_);
        }
        Host.SetLocalAttrVirtualTargetPos(Host.GetLocalAttrVirtualPos());
        Host.SetAttr(EAttrLocalType.EParkourPedalWallNormal, Host.GetLocalAttrVirtualRot() * Vector3.Back);
        Host.SetAttr(EAttrLocalType.EParkourPedalWallInputDir, Vector2.Zero);
        MoveContext.Reset();
    }

    void Run(float deltaTime)
    {
        // The stick is released here, so the brake curve follows the last direction steered.
        if (pedalWallStage_ == EPedalWallStage.EMoveBreak)
            moveCurveName_ = ZParkourDataUtil.GetPedalWallBreakCurveName(currentDirType_);
        else
        {
            currentDirType_ = ZParkourDataMgr.Instance.GetDirectionType(Stick);
            Host.SetAttr(EAttrLocalType.EParkourPedalWallInputDir, Stick);
            // The state is cleared below, so the name is chosen in the first frame after a hang
            // and reused for the rest of EMoveStart.
            if (pedalWallHangState_ != EPedalWallHangState.None)
                moveCurveName_ = ZParkourDataUtil.GetPedalWallHangStartCurveName(pedalWallHangState_, currentDirType_);
            pedalWallHangState_ = EPedalWallHangState.None;
        }
        var distance = checkPedalWallDirection(out var facing);
        var normal = facing * Vector3.Back;
        Host.SetAttr(EAttrLocalType.EParkourPedalWallNormal, normal);
        CharCtrl.SetUpDirection(normal);
        Vector3 ahead;
        if (pedalWallStage_ == EPedalWallStage.EMove)
        {
            var speed = GlobalParkour.ParkourPedalWallVelocity;
            // Closer than one frame's step counts as touching, or he would overshoot and swing
            // back. At speed 6 and 0.02 s the step is 0.12, so a distance of 0.1 gives 0 and 0.5
            // gives 1.
            var towards = MathF.Abs(distance) < speed * deltaTime ? 0 : MathF.Sign(distance);
            // Downward input is cut: a stick of (0.6, -0.8) becomes (0.6, 0) and, touching the
            // wall, the direction (1, 0, 0) at full speed.
            var direction = facing * new Vector3(Stick.X, Mathf.Clamp01(Stick.Y), towards).Normalized;
            MoveContext.SetSpeedMove(speed, direction, EMoveOption.ECheckVerHit, false);
            ahead = direction * (speed * (deltaTime + Lookout));
        }
        else
        {
            MoveContext.SetCurveMove(moveCurveName_, curveMoveStartTime_, 1, 1, EMoveOption.ECheckVerHit, false, facing * Vector3.Forward, true, false, false);
            ahead = WayAhead(facing, deltaTime);
        }
        MoveContext.SetSimpleRotate(facing, false);
        Host.SetLocalAttrVirtualTargetPos(Reach(CharCtrl.Position, ahead));
    }

    Vector3 WayAhead(in Quaternion facing, float deltaTime)
    {
        if (!ZCurveMgr.Instance.TryGetCurvePos(moveCurveName_, out var curve))
            return Vector3.Zero;
        var way = facing * curve.EvaluateDelta(CurveTime, deltaTime + Lookout);
        ZCurveMgr.Instance.ReturnCurvePos(ref curve!);
        return way;
    }

    /// <summary>
    /// Shortens the way to where the sphere meets the wall: 1.2 ahead with a hit at 0.5 ends 0.5
    /// ahead. A zero way skips the cast, as it has no direction.
    /// </summary>
    static Vector3 Reach(in Vector3 from, in Vector3 way) => !ZMathExtension.V3IsZero(way)
        && ZPhysics.CheckCollideSphereCast(from, GlobalParkour.ParkourPedalWallAttachWallDistance, from + way, PedalWallLayerMask, out var hit, false, false)
        ? from + way.Normalized * hit.Distance : from + way;
}
