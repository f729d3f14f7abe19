/*
 * Keeps the queues and brings them in line with the server's messages. DoMagneticQueueAppear
 * builds a queue from a full list, DoMagneticQueue applies changes to it, and both finish with
 * UpdateCircle once the members are settled. A member may be listed before its entity exists;
 * OnMemberAppear then makes up for the interval, slot and update order. Queues are rented from a
 * pool and go back to it through RemoveQueue or Clear.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Queues of riders who hang on to each other. The server says who belongs to one; where each of them rides follows here from the way
/// that the first one takes.
/// </summary>
public sealed partial class ZMagneticQueueMgr : ZSingleton<ZMagneticQueueMgr>, ILifecycle, ISceneLifecycle
{
    /// <summary>
    /// The key is the uuid of the first member, which is why the captain's entity is looked up by
    /// it.
    /// </summary>
    readonly Dictionary<long, MagneticQueueInfo> magneticQueueDict_ = [];

    static Global Global => ZGlobalMgr<Global>.Instance;

    public void Init() { }

    public void DoMagneticQueueAppear(long queueUuid, MagneticQueueAppearInfo appearInfo)
    {
        if (magneticQueueDict_.TryGetValue(queueUuid, out var known))
        {
            ZDebug.LogError("磁吸队列信息Appear,但是队列已存在 queueUuid:{0} 成员数量:{1}", queueUuid, known.MemberList.Count);
            // The known queue stays as it is; the list that came with this message is not merged
            // in.
            return;
        }
        var queue = AddQueue(queueUuid);
        foreach (var member in appearInfo.PassengerUuidList)
            onAddPassenger(queue, member);
        // Comes after the members, because the intervals of a circle are shared out among all of
        // them.
        UpdateCircle(queue, appearInfo.IsCircle, appearInfo.PathLength);
    }

    public void DoMagneticQueue(MagneticRideQueueChangeInfo change)
    {
        if (!magneticQueueDict_.TryGetValue(change.QueueUuid, out var queue))
        {
            if (change.IsRemove)
            {
                ZDebug.LogError("新磁吸队伍同步，但是是移除队伍，队伍ID:{0}！！！", change.QueueUuid);
                return;
            }
            // A change for an unknown queue creates it, and its passengers are then added as to
            // any other.
            queue = AddQueue(change.QueueUuid);
        }
        else if (change.IsRemove)
        {
            RemoveQueue(change.QueueUuid);
            return;
        }
        // Without a list only the form and length of the queue are updated.
        if (change.PassengerChangeInfo?.PassengerChangeList is { } changes)
            foreach (var passenger in changes)
                if (passenger.IsAddPassenger)
                    onAddPassenger(queue, passenger.AddOrRemoveUuid);
                else
                    onRemovePassenger(queue, passenger.AddOrRemoveUuid);
        UpdateCircle(queue, change.IsCircle, change.PathLength);
    }

    public void RemoveQueue(long queueUuid)
    {
        if (!magneticQueueDict_.Remove(queueUuid, out var queue))
            return;
        // Needs the member list, which recycling gives back to its pool; hence this order.
        ClearMagneticShowBuff(queue);
        ZEntityMgr.Instance.GetEntity(queueUuid)?.ResetMagneticUserCnt();
        queue.Recycle();
    }

    /// <summary>
    /// The object is pooled: after RemoveQueue or Clear it may serve another queue, so look it up
    /// again rather than keep it.
    /// </summary>
    public bool TryGetQueueInfo(long queueUuid, [NotNullWhen(true)] out MagneticQueueInfo? queue) => magneticQueueDict_.TryGetValue(queueUuid, out queue);

    public bool IsQueueCircle(long queueUuid) => magneticQueueDict_.GetValueOrDefault(queueUuid) is { IsCircle: true };

    /// <summary>
    /// An empty queue has 0 as its tail, so the count is checked to keep an entity number of 0 from
    /// matching.
    /// </summary>
    public bool IsQueueTail(long queueUuid, long entityUuid) => magneticQueueDict_.GetValueOrDefault(queueUuid) is { MemberList.Count: > 0 } queue && queue.Tail == entityUuid;

    public bool IsQueueInitialized(long queueUuid) => magneticQueueDict_.GetValueOrDefault(queueUuid) is { IsInitialized: true };

    public int GetQueueMemberCount(long queueUuid) => magneticQueueDict_.GetValueOrDefault(queueUuid)?.MemberList.Count ?? 0;

    /// <summary>An entity may come after the news of its queue.</summary>
    public void OnMemberAppear(ZEntity member)
    {
        // The entity's attribute and the member list must agree before it is set up as a member.
        if (!magneticQueueDict_.TryGetValue(member.GetAttrRideMagneticQueueId(), out var queue) || !queue.MemberList.Contains(member.Uuid))
            return;
        // Followers are updated later than the first one, whose movement decides their places.
        member.IsAfterUpdate = member.Uuid != queue.QueueID;
        initQueueMemberInterval(member);
        // Its slot is where it stands now, until the next refresh gives it one on the trail.
        SetSlot(member);
        TellCount(queue);
        queue.IsStale = true;
    }

    /// <summary>The player comes along to the next one.</summary>
    public void OnLeaveScene()
    {
        // Clear does not take the counts off the entities, so this must happen while the keys are
        // still there.
        foreach (var queueUuid in magneticQueueDict_.Keys)
            ZEntityMgr.Instance.GetEntity(queueUuid)?.ResetMagneticUserCnt();
        Clear();
    }

    public void OnClientEnterScene(int sceneId) { }
    public void OnEnterScene(int sceneId) { }
    public void OnAfterEnterScene(int sceneId) { }
    public void OnEndSwitchScene() { }

    public void UnInit() => Clear();

    MagneticQueueInfo AddQueue(long queueUuid)
    {
        var queue = MagneticQueueInfo.Rent(queueUuid);
        magneticQueueDict_.Add(queueUuid, queue);
        return queue;
    }

    void onAddPassenger(MagneticQueueInfo queue, long uuid)
    {
        var members = queue.MemberList;
        // A member named twice keeps its place and is not set up again.
        if (members.Contains(uuid))
            return;
        members.Add(uuid);
        ZEntityHelper.SetEntityAfterUpdate(uuid, uuid != queue.QueueID);
        (queue.IsStale, queue.IsFaultTold) = (true, false);
        var entity = ZEntityMgr.Instance.GetEntity(uuid);
        // A lone first member needs no trail. From the second on, points are added at the tail.
        if (members.Count > 1)
        {
            // The newcomer, and the one before it, wait where they are until the trail has come so far.
            queue.PathItem.RemoveInvalidPoints();
            // With the third member the loop covers indexes 1 and 2, with the second 0 and 1, and
            // so the first one too. Those without an entity get no point.
            for (var i = members.Count - 2; i < members.Count; i++)
                if (ZEntityMgr.Instance.GetEntity(members[i]) is { } member)
                {
                    member.SetRideQueueInitPointId(queue.PathItem.AddTail(member.GetLocalAttrVirtualPos(), DirOf(member)));
                    SetSlot(member);
                }
            queue.PathItem.ResetValidToTail();
        }
        // Told before the check for the entity: the count belongs to the first one and includes
        // members that have not appeared.
        TellCount(queue);
        if (entity == null)
            return;
        initQueueMemberInterval(entity);
        if (members.Count > 1)
            addMagneticAttachShowBuff(queue, entity);
    }

    void onRemovePassenger(MagneticQueueInfo queue, long uuid)
    {
        if (!queue.MemberList.Remove(uuid))
            return;
        // The places of those behind move up, even if the first one stands still.
        queue.IsStale = true;
        ZEntityHelper.SetEntityAfterUpdate(uuid, false);
        TellCount(queue);
        // The last member may be another one now, and with it the setting that all show. With
        // fewer than two left this does nothing.
        UpdateMagneticShowBuff(queue);
        if (ZEntityMgr.Instance.GetEntity(uuid) is not { } entity)
            return;
        entity.SetRideQueueInitPointId(0);
        // Uses the ride he is just leaving, as the attribute may already be 0 when the news
        // arrives.
        if (RowOf(entity, true) is { MagneticShowBuff: { Length: > 0 } shows })
        {
            ZEntityHelper.DeleteClientBuff(entity, shows[InQueue]);
            MoveEffects.ShowWhile(entity, shows[Attachable], entity.GetAttrRideMagneticEnable());
        }
    }

    /// <summary>Over the first one stands how many there are.</summary>
    static void TellCount(MagneticQueueInfo queue) => ZEntityMgr.Instance.GetEntity(queue.QueueID)?.SetMagneticUserCnt(queue.MemberList.Count, Global.MagneticQueueMaxPassengerNumber);

    void Clear()
    {
        // Recycling also takes the members out of the late update. The dictionary is emptied
        // afterwards, so no lookup can reach a returned queue.
        foreach (var queue in magneticQueueDict_.Values)
            queue.Recycle();
        magneticQueueDict_.Clear();
    }

    /// <summary>
    /// Only the turn about the vertical axis is kept, so a slot carries no tilt.
    /// </summary>
    static float DirOf(ZEntity entity) => entity.GetLocalAttrVirtualRot().EulerAngles.Y;

    static void SetSlot(ZEntity member) => member.SetRideQueuePos(member.GetLocalAttrVirtualPos(), DirOf(member));

    /// <param name="isLeaving">what somebody just gets off counts too</param>
    static VehicleBaseTableBase? RowOf(ZEntity entity, bool isLeaving) =>
        (isLeaving ? entity.GetRideId() : entity.GetAttrRideId()) is not 0 and var id && VehicleBaseTableBase.Rows.TryGetValue(id, out var row, false) ? row : null;
}
