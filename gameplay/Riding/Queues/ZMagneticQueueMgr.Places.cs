/*
 * Gives each member of a queue its place on the trail behind the first one. UpdateQueuePos is the
 * path of every frame: it builds the trail once through initPath, feeds in the first one's
 * position, and has refreshQueueMemberPos measure off the members one after another. UpdateCircle
 * runs on news from the server and sets target intervals, which the frame path then approaches
 * step by step. Both work on the same MagneticQueueInfo and on the intervals stored in the
 * entities.
 */
using DAraz;
using Orvex.Util;
using Quilmet.ZRpc;
using VeltEngine;
using Zservice;

namespace Orvex.ZGame;

// Where each member rides.
partial class ZMagneticQueueMgr
{
    /// <summary>Once a frame, after the first one has moved.</summary>
    public void UpdateQueuePos(long queueUuid)
    {
        if (!magneticQueueDict_.TryGetValue(queueUuid, out var queue))
            return;
        // Tried again on each call until all members have an entity; until then nobody is given a
        // place here.
        if (!queue.IsInitialized && initPath(queue))
        {
            queue.IsInitialized = true;
            UpdateMagneticShowBuff(queue);
        }
        if (!queue.IsInitialized || ZEntityMgr.Instance.GetEntity(queue.QueueID) is not { } captain)
            return;
        // The head is fed in first in any case, even when the queue is stale. The rest is skipped
        // only if the head reports nothing new and nobody waits for a place.
        if (!queue.PathItem.RefreshDynamicHead(captain.GetLocalAttrVirtualPos(), DirOf(captain)) && !queue.IsStale)
            return;
        queue.IsStale = false;
        refreshQueueMemberPos(queue);
        queue.PathItem.CheckNodeCount();
    }

    /// <summary>Where the first of a circle comes next.</summary>
    /// <param name="isPreview">it does not go there yet</param>
    /// <returns>false for those who lead none</returns>
    public bool CaptainMoveInCircle(ZEntity entity, float distance, bool isPreview, out Vector3 position, out float dir)
    {
        (position, dir) = (default, 0);
        if (entity.GetAttrRideMagneticQueueId() != entity.Uuid || !magneticQueueDict_.TryGetValue(entity.Uuid, out var queue))
            return false;
        (position, dir, _) = queue.PathItem.HeadMoveInCircle(distance, isPreview);
        return true;
    }

    /// <summary>The trail begins with the places of all members.</summary>
    bool initPath(MagneticQueueInfo queue)
    {
        if (queue.MemberList.Count < 2)
        {
            if (IsNewFault(queue))
                ZDebug.LogError("[ZMagneticQueueMgr] initPath error, queue:{0} member count:{1}", queue.QueueID, queue.MemberList.Count);
            return false;
        }
        foreach (var uuid in queue.MemberList)
        {
            if (ZEntityMgr.Instance.GetEntity(uuid) is { } member)
            {
                queue.PathItem.AddTail(member.GetLocalAttrVirtualPos(), DirOf(member));
                continue;
            }
            // The next call starts over from the first member, so points already added for those
            // ahead of the missing one must not pile up.
            queue.PathItem.ClearSimulatePoints();
            if (IsNewFault(queue))
                ZDebug.LogError("[ZMagneticQueueMgr] member is not exist! queueID:{0} memberUuid:{1}！！！", queue.QueueID, uuid);
            return false;
        }
        return true;
    }

    void refreshQueueMemberPos(MagneticQueueInfo queue)
    {
        // Distance runs from the first one's middle to each following middle. With half lengths 1,
        // 1.5 and 1, intervals of 0.5 and no rest, the three ride at 0, 3 and 6.
        var distance = 0f;
        for (var i = 0; i < queue.MemberList.Count; i++)
        {
            if (ZEntityMgr.Instance.GetEntity(queue.MemberList[i]) is not { } member || RowOf(member, true) == null)
            {
                if (IsNewFault(queue))
                    ZDebug.LogError("磁吸队伍成员实体丢失或没有骑乘，队伍ID:{0}，队员ID:{1}！！！", queue.QueueID, queue.MemberList[i]);
                // Everyone further back depends on the length of this one, so they keep the places
                // they had.
                return;
            }
            var half = HalfLength(member);
            if (i > 0)
                distance += half;
            // Has to come before the interval is added below, so that this frame already counts
            // with the adjusted gap.
            refreshQueueMemberInterval(member);
            var initPoint = member.GetRideQueueInitPointId();
            // On true the rest is taken off, which moves those behind along with this member. On
            // false an initial point has served its purpose and is set to 0, so later calls no
            // longer pass it.
            if (queue.PathItem.GetPathPoint(distance, i == queue.MemberList.Count - 1, initPoint, out var place, out var rest))
                distance -= rest;
            else if (initPoint != 0)
                member.SetRideQueueInitPointId(0);
            member.SetRideQueuePos(place.Position, place.Dir);
            distance += half + member.GetRideQueueInterval();
        }
    }

