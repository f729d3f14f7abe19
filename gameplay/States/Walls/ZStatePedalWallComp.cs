/*
 * Draws a run along a wall from the stage, stick and wall normal that the host holds. Each Update
 * moves the body towards the position known for it, or along a curve when a run breaks off or
 * starts again, and lets Animate choose the animation. The fields remember earlier frames: stage_
 * tells whether a stage is new, direction_ the last way of running, and hangState_ the side on
 * which the actor hangs.
 */
using Halvor;
using Halvor.Table;
using Orvex.Util;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows runs on walls: how they go on, break off into hanging and start from there.</summary>
public sealed class ZStatePedalWallComp : ZStateComponent
{
    /// <summary>Of the last wall seen, this share stays in a sixtieth of a second.</summary>
    const float WallShare = 0.382f;

    EPedalWallStage stage_;
    EPedalWallDirectionType direction_;
    EPedalWallHangState hangState_;
    Vector3 normal_;
    double curveStartTime_;
    string curve_ = "";

    static GlobalParkour GlobalParkour => ZGlobalMgr<GlobalParkour>.Instance;

    Vector2 Stick => Host.GetAttr<Vector2>(EAttrLocalType.EParkourPedalWallInputDir);

    Vector3 Normal => Host.GetAttr<Vector3>(EAttrLocalType.EParkourPedalWallNormal);

    EPedalWallStage Stage => (EPedalWallStage)Host.GetAttr<int>(EAttrLocalType.EParkourPedalWallStage);

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        normal_ = Normal;
        direction_ = ZParkourDataMgr.Instance.GetDirectionType(Stick);
        stage_ = Stage;
        Play([(EAnimBase.EPedalWallStart, default), (EAnimBase.EPedalWallMove, RunParam(Stick))]);
    }

    public override void UnInit(EActorState toState)
    {
        Host.GetComponent<ParkourShowComp>()?.OnExitState();
        base.UnInit(toState);
        (stage_, direction_, hangState_) = (default, default, default);
        curve_ = "";
    }

    public override void Update(float deltaTime)
    {
        var stage = Stage;
        var direction = ZParkourDataMgr.Instance.GetDirectionType(Stick);
        var way = (Host.GetLocalAttrVirtualPos() - Host.GetAttrGoPosition()).Normalized;
        // Drawn and known position may be the same, which gives no direction; the way that the
        // body faces is used then.
        if (way == Vector3.Zero)
            way = Host.GetAttrGoRotation() * Vector3.Forward;
        var option = Host.IsPlayer ? 0 : EMoveOption.ECheckHorHit | EMoveOption.ECheckCliff;
        if (stage is EPedalWallStage.EMove or EPedalWallStage.EHang)
            Context.SetSpeedMove(GlobalParkour.ParkourPedalWallVelocity, way, option, IsPredicted)
                .SetAngleSpeedRotate(Host.GetLocalAttrVirtualTargetRot(), TurnVelocity, false);
        // Comes before the curve move, since BeginCurve sets the name and start time used there.
        Animate(stage, direction, deltaTime);
        // The "or" belongs to the pattern, so a direction of Up rules out the curve in both
        // stages.
        if (stage is EPedalWallStage.EMoveBreak or EPedalWallStage.EMoveStart && direction != EPedalWallDirectionType.Up)
            Context.SetCurveMove(curve_, curveStartTime_, 1, 1, option, false, way, true, IsPredicted, false);
        stage_ = stage;
    }

    void Animate(EPedalWallStage stage, EPedalWallDirectionType direction, float deltaTime)
    {
        switch (stage)
        {
            case EPedalWallStage.EMove:
                // At 60 frames a second the new normal counts 0.618; of the old one 0.382 is left
                // after one frame and about 0.146 after two.
                normal_ = Vector3.Lerp(normal_, Normal, FrameShare.Of(1 - WallShare, deltaTime)).Normalized;
                Play(EAnimBase.EPedalWallMove, RunParam(Stick));
                (direction_, hangState_) = (direction, EPedalWallHangState.None);
                // Leaves before the assignment at the end, which would undo the smoothing.
                return;
            case EPedalWallStage.EHang:
                // direction_ still holds the way of the last run, as hanging does not change it.
                hangState_ = ZParkourDataMgr.Instance.GetHangState(direction_);
                Play(hangState_ == EPedalWallHangState.HangLeft ? EAnimBase.EPedalWallHangLeft : EAnimBase.EPedalWallHangRight);
                break;
            // Holds only in the first frame of the stage; otherwise the curve would start again in
            // each frame.
            case EPedalWallStage.EMoveBreak when stage != stage_:
                BeginCurve(ZParkourDataUtil.GetPedalWallBreakCurveName(direction));
                Play(EAnimBase.EPedalWallHangMoveBreak, SideOf(direction_));
                break;
            case EPedalWallStage.EMoveStart when stage != stage_:
                // Curve and animation both need hangState_, so it is cleared only after them.
                BeginCurve(ZParkourDataUtil.GetPedalWallHangStartCurveName(hangState_, direction));
                Play(hangState_ == EPedalWallHangState.HangLeft ? EAnimBase.EPedalWallHangLeftMoveStart : EAnimBase.EPedalWallHangRightMoveStart, SideOf(direction));
                (direction_, hangState_) = (direction, EPedalWallHangState.None);
                break;
        }
        normal_ = Normal;
    }

    void BeginCurve(string name) => (curve_, curveStartTime_) = (name, ZTimeUtils.FrameTime);

    static Vector2 SideOf(EPedalWallDirectionType direction) => direction switch
    {
        EPedalWallDirectionType.LeftUp or EPedalWallDirectionType.Left => new(1, 0),
        EPedalWallDirectionType.RightUp or EPedalWallDirectionType.Right => new(2, 0),
        _ => default,
    };

    /// <summary>How far the run leads sideways, and how far the wall leans over.</summary>
    Vector2 RunParam(Vector2 stick)
    {
        // Measured from straight up, so a stick of (1, 0) gives 90 degrees. With areas of 30 and
        // 60 that makes (90 - 30) / 60 = 1; 60 degrees give 0.5, and up to 30 the run counts as
        // straight.
        var angle = MathF.Atan2(stick.X, stick.Y) * VeltEngine.Mathf.Rad2Deg;
        var side = Math.Clamp((MathF.Abs(angle) - GlobalParkour.ParkourPedalWallJoystickArea1) / GlobalParkour.ParkourPedalWallJoystickArea2, 0, 1);
        var rotation = Host.GetLocalAttrVirtualRot();
        // An angle of 90 between facing and wall normal counts as 0. An angle of 100 gives 10,
        // which within limits of -20 and 20 becomes 0.75.
        var slope = Vector3.SignedAngle(rotation * Vector3.Forward, normal_, rotation * Vector3.Right) - 90;
        var limits = GlobalParkour.ParkourPedalWallLimitAngle;
        return new(side * MathF.Sign(angle), VeltEngine.Mathf.InverseLerp(limits.X, limits.Y, slope));
    }
}
