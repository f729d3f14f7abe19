namespace Magic;

/// <summary>Where an action has led to at a time.</summary>
public sealed class MotionDataServer
{
    public float t, x, y, z;
}
