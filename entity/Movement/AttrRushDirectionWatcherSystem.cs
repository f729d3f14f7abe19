/*
 * Copies the rush direction from an entity's component into its local attribute. Both
 * subscriptions lead to the same Copy, once before the legacy component is created and then on
 * each change.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Hands on the direction of a rush, at first before the entity is complete.</summary>
[RegisterService]
public sealed class AttrRushDirectionWatcherSystem : ZSystemBase
{
    public AttrRushDirectionWatcherSystem(
        IPureEntityQuery<AttrRushDirectionComponent> query, ISubscriber<PureComponentChangedEvent<AttrRushDirectionComponent>> subscriber)
    {
        query.Subscribe<BeforeCreateLegacyComponentEvent>(created => Copy(created.Entity)).DisposeWith(this);
        subscriber.Subscribe(change => Copy(change.Aspect.Entity)).DisposeWith(this);

        // An entity that is no ZEntity is passed over by the failed cast, and its component is not
        // read either.
        static void Copy(ZPureEntity entity) =>
            (entity as ZEntity)?.SetAttr(EAttrLocalType.ERushDirection, entity.PureComponents.Get<AttrRushDirectionComponent>().Value);
    }
}