    void UpdateCircle(MagneticQueueInfo queue, bool isCircle, float length)
    {
        // The old values are needed below to tell a change of form from a mere change of length.
        var (wasCircle, oldLength) = (queue.IsCircle, queue.CirclePathLength);
        (queue.IsCircle, queue.CirclePathLength) = (isCircle, length);
        // Only the first one's client turns it. For all others he leaves a trail as before.
        if (queue.QueueID == ZEntityMgr.Instance.PlayerUuid)
            queue.PathItem.SetCircle(isCircle);
        else if (isCircle && !wasCircle)
            queue.PathItem.RemoveInvalidPoints();
        // A change of form sets all targets anew. In a standing circle only a new length does: 40
        // to 44 spreads the members again, while 44 to 44, or a length of 0, changes nothing.
        if (isCircle != wasCircle)
            onQueueCircleChanged(queue, isCircle);
        else if (isCircle && !Mathf.Approximately(length, 0) && !Mathf.Approximately(length, oldLength))
            resetQueueMemberInterval(queue);
    }

    void onQueueCircleChanged(MagneticQueueInfo queue, bool isCircle)
    {
        if (!isCircle)
        {
            // Only the target goes back to the table's value; the gaps themselves close gradually
            // in refreshQueueMemberInterval.
            foreach (var uuid in queue.MemberList)
                if (ZEntityMgr.Instance.GetEntity(uuid) is { } member && RowOf(member, true) is { } row)
                    member.SetRideQueueTargetInterval(row.MagneticInterval);
            return;
        }
        if (ZEntityMgr.Instance.GetEntity(queue.QueueID) is { } captain)
            addMagneticAttachShowBuff(queue, captain);
        // The measured length replaces the one received, and must do so before the intervals are
        // worked out from it.
        if (queue.QueueID == ZEntityMgr.Instance.PlayerUuid)
            RefreshCirclePathLength(queue);
        // With length 0 the members keep their targets until UpdateCircle brings a real length.
        if (!Mathf.Approximately(queue.CirclePathLength, 0))
            resetQueueMemberInterval(queue);
    }

    /// <summary>Only the first one knows exactly which way it took.</summary>
    static void RefreshCirclePathLength(MagneticQueueInfo queue)
    {
        queue.CirclePathLength = queue.PathItem.GetLength();
        ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.SyncCirclePathLength(queue.CirclePathLength, ZCancelSource.NeverCancelToken).Forget();
    }

    static void initQueueMemberInterval(ZEntity member)
    {
        if (RowOf(member, false) is not { } row)
            return;
        // Interval and target start out equal, so a new member has nothing to adjust.
        member.SetRideQueueInterval(row.MagneticInterval);
        member.SetRideQueueTargetInterval(row.MagneticInterval);
    }

    static void refreshQueueMemberInterval(ZEntity member)
    {
        var (interval, target) = (member.GetRideQueueInterval(), member.GetRideQueueTargetInterval());
        if (Mathf.Approximately(interval, target))
            return;
        var time = Global.MagneticQueueIntervalAdjustTime;
        // A time of 0 jumps to the target and avoids the division. Otherwise the share applies to
        // what is left, as the stored interval is overwritten each time: from 1 towards 2, with
        // half the time gone, it becomes 1.5.
        member.SetRideQueueInterval(Mathf.Approximately(time, 0) ? target
            : Mathf.Lerp(interval, target, (float)(ZTimeUtils.FrameTime - member.GetRideQueueIntervalAdjustTime()) / time));
    }

    /// <summary>Spreads the members evenly over a circle.</summary>
    static void resetQueueMemberInterval(MagneticQueueInfo queue)
    {
        // What remains after all mounts and their normal gaps is shared out equally. A length of
        // 30 with three members of half length 2 and interval 1 leaves 15, so each target becomes
        // 1 + 5 = 6. A circle that is too short leaves a negative rest and narrows the gaps.
        var rest = queue.CirclePathLength;
        foreach (var uuid in queue.MemberList)
        {
            if (ZEntityMgr.Instance.GetEntity(uuid) is not { } member || RowOf(member, true) is not { } row)
            {
                ZDebug.LogError("[ZMagneticQueueMgr] resetQueueMemberInterval error, queueId:{0} memberId:{1} can not find entity or vehicleRow！！！", queue.QueueID, uuid);
                // No target has been touched yet. The second loop relies on this check when it
                // takes entity and row for granted.
                return;
            }
            rest -= 2 * HalfLength(member) + row.MagneticInterval;
        }
        foreach (var uuid in queue.MemberList)
        {
            var member = ZEntityMgr.Instance.GetEntity(uuid)!;
            member.SetRideQueueTargetInterval(RowOf(member, true)!.MagneticInterval + rest / queue.MemberList.Count);
        }
    }

    /// <summary>What a mount takes up of the trail before and behind its middle.</summary>
    static float HalfLength(ZEntity member) => member.Model is { } model ? model.GetAttrGoRadius() * model.GetAttrGoScaleRideAdjust() : 0;

    /// <summary>It is met in every frame, and told of once.</summary>
    static bool IsNewFault(MagneticQueueInfo queue) => !queue.IsFaultTold && (queue.IsFaultTold = true);
}
