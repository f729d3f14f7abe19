/*
 * Moves an entity at a speed fitted to its target. Rent sets the data, lets Begin find the
 * rotation and then lets Adapt work out speed, end time and the distance to cover. Each OnUpdate
 * takes its part from that distance, so that a motion that does not loop stops where it should
 * even with uneven frames.
 */
using DAraz.Pool;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>At a speed that leads to the target, and no farther.</summary>
public sealed class StageMotionSpeed : StageMotionBase
{
    StageEventSpeedMotion data_ = null!;

    /// <summary>Metres a second as the motion looks.</summary>
    Vector3 speed_;

    /// <summary>Seconds of the stage.</summary>
    float endTime_;

    /// <summary>What is left of the way.</summary>
    float zDistance_;
    float yDistance_;

    protected override StageEventDataMotion Data => data_;

    public static StageMotionSpeed Rent(ZEntity entity, StageEventSpeedMotion data, double startTime)
    {
        var motion = ZObjectPool<StageMotionSpeed>.Shared.Rent();
        motion.Init(entity);
        motion.data_ = data;
        motion.Begin(startTime);
        // Needs TimeRate and MotionRot, which Begin sets.
        motion.Adapt();
        return motion;
    }

    public override void OnUpdate(float deltaTime)
    {
        Follow();
        var begin = data_.StartTime / TimeRate;
        // The part of the frame inside the window: 0.01 of a frame of 0.02 seconds gives 0.5, and
        // the speed for that frame is halved.
        var share = deltaTime > 0 ? ZBattleUtils.GetRealDeltaTime(deltaTime, StartTime, begin, endTime_, data_.IsLoop) / deltaTime : 0;
        var speed = speed_;
        // A motion without forward speed has no zDistance_ from the outset; the test of speed.Z
        // keeps it from counting as finished.
        if (Mathf.Approximately(share, 0) || !data_.IsLoop && speed.Z != 0 && zDistance_ == 0 && yDistance_ == 0)
            speed = default;
        else if (!data_.IsLoop)
        {
            speed.Z = Take(speed.Z * share, ref zDistance_, deltaTime);
            if (data_.IsAdapterYSpeed)
                speed.Y = Take(speed.Y * share, ref yDistance_, deltaTime);
        }
        if (speed == Vector3.Zero)
        {
            Context.Reset();
            return;
        }
        Context.SetSpeedMove(speed.Length, MotionRot * speed, Options, true);
        TellOfChange();
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        (data_, speed_, endTime_, zDistance_, yDistance_) = (null!, default, 0, 0, 0);
    }

    public override void Recycle() => ZObjectPool<StageMotionSpeed>.Shared.Recycle(this);

    void Adapt()
    {
        ZBattleUtils.CalculateMotionSpeedRatio(Host, data_, TimeRate, out var timeRatio, out speed_);
        var begin = data_.StartTime / TimeRate;
        // From 0.2 to 1.0 at a rate of 2 the window is 0.1 to 0.5; a timeRatio of 1.5 moves the
        // end to 0.7. With a forward speed of 5 that makes 3 metres.
        endTime_ = begin + timeRatio * (data_.EndTime / TimeRate - begin);
        (zDistance_, yDistance_) = (MathF.Abs(speed_.Z) * (endTime_ - begin), data_.IsAdapterYSpeed ? MathF.Abs(speed_.Y) * (endTime_ - begin) : 0);
        if (data_.IsMoveTowards)
            Context.SetSimpleRotate(MotionRot, true);
    }

    /// <summary>As fast as asked, but not beyond what is left. Backwards counts the same.</summary>
    static float Take(float speed, ref float distance, float deltaTime)
    {
        // A speed of -4 with 0.06 left and 0.02 seconds gives -3 and leaves nothing. deltaTime is
        // above zero here, since OnUpdate gets a share of 0 otherwise and does not call this.
        var amount = MathF.Min(MathF.Abs(speed), distance / deltaTime);
        distance = MathF.Max(distance - amount * deltaTime, 0);
        return MathF.CopySign(amount, speed);
    }
}
