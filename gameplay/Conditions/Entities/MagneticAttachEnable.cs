/*
 * Checks in turn that both are mounted and may attach, that the target is free or a tail, that the
 * player faces it, and that the joined queue keeps within its limits.
 */
using Halvor;
using Halvor.Table;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The player can hang his mount on to somebody's: on to the last one of a queue, or on to the end of his own for a circle.</summary>
[RegisterService]
public sealed class MagneticAttachEnable() : ZCondition(EGlobalConditionType.GlobalConditionTypeMagneticAttachEnable, 0, EConditionEventType.World)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player || player.GetRideId() == 0 || !player.GetAttrRideAttachEnable()
            || ZEntityMgr.Instance.GetEntity(uuid) is not { } target || target.GetAttrRideId() == 0 || !target.GetAttrRideMagneticEnable())
            return false;
        var (queues, global) = (ZMagneticQueueMgr.Instance, ZGlobalMgr<Global>.Instance);
        var (queue, own) = (target.GetAttrRideMagneticQueueId(), player.GetAttrRideMagneticQueueId());
        // Queue 0 means the target rides alone, so there is no tail to check.
        if (queue != 0 && !queues.IsQueueTail(queue, uuid))
            return false;
        var way = target.GetLocalAttrVirtualPos() - player.GetLocalAttrVirtualPos();
        // An angle equal to the limit still passes.
        if (Vector3.Angle(player.GetLocalAttrVirtualRot() * Vector3.Forward, way) > global.MagneticAttachDirLimit)
            return false;
        var (count, ownCount) = (queue == 0 ? 1 : queues.GetQueueMemberCount(queue), own == 0 ? 1 : queues.GetQueueMemberCount(own));
        // A rider in no queue counts as one, so two in a queue and one alone make 3. The minimum
        // for a circle applies only when both are in the same queue.
        return count + ownCount <= global.MagneticQueueMaxPassengerNumber && (queue == 0 || own != queue || ownCount >= global.MagneticQueueCircleMinPassengerNumber);
    }
}
