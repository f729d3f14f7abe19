/*
 * Keeps the map of actors for an entity and publishes a ConditionEvent of the collected type, with
 * the entity's uuid, whenever an entry is added, updated or removed. Receivers learn which entity
 * changed, but not which actor or how.
 */
using DAraz.Pool.Collections;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Who has taken something from a collection already.</summary>
[RegisterService]
public sealed class AttrInteractionActorFilter(IPureEntityQuery<AttrInteractionActorComponent> query)
    : MapAttrFilter<long, bool, AttrInteractionActorComponent>(query)
{
    public override EAttrType AttrType => EAttrType.AttrInteractionActor;

    /// <summary>
    /// The dictionary is rented from the pool on first use and then kept in the component.
    /// </summary>
    protected override ZDictionary<long, bool> MapOf(ref AttrInteractionActorComponent component) =>
        component.AttrInteractionActorDict ??= ZDictionary<long, bool>.Rent();

    protected override void onAdd(ZPureEntity entity, long key, bool value) => Tell(entity);

    protected override void onUpdate(ZPureEntity entity, long key, bool value) => Tell(entity);

    protected override void onRemove(ZPureEntity entity, long key) => Tell(entity);

    /// <summary>
    /// The entity must be a ZEntity, since the cast throws for another kind.
    /// </summary>
    static void Tell(ZPureEntity entity) =>
        GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeCollected, ((ZEntity)entity).Uuid));
}
