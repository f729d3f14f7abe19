using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Tells how many hold on to something, for all to see.</summary>
[RegisterService]
public sealed class AttrMagneticUserCntComponentSystem : ZSystemBase
{
    public AttrMagneticUserCntComponentSystem(ISubscriber<PureComponentChangedEvent<AttrMagneticUserCntComponent>> changes) => changes.Subscribe(static change =>
    {
        if (change.Aspect.Entity is ZEntity entity)
            GlobalBroker.GetPublisher<OnMagneticUserCntEvent>().Publish(new(entity));
    }).DisposeWith(this);
}
