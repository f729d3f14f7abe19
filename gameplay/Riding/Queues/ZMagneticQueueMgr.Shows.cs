/*
 * Switches the client buffs that mark a mount as open to others, as riding in a queue, or as
 * having just hung on. Their ids come from the mount's table row, and mounts without any are
 * passed over. UpdateMagneticShowBuff brings a whole queue up to date, and the other methods deal
 * with a lone rider, a newcomer and the end of a queue.
 */
using DAraz;

namespace Orvex.ZGame;

// What mounts show that can be hung on to, or hang on to another.
partial class ZMagneticQueueMgr
{
    /// <summary>
    /// Positions within MagneticShowBuff, so the order in the table must match.
    /// </summary>
    const int Attachable = 0, InQueue = 1, Attach = 2;

    public void UpdateMagneticShowBuff(long queueUuid)
    {
        if (magneticQueueDict_.TryGetValue(queueUuid, out var queue))
            UpdateMagneticShowBuff(queue);
    }

    /// <summary>Of a rider outside any queue.</summary>
    public void UpdateSingleMagneticEnableShowBuff(long entityUuid)
    {
        if (ZEntityMgr.Instance.GetEntity(entityUuid) is { } entity && entity.GetAttrRideMagneticQueueId() == 0 && RowOf(entity, false) is { MagneticShowBuff: { Length: > 0 } shows })
            MoveEffects.ShowWhile(entity, shows[Attachable], entity.GetAttrRideMagneticEnable());
    }

    static void UpdateMagneticShowBuff(MagneticQueueInfo queue)
    {
        if (queue.MemberList.Count < 2)
            return;
        if (ZEntityMgr.Instance.GetEntity(queue.Tail) is not { } tail)
        {
            if (IsNewFault(queue))
                ZDebug.LogError("[ZMagneticQueueMgr] can not find tail entity, queueId:{0} tailId:{1}！！！", queue.QueueID, queue.Tail);
            return;
        }
        // Others join at the end, so the last member's setting decides for the whole queue.
        var isOpen = tail.GetAttrRideMagneticEnable();
        foreach (var uuid in queue.MemberList)
        {
            if (ZEntityMgr.Instance.GetEntity(uuid) is not { } member)
            {
                if (IsNewFault(queue))
                    ZDebug.LogError("[ZMagneticQueueMgr] can not find member entity, queueId:{0} memberId:{1}！！！", queue.QueueID, uuid);
                // Members before this one are already updated, those after it keep what they show.
                return;
            }
            if (RowOf(member, false) is not { MagneticShowBuff: { Length: > 0 } shows })
                continue;
            // The first of a row hangs on to nobody and does not show this; in a circle it follows
            // the last one and does.
            MoveEffects.ShowWhile(member, shows[InQueue], queue.IsCircle || uuid != queue.QueueID);
            MoveEffects.ShowWhile(member, shows[Attachable], isOpen);
        }
    }

    static void addMagneticAttachShowBuff(MagneticQueueInfo queue, ZEntity member)
    {
        if (RowOf(member, true) is not { MagneticShowBuff: { Length: > 0 } shows })
            return;
        UpdateMagneticShowBuff(queue);
        ZEntityHelper.AddClientBuff(member, shows[Attach]);
    }

    static void ClearMagneticShowBuff(MagneticQueueInfo queue)
    {
        // Walks the member list, so it has to run before the queue is recycled.
        foreach (var uuid in queue.MemberList)
            if (ZEntityMgr.Instance.GetEntity(uuid) is { } member && RowOf(member, false) is { MagneticShowBuff: { Length: > 0 } shows })
            {
                ZEntityHelper.DeleteClientBuff(member, shows[InQueue]);
                ZEntityHelper.DeleteClientBuff(member, shows[Attachable]);
            }
    }
}
