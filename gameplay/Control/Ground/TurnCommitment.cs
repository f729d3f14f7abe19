namespace Orvex.ZGame;

/// <summary>Keeps a body that follows the stick turning the way round that it began with.</summary>
sealed class TurnCommitment
{
    /// <summary>Beyond it a new target is simply behind.</summary>
    const float Reversal = 175;

    /// <summary>Seconds after which a new target begins a new turn.</summary>
    const double Pause = 0.5;

    /// <summary>Closer than this there is no wrong way round.</summary>
    const float Near = 5;

    Quaternion? last_, beforeLast_, threeTimesAgo_;
    float side_;
    double endTime_;

    /// <summary>From a new target until the body faces it.</summary>
    public bool IsTurning { get; private set; }

    /// <summary>When the latest target came.</summary>
    public double StartTime { get; private set; }

    /// <summary>From the facing to the latest target in degrees; to the right it is positive.</summary>
    public float Angle { get; private set; }

    /// <summary>Three targets in a row led the same way round.</summary>
    public bool IsContinuous { get; private set; }

    /// <summary>Takes a new target and settles which way round to turn to it.</summary>
    public void Commit(in Quaternion rotation, in Quaternion target, double now)
    {
        Angle = Between(rotation, target);
        if (!IsTurning && now - endTime_ > Pause)
            Clear();
        if (last_ is { } last && Between(last, target) is var change && (MathF.Abs(change) > Reversal || beforeLast_ == null && change * Angle < 0))
            Clear();
        if (last_ is { } one && beforeLast_ is { } other && Between(other, one) * Between(one, target) < 0)
            Clear();
        IsContinuous = threeTimesAgo_ != null;
        if (IsContinuous)
            side_ = Between(last_!.Value, target) >= 0 ? 1 : -1;
        else if (side_ == 0)
            side_ = Angle >= 0 ? 1 : -1;
        (IsTurning, StartTime) = (true, now);
        Angle = MathF.Abs(Angle) * side_;
        (threeTimesAgo_, beforeLast_, last_) = (beforeLast_, last_, target);
    }

    /// <summary>For bodies that turn at once: a target almost behind is taken from the side of the turn before.</summary>
    /// <returns>the facing to turn from</returns>
    public Quaternion KeepSide(Quaternion rotation, in Quaternion target, double now)
    {
        (IsTurning, StartTime) = (true, now);
        var angle = Between(rotation, target);
        if (MathF.Abs(angle) >= Reversal && angle * Angle < 0)
        {
            rotation *= Quaternion.AngleAxis(angle >= 0 ? angle - 181 : angle + 181, Vector3.Up);
            angle = Between(rotation, target);
        }
        Angle = angle;
        return rotation;
    }

    /// <param name="step">degrees</param>
    /// <returns>the new facing</returns>
    public Quaternion Turn(in Quaternion rotation, in Quaternion target, float step)
    {
        var angle = Between(rotation, target);
        if (MathF.Abs(angle) < Near)
            return Quaternion.RotateTowards(rotation, target, step);
        return rotation * Quaternion.AngleAxis(side_ * (angle * side_ >= 0 ? MathF.Min(step, MathF.Abs(angle)) : step), Vector3.Up);
    }

    public void Arrive(double now)
    {
        if (IsTurning)
            (IsTurning, endTime_) = (false, now);
    }

    public void Rest()
    {
        Clear();
        Angle = 0;
        IsTurning = false;
        endTime_ = 0;
    }

    public void Forget()
    {
        Rest();
        IsContinuous = false;
    }

    void Clear()
    {
        last_ = beforeLast_ = threeTimesAgo_ = null;
        side_ = 0;
    }

    static float Between(in Quaternion from, in Quaternion to) => Vector3.SignedAngle(from * Vector3.Forward, to * Vector3.Forward, Vector3.Up);
}
