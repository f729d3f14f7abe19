/*
 * Refreshes the buffs of a mount whenever its enabling attribute is created or changes, by way of
 * ZMagneticQueueMgr.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Shows whose mounts others can hang on to.</summary>
[RegisterService]
public sealed class RideMagneticAttrWatcher : ZSystemBase
{
    public RideMagneticAttrWatcher(IPureEntityQuery<AttrRideMagneticEnableComponent> query)
    {
        query.Subscribe<AfterCreateLegacyComponentEvent>(static created =>
        {
            if (created.Entity is ZEntity entity)
            {
                // Handles an entity that arrives after its queue was announced; the manager
                // ignores those it does not list.
                ZMagneticQueueMgr.Instance.OnMemberAppear(entity);
                onMagneticEnableChanged(entity);
            }
        }).DisposeWith(this);
        query.Subscribe<PureComponentChangedEvent<AttrRideMagneticEnableComponent>>(static change => onMagneticEnableChanged(change.Aspect.Entity as ZEntity)).DisposeWith(this);
    }

    static void onMagneticEnableChanged(ZEntity? entity)
    {
        if (entity == null)
            return;
        // Within a queue the last member's attribute speaks for all, so the whole queue is
        // refreshed and not just this entity.
        if (entity.GetAttrRideMagneticQueueId() is not 0 and var queue)
            ZMagneticQueueMgr.Instance.UpdateMagneticShowBuff(queue);
        else
            ZMagneticQueueMgr.Instance.UpdateSingleMagneticEnableShowBuff(entity.Uuid);
    }
}
