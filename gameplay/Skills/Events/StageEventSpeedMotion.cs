using VeltEngine;

namespace Orvex.ZGame;

public sealed class StageEventSpeedMotion : StageEventDataMotion
{
    public override EMotionType MotionType => EMotionType.MotionSpeed;

    /// <summary>Metres a second, up and forward.</summary>
    public Vector3 Speed { get; private set; }

    /// <summary>The most that the speed is raised to; 0 for no limit.</summary>
    public float MaxSpeedZ { get; private set; }

    /// <summary>Rises and falls as the target's height asks.</summary>
    public bool IsAdapterYSpeed { get; private set; }

    public override void Parse(StageEventParams values, long skillId)
    {
        base.Parse(values, skillId);
        Speed = new(0, values.Float("speedY"), values.Float("speedZ"));
        MaxSpeedZ = values.Float("maxSpeedZ", 0);
        IsAdapterYSpeed = values.Bool("isAdapterYSpeed", false);
        HasY = !Mathf.Approximately(Speed.Y, 0);
    }
}
