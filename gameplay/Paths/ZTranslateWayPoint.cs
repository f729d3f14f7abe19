using DAraz.Pool;

namespace Orvex.ZGame;

public sealed class ZTranslateWayPoint : ZPathWayPointBase
{
    /// <summary>The speed that a flight reaches on the way to the next point.</summary>
    public float MoveSpeed { get; set; }

    /// <summary>How fast it gets there, per second.</summary>
    public float Acceleration { get; set; }

    public bool EnterPoint { get; set; }

    /// <summary>Rings of wind on the way to the next point.</summary>
    public int WindRingCount { get; set; }

    public float WindRingInterval { get; set; }

    public override void OnRecycle()
    {
        base.OnRecycle();
        MoveSpeed = Acceleration = WindRingInterval = 0;
        EnterPoint = false;
        WindRingCount = 0;
    }

    public override void Recycle() => ZObjectPool<ZTranslateWayPoint>.Shared.Recycle(this);
}
