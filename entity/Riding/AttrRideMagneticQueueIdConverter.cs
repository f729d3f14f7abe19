/*
 * Publishes the magnetic-attach condition event for a PlayerEnt, on creation just as on change, so
 * a value present from the start is reported too.
 */
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

partial class AttrRideMagneticQueueIdConverter
{
    protected override void OnAttrCreate(ZPureEntity entity) => OnAttrChange(entity);

    protected override void OnAttrChange(ZPureEntity entity)
    {
        if (entity is PlayerEnt)
            GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalCOnditionTypeIsMagneticAttach, 0));
    }
}
