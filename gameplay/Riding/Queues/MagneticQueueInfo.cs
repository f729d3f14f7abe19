using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>Riders who follow each other in a row, or in a circle.</summary>
public sealed class MagneticQueueInfo : IObjPooled
{
    ZList<long>? members_;
    ZQueuePathItem? path_;

    /// <summary>The first one, whose number the queue bears.</summary>
    public long QueueID { get; private set; }

    public ZList<long> MemberList => members_!;

    public long Tail => MemberList.Count > 0 ? MemberList[MemberList.Count - 1] : 0;

    public ZQueuePathItem PathItem => path_!;

    public bool IsCircle { get; set; }

    /// <summary>The trail leads through all members.</summary>
    public bool IsInitialized { get; set; }

    public float CirclePathLength { get; set; }

    /// <summary>Somebody has no place yet, so all are found again although the first stands still.</summary>
    public bool IsStale { get; set; }

    /// <summary>That it cannot be led has been said.</summary>
    public bool IsFaultTold { get; set; }

    public static MagneticQueueInfo Rent(long queueId)
    {
        var queue = ZObjectPool<MagneticQueueInfo>.Shared.Rent();
        queue.QueueID = queueId;
        return queue;
    }

    public void OnRent() => (members_, path_) = (ZList<long>.Rent(), ZObjectPool<ZQueuePathItem>.Shared.Rent());

    public void OnRecycle()
    {
        foreach (var member in MemberList)
            ZEntityHelper.SetEntityAfterUpdate(member, false);
        ZList<long>.Return(ref members_);
        ZObjectPool<ZQueuePathItem>.Shared.Return(ref path_);
        (QueueID, CirclePathLength) = (0, 0);
        IsCircle = IsInitialized = IsStale = IsFaultTold = false;
    }

    public void Recycle() => ZObjectPool<MagneticQueueInfo>.Shared.Recycle(this);
}
