namespace Orvex.ZGame;

/// <summary>A ring that stands on a point. No collider has that shape, so it looks for itself who is inside.</summary>
/// <param name="size">outer and inner diameter, and height</param>
public sealed class RingZoneTriggerData(Vector3 position, Vector3 size, Action<bool> onTrigger)
{
    readonly float rOut_ = size.X / 2, rIn_ = size.Y / 2, height = size.Z;
    readonly HashSet<long> inZoneContainer_ = [];

    public void CheckTrigger(ZEntity target) => Check(target.Uuid, target.GetAttrGoPosition(), target.Model?.GetAttrLogicHeight() ?? 0);

    /// <param name="bodyHeight">from the feet up</param>
    public void Check(long uuid, Vector3 feet, float bodyHeight)
    {
        var isInside = Holds(feet - position, bodyHeight);
        if (isInside == inZoneContainer_.Contains(uuid))
            return;
        if (isInside)
            inZoneContainer_.Add(uuid);
        else
            inZoneContainer_.Remove(uuid);
        onTrigger(isInside);
    }

    /// <summary>Distances count from the point on which the ring stands.</summary>
    bool Holds(Vector3 way, float bodyHeight) => MathF.Abs(way.X) < rOut_ && MathF.Abs(way.Z) < rOut_ && way.Y < height && way.Y + bodyHeight > 0
        && way.SquaredLength is var squared && rIn_ * rIn_ < squared && squared < rOut_ * rOut_;
}
