/*
 * Checks how entity queries choose archetypes, report entities that join or leave, and survive
 * changes during a walk. Each test runs against its own world; Query builds a query over that
 * world's collections, and All walks it once more to list what is in it now. Two tests change the
 * world from inside the foreach, so their expected lists rest on creation order within an
 * archetype and on chars coming before monsters.
 */
using Orvex.ZGame;
using Orvex.ZGame.AttrComponent;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Ecs.Tests;

public sealed class QueryTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    ZPureEntityQuery<T> Query<T>() where T : struct => new(world.Collections, new EventFactory());

    static List<ZPureEntity> All<T>(ZPureEntityQuery<T> query) where T : struct
    {
        var found = new List<ZPureEntity>();
        foreach (var aspect in query)
            found.Add(aspect.Entity);
        return found;
    }

    /// <summary>
    /// Counts the archetypes among the world's collections whose storage holds the component,
    /// inherited ones included. Registering another entity kind or moving a component between
    /// storages changes the numbers.
    /// </summary>
    public static TheoryData<Func<IPureEntityCollection, bool>, int> Coverage => new()
    {
        { c => c.Archetype.HasPureComponent<LifetimeComponent>(), 35 },
        { c => c.Archetype.HasPureComponent<ZEntityTag>(), 18 },
        { c => c.Archetype.HasPureComponent<AttrScaleComponent>(), 18 },
        { c => c.Archetype.HasPureComponent<ModelAttrGoParentComponent>(), 11 },
        { c => c.Archetype.HasPureComponent<ModelAttrActionInfoComponent>(), 8 },
        { c => c.Archetype.HasPureComponent<PureFollowerComponent>(), 3 },
        { c => c.Archetype.HasPureComponent<AttrServerStateObjectComponent>(), 1 },
        { c => c.Archetype.HasPureComponent<AttrDecorationInfoComponent>(), 0 },
    };

    [Theory]
    [MemberData(nameof(Coverage))]
    public void Archetypes_hold_the_components_of_their_storage_and_its_base(Func<IPureEntityCollection, bool> holds, int archetypes) =>
        Assert.Equal(archetypes, world.Collections.Count(holds));

    [Fact]
    public void A_query_covers_the_archetypes_that_hold_all_its_components()
    {
        var (player, monster) = (world.Create<PlayerEnt>(), world.Create<MonsterEnt>());
        // Both components are required: the monster lacks at least one, so it is not found and
        // gives no aspect.
        using var query = new ZPureEntityQuery<LocalAttrVirtualPosComponent, PlayerEntityTag>(world.Collections, new EventFactory());
        var found = new List<ZPureEntity>();
        foreach (var aspect in query)
            found.Add(aspect.Entity);
        Assert.Equal([player], found);
        Assert.Null(monster.TryGetAspect<LocalAttrVirtualPosComponent, PlayerEntityTag>());
        Assert.Same(player, player.TryGetAspect<LocalAttrVirtualPosComponent, PlayerEntityTag>()!.Value.Entity);
    }

    [Fact]
    public void Entities_that_join_and_leave_are_told_from_the_first_question_on()
    {
        using var query = Query<AttrMoveComponent>();
        var early = world.Create<CharEnt>();
        var told = new List<string>();
        // The char existed before anyone subscribed, so its joining is not told. The count is
        // taken inside the handler: a joining entity is already in the query (+MonsterEnt 2), a
        // leaving one is already out (-CharEnt 1).
        query.OnAdd.Subscribe(joined => told.Add($"+{joined.Entity.GetType().Name} {All(query).Count}"));
        query.OnRemove.Subscribe(left => told.Add($"-{left.Entity.GetType().Name} {All(query).Count}"));
        Assert.Same(query.OnAdd, query.OnAdd);
        var monster = world.Create<MonsterEnt>();
        world.Destroy(early);
        world.Destroy(monster);
        Assert.Equal(["+MonsterEnt 2", "-CharEnt 1", "-MonsterEnt 0"], told);
    }

    [Fact]
    public void A_walk_follows_the_living_collections()
    {
        using var query = Query<AttrMoveComponent>();
        var chars = Enumerable.Range(0, 40).Select(_ => world.Create<CharEnt>()).ToList();
        var monsters = Enumerable.Range(0, 3).Select(_ => world.Create<MonsterEnt>()).ToList();
        var met = new List<ZPureEntity>();
        foreach (var aspect in query)
        {
            met.Add(aspect.Entity);
            if (aspect.Entity == chars[5])
            {
                // One already met, one still ahead, and so many new ones that the entities move together.
                world.Destroy(chars[2]);
                world.Destroy(chars[9]);
                chars.AddRange(Enumerable.Range(0, 100).Select(_ => world.Create<CharEnt>()));
            }
            // Leaving under the walk ends this archetype's part of it.
            if (aspect.Entity == monsters[1])
                world.Destroy(monsters[1]);
        }
        // chars[2] was met before it left, chars[9] left before its turn, and the 100 new chars
        // are met in the same walk. Monster 1 leaves while the walk stands on it, so monster 2 is
        // not met although it lives: 139 chars and 2 monsters.
        var expected = chars.Where(c => c != chars[9]).Concat<ZPureEntity>(monsters.Take(2));
        Assert.Equal(expected, met);
        // A fresh walk finds 138 chars and monsters 0 and 2.
        Assert.Equal(chars.Where(c => c != chars[2] && c != chars[9]).Concat<ZPureEntity>([monsters[0], monsters[2]]), All(query));
    }

    [Fact]
    public void A_walk_goes_on_when_most_entities_leave()
    {
        using var query = Query<AttrMoveComponent>();
        var chars = Enumerable.Range(0, 100).Select(_ => world.Create<CharEnt>()).ToList();
        var met = new List<ZPureEntity>();
        foreach (var aspect in query)
        {
            met.Add(aspect.Entity);
            if (aspect.Entity == chars[50])
                foreach (var leaving in chars.Where((_, i) => i % 10 != 0))
                    world.Destroy(leaving);
        }
        // 90 of 100 leave at index 50, which itself stays. Indexes 0 to 50 were met by then; the
        // first six of the kept 0, 10, ... 90 are among them, so 60, 70, 80 and 90 follow.
        var kept = chars.Where((_, i) => i % 10 == 0).ToList();
        Assert.Equal(chars.Take(51).Concat(kept.Skip(6)), met);
        Assert.Equal(kept, All(query));
    }

    [Fact]
    public void One_subscription_hears_an_event_of_all_archetypes_until_it_ends()
    {
        using var query = Query<AttrMoveComponent>();
        var heard = new List<ZPureEntity>();
        var subscription = query.Subscribe<AttrResetEvent>(e => heard.Add(e.Entity));
        var (player, monster, bullet) = (world.Create<PlayerEnt>(), world.Create<MonsterEnt>(), world.Create<ClientBulletEnt>());
        // Each event goes to the entity's own collection. The bullet's archetype is outside the
        // query and is not heard; the last publish comes after the disposal and adds nothing.
        foreach (var entity in (ZEntity[])[monster, bullet, player])
            World.Of(entity).Publish(new AttrResetEvent { Entity = entity });
        subscription.Dispose();
        World.Of(player).Publish(new AttrResetEvent { Entity = player });
        Assert.Equal([monster, player], heard);
    }
}
