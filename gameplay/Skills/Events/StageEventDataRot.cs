/*
 * Reads what rotations have in common: target, loop and time span. StageEventCurveRot calls this
 * Parse first and then adds its own values.
 */
namespace Orvex.ZGame;

/// <summary>Turns the owner of a stage for some time.</summary>
public abstract class StageEventDataRot
{
    public abstract ERotType RotType { get; }

    public ERotTargetType TargetType { get; private set; }

    public bool IsLoop { get; private set; }

    /// <summary>Seconds of the stage.</summary>
    public float StartTime { get; private set; }

    public float EndTime { get; private set; }

    /// <summary>
    /// The keys read here must exist, or StageEventParams throws; text that is no number counts as
    /// 0.
    /// </summary>
    public virtual void Parse(StageEventParams values, long skillId)
    {
        TargetType = values.Enum<ERotTargetType>("ERotTargetType");
        IsLoop = values.Bool("isLoop");
        StartTime = values.Float("beginTime");
        // The authors give a length, not an end: a begin of 0.5 and a duration of 1.25 end at
        // 1.75.
        EndTime = StartTime + values.Float("duration");
    }
}
