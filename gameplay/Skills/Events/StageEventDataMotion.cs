using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Moves the owner of a stage for some time.</summary>
public abstract class StageEventDataMotion
{
    public abstract EMotionType MotionType { get; }

    public EMotionTargetType TargetType { get; private set; }

    /// <summary>Keeps off other bodies.</summary>
    public bool IsCollideWithTarget { get; private set; }

    /// <summary>Leaves the ground.</summary>
    public bool HasY { get; private protected set; }

    /// <summary>How far before the target the way ends.</summary>
    public float OffsetPos { get; private set; }

    public float OffsetPosY { get; private set; }

    /// <summary>The same in heights of the target.</summary>
    public float OffsetPosYScale { get; private set; }

    /// <summary>Degrees off the direction.</summary>
    public float OffsetAngle { get; private set; }

    public bool IsLoop { get; private set; }

    /// <summary>Seconds of the stage.</summary>
    public float StartTime { get; private set; }

    public float EndTime { get; private set; }

    public int SortID { get; private set; }

    public bool NoTargetNotExecute { get; private set; }

    /// <summary>The owner looks where it goes.</summary>
    public bool IsMoveTowards { get; private set; }

    /// <summary>How fast a curve is gone through.</summary>
    public float Scale { get; private set; }

    public bool IgnoreVerHitCheck { get; private set; }

    public float MultiplierX { get; private set; }
    public float MultiplierY { get; private set; }
    public float MultiplierZ { get; private set; }

    /// <summary>Leads to a place that was settled when the motion began.</summary>
    public bool IsToPlace => TargetType is EMotionTargetType.MotionTargetTargetPos or EMotionTargetType.MotionTargetTargetPosFixed;

    public virtual void Parse(StageEventParams values, long skillId)
    {
        TargetType = values.Enum<EMotionTargetType>("EMotionTargetType");
        IsCollideWithTarget = values.Bool("isCollideWithTarget");
        OffsetPos = values.Float("posOffsetZ");
        OffsetPosY = values.Float("posOffsetY", 0);
        OffsetPosYScale = values.Float("posOffsetYScale", 0);
        OffsetAngle = values.Float("dirOffset");
        IsLoop = values.Bool("isLoop");
        StartTime = values.Float("beginTime");
        EndTime = StartTime + values.Float("duration");
        SortID = values.Int("sortID", 0);
        NoTargetNotExecute = values.Bool("noTargetNotExecute", false);
        IsMoveTowards = values.Bool("isMoveTowards", false);
        Scale = values.Float("scale", 1);
        IgnoreVerHitCheck = values.Bool("ignoreVerHitCheck", false);
        (MultiplierX, MultiplierY, MultiplierZ) = (Multiplier("multiplierX"), Multiplier("multiplierY"), Multiplier("multiplierZ"));

        float Multiplier(string key) => values.Float(key, 1) is var value && Mathf.Approximately(value, 0) ? 1 : value;
    }
}
