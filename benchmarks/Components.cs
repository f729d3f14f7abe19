/*
 * Times access to pure components against plain structs and classes: reading and writing through a
 * storage, walking a query, and writing with a subscriber listening. Each method prepares both
 * sides and gives Result.Compare two loops of equal length. The query benchmark has an entity of
 * its own, Walker, whose storage WalkerStorage declares the two components that the query asks
 * for.
 */
using System.Runtime.CompilerServices;
using Ecs.Tests;
using Orvex.ZGame;
using Orvex.ZGame.Home;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Benchmarks;

[AddPureComponent<MoveComponent>]
[AddPureComponent<AdditiveSpeedComponent>]
sealed partial class WalkerStorage : ZPureComponentStorage;

static class Components
{
    const int Entities = 10_000;
    const int Rounds = 100;
    const float Step = 0.01f;

    /// <summary>
    /// About 1.4 million away, while the 100 rounds of a run cover 100 * 0.01 = 1. The walkers stay
    /// far from arriving, so the steps go on doing the full work of moving.
    /// </summary>
    static readonly Vector3 FarAway = new(1e6f, 0, 1e6f);

    /// <summary>
    /// An array of these runs no constructor, so TargetUuid is 0 there; only new Plain(1) sets it.
    /// </summary>
    struct Plain(long target)
    {
        public long TargetUuid = target;
        public int SkillId;
        public int SkillStageId;
    }

    /// <summary>What the entities of the query keep, as fields of a class.</summary>
    sealed class Character
    {
        public required Vector3 Target;
        public Vector3 Position;
        public required float Speed;
    }

    [Measure("components/read-write")]
    public static Result ReadWrite()
    {
        using var world = new World();
        var storages = Enumerable.Range(0, 100).Select(_ => world.Create<CharEnt>().PureComponents).ToArray();
        var plain = new Plain[storages.Length];
        return Result.Compare(
            () =>
            {
                // 10,000 rounds over 100 storages make a million pairs of a read and a write.
                for (var round = 0; round < Rounds * 100; round++)
                    foreach (var storage in storages)
                    {
                        // Both accessors are open on the same component at once and are disposed
                        // at the end of each pass, the writer first.
                        using var reader = storage.Read<ThrowMoveComponent>();
                        using var writer = storage.Write<ThrowMoveComponent>();
                        writer.Value.SkillStageId = reader.Value.SkillId + round;
                    }
            },
            () =>
            {
                for (var round = 0; round < Rounds * 100; round++)
                    for (var i = 0; i < plain.Length; i++)
                        plain[i].SkillStageId = plain[i].SkillId + round;
            },
            Rounds * 100 * storages.Length);
    }

    [Measure("components/query")]
    public static Result Query()
    {
        using var world = new World();
        using var walkers = new ZPureEntityCollection<Walker>(Walker.Registered, new EventFactory());
        for (var i = 0; i < Entities; i++)
        {
            var walker = new Walker();
            walker.PureComponents.Get<MoveComponent>().TargetPosition = FarAway;
            walker.PureComponents.Get<AdditiveSpeedComponent>().Value = Step;
            walkers.Add(walker);
        }
        var query = new ZPureEntityQuery<MoveComponent, AdditiveSpeedComponent>([walkers], new EventFactory());
        var plain = Enumerable.Range(0, Entities).Select(_ => new Character { Target = FarAway, Speed = Step }).ToArray();
        return Result.Compare(
            () =>
            {
                for (var round = 0; round < Rounds; round++)
                    foreach (var aspect in query)
                    {
                        using var writer = aspect.Write<MoveComponent>();
                        // The ref matters: the new position has to land in the stored component,
                        // not in a local copy.
                        ref var move = ref writer.Value;
                        // The first Value belongs to the accessor, the second is the component's
                        // own.
                        move.CurPosition = Vector3.MoveTowards(move.CurPosition, move.TargetPosition, aspect.Read<AdditiveSpeedComponent>().Value.Value);
                    }
            },
            () =>
            {
                for (var round = 0; round < Rounds; round++)
                    foreach (var character in plain)
                        character.Position = Vector3.MoveTowards(character.Position, character.Target, character.Speed);
            },
            Rounds * Entities);
    }

    [Measure("components/notified-write")]
    public static Result NotifiedWrite()
    {
        const int writes = 1_000_000;
        using var world = new World();
        var storage = world.Create<PlayerEnt>().PureComponents;
        var heard = 0;
        // Subscribed before the first write, so that the writes find a listener. Both sides count
        // into heard.
        using var subscription = world.Get<ISubscriber<PureComponentChangedEvent<AttrMoveComponent>>>().Subscribe(_ => heard++);
        var plain = new Plain(1);
        // Called, as the subscriber is, rather than inlined.
        [MethodImpl(MethodImplOptions.NoInlining)] void Hear(int _) => heard++;
        Action<int> handler = Hear;
        return Result.Compare(
            () =>
            {
                for (var i = 0; i < writes; i++)
                {
                    // Declared inside the loop, so the writer is disposed in each pass before the
                    // next one opens. The value differs from the one written just before.
                    using var writer = storage.Write<AttrMoveComponent>(WriteNotify.Now);
                    writer.Value.MoveType = i;
                }
            },
            () =>
            {
                for (var i = 0; i < writes; i++)
                {
                    plain.SkillId = i;
                    handler(i);
                }
            },
            writes);
    }

    /// <summary>
    /// The attribute ties Walker to WalkerStorage, which must declare whatever components the query
    /// benchmark uses.
    /// </summary>
    [ZPureComponentStorageType(typeof(WalkerStorage))]
    sealed class Walker : ZPureEntity<Walker>
    {
        public static IPureArchetype<Walker> Registered
        {
            get
            {
                // Has to come first, as Archetype is taken to be not null right after it.
                ZPureArchetypeRegistry<Walker>.CreateInstanceIfNull();
                return ZPureArchetypeRegistry<Walker>.Archetype!;
            }
        }
    }
}
