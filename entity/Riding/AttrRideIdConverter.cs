/*
 * Publishes a ride-id condition event when the attribute of a PlayerEnt changes; other entities
 * are passed over.
 */
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

partial class AttrRideIdConverter
{
    protected override void OnAttrChange(ZPureEntity entity)
    {
        if (entity is PlayerEnt)
            GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeRideId, 0));
    }
}
