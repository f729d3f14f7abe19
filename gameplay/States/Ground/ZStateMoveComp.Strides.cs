using Orvex.Utility;
using Orvex.ZAnim;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// The strides of walking, running and dashing: how they start, go on and lean into bends.
public partial class ZStateMoveComp
{
    /// <summary>Where in its cycle the other foot of a walk or run comes forward.</summary>
    const float HalfStep = 0.5f;

    const float DashStep = 0.45f;

    const float LeanEasing = 5;

    /// <summary>Of the turning speed, this share leans the body wholly.</summary>
    const float FullLean = 0.7f;

    const float LargeTurn = 40;

    /// <summary>The next stride has to begin with the foot that is in front.</summary>
    protected bool isStepSought_;

    protected float lean_;

    void Go(EMoveType moveType, Vector2 param)
    {
        if (!Host.IsPlayerCtrl || Host.GetLocalAttrInBattleShow())
        {
            Level.CheckSpeedType(Host.GetAttrVirtualMoveVelocity());
            Play(Stride(), param);
        }
        else if (IsInStraightStart)
            Play(StraightStart, new(0, StartPassed / Gait.StartTime), StartsNow);
        else if (IsInTurningStart(0))
            Play(TurningStart, TurningStartParam(), StartsNow, true);
        else if (landingFrames_ < 0)
        {
            var speed = Host.GetAttrVirtualMoveVelocity();
            Level.CheckSpeedType(speed);
            Play(Stride(), Lean(moveType, speed), isStepSought_ ? FirstStep(moveType) : -1);
            isStepSought_ = false;
        }
    }

    protected virtual EAnimBase StraightStart => Level.IsWalk ? EAnimBase.EWalk : EAnimBase.ERun;

    protected virtual EAnimBase TurningStart => (Level.IsWalk, startTurn_) switch
    {
        (true, < 0) => EAnimBase.EWalkStartL,
        (true, _) => EAnimBase.EWalkStartR,
        (false, < 0) => EAnimBase.ERunStartL,
        _ => EAnimBase.ERunStartR,
    };

    protected virtual Vector2 TurningStartParam() =>
        new(MathF.Min(MathF.Abs(startTurn_), 180) / Quarter * Math.Clamp(StartPassed / startDuration_, 0, 1), 0);

    float StartsNow => ZMathExtension.DoubleEquals(Now, moveStartTime_) ? 0 : -1;

    float FirstStep(EMoveType moveType) =>
        moveType is not (EMoveType.MoveWalk or EMoveType.MoveRun or EMoveType.MoveDash) ? -1
        : Host.GetFootFlag() ? 0
        : moveType == EMoveType.MoveDash ? DashStep : HalfStep;

    protected virtual EAnimBase Stride()
    {
        var stride = Level.SpeedType switch { EMoveSpeedType.Run => EAnimBase.ERun, EMoveSpeedType.Dash => EAnimBase.EDash, _ => EAnimBase.EWalk };
        return Host.GetLocalAttrInBattleShow() ? stride + ForBattle : stride;
    }

    /// <summary>Leans into the bend: most in the middle of a large turn, else as fast as the body turns.</summary>
    protected virtual Vector2 Lean(EMoveType moveType, float speed)
    {
        var deltaTime = DeltaTime;
        if (!(deltaTime > 0))
            return new(lean_, 1);
        var size = MathF.Abs(turn_);
        float lean;
        if (size > LargeTurn)
        {
            var left = MathF.Abs(AngleAbout(Host.GetAttrGoRotation(), lastTurnTarget_));
            lean = MathF.Min(left, size - left) * 2 / size * (turned_ < 0 ? -1 : 1);
        }
        else
            lean = ZMathExtension.Divide(turned_ / deltaTime, TurnVelocityOf(moveType) * FullLean);
        var limit = Level.SpeedType switch { EMoveSpeedType.Dash => 1, EMoveSpeedType.Run => 0.5f, _ => 0.3f };
        lean = Math.Clamp(ZMathExtension.Divide(speed, Global.DashVelocity) * lean, -limit, limit);
        lean_ = Mathf.Lerp(lean_, lean, deltaTime * LeanEasing);
        return new(lean_, 1);
    }
}
