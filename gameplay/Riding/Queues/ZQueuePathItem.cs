using DAraz.Pool;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// The trail that the first of a queue leaves, from its head back to the oldest place that somebody still needs. As a circle it is
/// a way without end, which the first runs along again.
/// </summary>
public sealed class ZQueuePathItem : IObjPooled
{
    /// <summary>From so many places on, the trail is cut behind the last member.</summary>
    const int INVALID_POINT_WRANING_COUNT = 100;

    const float SameDir = 1e-6f;

    static int increaseUuid_;

    /// <summary>Newest first.</summary>
    ZRingList<ZQueuePathPoint>? simulatePoints_;

    /// <summary>The last one that is needed. Null if nobody has said so.</summary>
    ZRingListNode<ZQueuePathPoint>? validTailNode_;

    ZQueuePathPoint? head_;
    float? pathLength_;

    public bool IsCircle { get; private set; }

    /// <summary>With the head.</summary>
    public int Count => simulatePoints_!.Count + (head_ == null ? 0 : 1);

    static Global Global => ZGlobalMgr<Global>.Instance;

    /// <summary>Where the head is; the newest place before it has moved.</summary>
    ZQueuePathPoint Start => head_ ?? simulatePoints_!.Front()?.data ?? default;

    /// <summary>Goes on behind the oldest place.</summary>
    /// <returns>what the new place is called</returns>
    public int AddTail(Vector3 position, float dir)
    {
        var point = new ZQueuePathPoint(position, dir, ++increaseUuid_);
        simulatePoints_!.AddTail(point);
        pathLength_ = null;
        return point.Uuid;
    }

    /// <returns>false if the head has not moved</returns>
    public bool RefreshDynamicHead(Vector3 position, float dir)
    {
        if (head_ is { } head && ZMathExtension.V3Equal(position, head.Position) && MathF.Abs(dir - head.Dir) <= SameDir)
            return false;
        head_ = new(position, dir, 0);
        pathLength_ = null;
        // Who goes round again leaves no new trail.
        if (!IsCircle && simulatePoints_!.Front()?.data is { } newest
            && ((position - newest.Position).SquaredLength >= Global.MagneticQueueClientSampleInterval * Global.MagneticQueueClientSampleInterval
                || MathF.Abs(Mathf.DeltaAngle(newest.Dir, dir)) >= Global.MagneticQueueClientSampleAngle))
            simulatePoints_!.AddHead(new(position, dir, ++increaseUuid_));
        return true;
    }

    /// <summary>Finds the place so far behind the head.</summary>
    /// <param name="isLast">nobody needs what lies farther back</param>
    /// <param name="initPoint">the place, if any, beyond which nobody has to go</param>
    /// <param name="rest">what is missing of the way where the trail or that place ends it</param>
    /// <returns>whether that place ended it</returns>
    public bool GetPathPoint(float distance, bool isLast, int initPoint, out ZQueuePathPoint place, out float rest)
    {
        (place, rest) = (Start, distance);
        for (var node = simulatePoints_!.Front(); node != null; node = simulatePoints_!.Next(node))
        {
            var next = node.data;
            var length = (next.Position - place.Position).Length;
            if (length > 0 && rest <= length)
            {
                if (isLast)
                    validTailNode_ = node;
                (place, rest) = (Between(place, next, rest / length), 0);
                return false;
            }
            (place, rest) = (next, rest - length);
            if (initPoint != 0 && next.Uuid == initPoint)
                return true;
        }
        if (isLast)
            ResetValidToTail();
        return false;
    }

    /// <summary>Finds the place so far ahead of the head of a circle. What was passed then lies behind it.</summary>
    /// <param name="isPreview">nothing is passed yet</param>
    public ZQueuePathPoint HeadMoveInCircle(float distance, bool isPreview)
    {
        var place = Start;
        var ahead = simulatePoints_!.Back();
        for (; ahead != null; ahead = simulatePoints_!.Prev(ahead))
        {
            if (Reach(ref place, ahead.data, ref distance))
                break;
        }
        if (ahead == null && !Reach(ref place, Start, ref distance))
            place = Start;
        if (!isPreview && ahead != null)
        {
            validTailNode_ = ahead;
            SwapTailToHead();
        }
        return place;

        static bool Reach(ref ZQueuePathPoint place, in ZQueuePathPoint next, ref float distance)
        {
            var length = (next.Position - place.Position).Length;
            if (length > 0 && distance <= length)
            {
                place = Between(place, next, distance / length);
                return true;
            }
            (place, distance) = (next, distance - length);
            return false;
        }
    }

    /// <summary>Of the closed circle.</summary>
    public float GetLength()
    {
        if (Count < 2)
            return 0;
        if (pathLength_ is { } known)
            return known;
        var (length, last) = (0f, Start);
        foreach (var point in simulatePoints_!)
        {
            length += (point.Position - last.Position).Length;
            last = point;
        }
        length += (Start.Position - last.Position).Length;
        pathLength_ = length;
        return length;
    }

    public void SetCircle(bool isCircle)
    {
        if (isCircle && !IsCircle)
        {
            RemoveInvalidPoints();
            if (head_ is { } head)
                simulatePoints_!.AddHead(head with { Uuid = ++increaseUuid_ });
        }
        IsCircle = isCircle;
    }

    public void ResetValidToTail() => validTailNode_ = simulatePoints_!.Back();

    public void RemoveInvalidPoints()
    {
        if (validTailNode_ == null)
            return;
        pathLength_ = null;
        while (simulatePoints_!.Back() is { } node && node != validTailNode_)
            simulatePoints_!.Delete(ref node!);
    }

    /// <summary>A circle needs all of it.</summary>
    public void CheckNodeCount()
    {
        if (!IsCircle && Count >= INVALID_POINT_WRANING_COUNT)
            RemoveInvalidPoints();
    }

    public void ClearSimulatePoints()
    {
        simulatePoints_!.Clear();
        (validTailNode_, head_, pathLength_) = (null, null, null);
    }

    public void OnRent() => simulatePoints_ = ZRingList<ZQueuePathPoint>.Rent(false);

    public void OnRecycle()
    {
        ClearSimulatePoints();
        ZRingList<ZQueuePathPoint>.Return(ref simulatePoints_);
        IsCircle = false;
    }

    public void Recycle() => ZObjectPool<ZQueuePathItem>.Shared.Recycle(this);

    void SwapTailToHead()
    {
        while (simulatePoints_!.Back() is { } node && node != validTailNode_)
        {
            simulatePoints_!.AddHead(node.data);
            simulatePoints_!.Delete(ref node!);
        }
    }

    static ZQueuePathPoint Between(in ZQueuePathPoint from, in ZQueuePathPoint to, float t) =>
        new(from.Position + (to.Position - from.Position) * t, Mathf.Repeat(Mathf.LerpAngle(from.Dir, to.Dir, t), 360), 0);
}
