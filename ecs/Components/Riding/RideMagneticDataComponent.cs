namespace Orvex.ZGame;

public struct RideMagneticDataComponent
{
    public Vector3 QueuePos;
    public float QueueDirY;
    public int InitPointUuid;
    public float Interval;
    public float TargetInterval;

    /// <summary>Frame time at which the target interval was last set.</summary>
    public double IntervalAdjustTime;
}
