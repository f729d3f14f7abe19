using DAraz.Interface;
using DAraz.Pool;

namespace Orvex.ZGame;

public sealed class ZTranslateWayPoint : ZPathWayPointBase, ICloneable<ZTranslateWayPoint>
{
    /// <summary>The speed that a flight reaches on the way to the next point.</summary>
    public float MoveSpeed { get; set; }

    /// <summary>How fast it gets there, per second.</summary>
    public float Acceleration { get; set; }

    public bool EnterPoint { get; set; }

    /// <summary>Rings of wind on the way to the next point.</summary>
    public int WindRingCount { get; set; }

    public float WindRingInterval { get; set; }

    /// <summary>A rented copy.</summary>
    public ZTranslateWayPoint Clone()
    {
        var copy = ZObjectPool<ZTranslateWayPoint>.Shared.Rent();
        (copy.Position, copy.InTangent, copy.OutTangent, copy.LengthToNextPoint) = (Position, InTangent, OutTangent, LengthToNextPoint);
        (copy.MoveSpeed, copy.Acceleration, copy.EnterPoint, copy.WindRingCount, copy.WindRingInterval) = (MoveSpeed, Acceleration, EnterPoint, WindRingCount, WindRingInterval);
        return copy;
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        MoveSpeed = Acceleration = WindRingInterval = 0;
        EnterPoint = false;
        WindRingCount = 0;
    }

    public override void Recycle() => ZObjectPool<ZTranslateWayPoint>.Shared.Recycle(this);
}
