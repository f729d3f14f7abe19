namespace Orvex.ZGame;

static class MagneticRiding
{
    /// <summary>Rides behind somebody else in a queue.</summary>
    public static bool IsFollowing(this ZEntity rider) => rider.GetAttrRideMagneticQueueId() is > 0 and var queue && queue != rider.Uuid;

    public static bool LeadsQueue(this ZEntity rider) => rider.GetAttrRideMagneticQueueId() == rider.Uuid;

    /// <summary>Where a follower belongs now.</summary>
    public static (Vector3 Position, Quaternion Rotation) QueueSlot(this ZEntity rider)
    {
        rider.GetRideQueuePos(out var position, out var dir);
        return (position, Quaternion.Euler(0, dir, 0));
    }
}
