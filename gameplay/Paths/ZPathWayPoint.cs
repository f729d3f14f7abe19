/*
 * A point of a walker's path, which adds speed and stay to the base's position and curve handles,
 * and clears them all when it is recycled.
 */
using DAraz.Interface;
using DAraz.Pool;

namespace Orvex.ZGame;

public sealed class ZPathWayPoint : ZPathWayPointBase, ICloneable<ZPathWayPoint>
{
    /// <summary>On the way to the next point.</summary>
    public float MoveSpeed { get; set; }

    /// <summary>Seconds to stay here.</summary>
    public float StopTime { get; set; }

    /// <summary>A rented copy.</summary>
    public ZPathWayPoint Clone()
    {
        var copy = ZObjectPool<ZPathWayPoint>.Shared.Rent();
        copy.Position = Position;
        copy.InTangent = InTangent;
        copy.OutTangent = OutTangent;
        // The hundredths in SampleInterval stay behind, so the copy counts as even until it gets
        // its own.
        copy.LengthToNextPoint = LengthToNextPoint;
        copy.MoveSpeed = MoveSpeed;
        copy.StopTime = StopTime;
        return copy;
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        MoveSpeed = StopTime = 0;
    }

    public override void Recycle() => ZObjectPool<ZPathWayPoint>.Shared.Recycle(this);
}
