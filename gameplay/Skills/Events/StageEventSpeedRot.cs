namespace Orvex.ZGame;

public sealed class StageEventSpeedRot : StageEventDataRot
{
    public override ERotType RotType => ERotType.RotSpeed;

    /// <summary>Degrees a second.</summary>
    public float AngleSpeed { get; private set; }

    /// <summary>The most that the speed is raised to; 0 for no limit.</summary>
    public float MaxAngleSpeed { get; private set; }

    public bool IsRotateYOnly { get; private set; }

    public override void Parse(StageEventParams values, long skillId)
    {
        base.Parse(values, skillId);
        AngleSpeed = values.Float("angularVelocity");
        MaxAngleSpeed = values.Float("maxAngularVelocity");
        IsRotateYOnly = values.Bool("isRotateYOnly", false);
    }
}
