/*
 * Publishes OnReviveEvent when the revive progress of an entity changes, with IsDead always true;
 * the target is null if the entity is no ZEntity.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Tells how far the revival of a character is.</summary>
[RegisterService]
public sealed class ReviveProgressService : ZSystemBase
{
    public ReviveProgressService(ISubscriber<PureComponentChangedEvent<AttrReviveCurProgressComponent>> subscriber) =>
        subscriber.Subscribe(static change => GlobalBroker.GetPublisher<OnReviveEvent>().Publish(new(change.Aspect.Entity as ZEntity, true))).DisposeWith(this);
}
