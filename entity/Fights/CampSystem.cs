/*
 * Stores each entity's relation to the player in CampWithPlayerComponent. A new or changed
 * CampComponent goes through campChange to Relate, which writes the relation if it differs. The
 * subscription to that second component then publishes OnHudCampChange.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Knows how each entity stands to the player, and finds it out anew when either side changes.</summary>
[RegisterService]
public sealed class CampSystem : ZSystemBase
{
    readonly IPublisher<OnHudCampChange> hudPublisher_;

    public CampSystem(IPureEntityQuery<CampComponent> camps, IPureEntityQuery<CampWithPlayerComponent> relations, IPublisher<OnHudCampChange> hudPublisher)
    {
        hudPublisher_ = hudPublisher;
        camps.Subscribe<AfterCreateLegacyComponentEvent>(static created => campChange(created.Entity as ZEntity)).DisposeWith(this);
        camps.Subscribe<PureComponentChangedEvent<CampComponent>>(static change => campChange(change.Aspect.Entity as ZEntity)).DisposeWith(this);
        // Reset on removal, so that no old camp is left in the stored component.
        camps.OnRemove.Subscribe(static left => left.Entity.PureComponents.Get<CampComponent>() = default).DisposeWith(this);
        relations.OnRemove.Subscribe(static left => left.Entity.PureComponents.Get<CampWithPlayerComponent>() = default).DisposeWith(this);
        relations.Subscribe<PureComponentChangedEvent<CampWithPlayerComponent>>(change =>
        {
            // The player's relation to himself is not announced.
            if (change.Aspect.Entity is ZEntity { IsPlayer: false } entity)
                hudPublisher_.Publish(new(entity));
        }).DisposeWith(this);
    }

    static void campChange(ZEntity? entity)
    {
        // A change of the player's camp can alter his relation to everybody, so all known entities
        // are gone through; a change of another concerns that one alone.
        if (entity is { IsPlayer: true })
            foreach (var other in ZEntityMgr.Instance.EntityDict.Values)
                Relate(other);
        else if (entity != null)
            Relate(entity);
    }

    static void Relate(ZEntity entity)
    {
        var relation = ZCampMgr.Instance.GetCampRelation(ZEntityMgr.Instance.PlayerEnt, entity, false);
        // Without this check, one change of the player's camp would rewrite every relation, even
        // those that stayed the same.
        if (entity.PureComponents.Get<CampWithPlayerComponent>().Value == relation)
            return;
        using var writer = AttrComponentUtil.GetWriter<CampWithPlayerComponent>(entity);
        writer.Value.Value = relation;
    }
}
