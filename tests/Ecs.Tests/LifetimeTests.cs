/*
 * Checks that an entity object can leave the world and be created again without carrying anything
 * over. LifetimeComponent holds whether the entity is alive and a Version that goes up by one each
 * time it leaves, so a version remembered from a former life no longer passes IsValid. One test
 * adds a system that notes what IsAlive says during the events of creation and removal.
 */
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Ecs.Tests;

public sealed class LifetimeTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void An_entity_is_alive_from_its_creation_event_until_it_leaves()
    {
        var monster = new MonsterEnt();
        // A reference into the component and not a copy, so it shows each later change without
        // being read again.
        ref readonly var life = ref monster.PureComponents.Read<LifetimeComponent>().Value;
        Assert.False(life.IsValid(0));
        for (var version = 0; version < 3; version++)
        {
            world.Create(monster);
            Assert.True(life.IsValid(version));
            // In the last round, for example, version 2 is valid and 1, that of the life before,
            // is not.
            Assert.False(life.IsValid(version - 1));
            world.Destroy(monster);
            Assert.False(life.IsAlive);
            Assert.Equal(version + 1, life.Version);
        }
    }

    [Fact]
    public void Systems_meet_a_new_entity_before_it_is_alive_and_a_leaving_one_while_it_still_is()
    {
        using var watched = new World(builder => builder.RegisterEntryPoint<Witness>());
        watched.Destroy(watched.Create<MonsterEnt>());
        Assert.Equal(["created False", "left True"], watched.Get<IWitness>().Seen);
    }

    interface IWitness
    {
        List<string> Seen { get; }
    }

    sealed class Witness : ZSystemBase, IWitness
    {
        /// <summary>
        /// Subscribing in the constructor puts both listeners in place before the test creates its
        /// first entity.
        /// </summary>
        public Witness(IPureEntityQuery<LifetimeComponent> query)
        {
            query.Subscribe<AfterCreateLegacyComponentEvent>(e => Seen.Add($"created {e.Entity.PureComponents.Value.IsAlive}"));
            query.OnRemove.Subscribe(left => Seen.Add($"left {left.Entity.PureComponents.Value.IsAlive}"));
        }

        public List<string> Seen { get; } = [];
    }

    [Fact]
    public void Nothing_of_one_life_reaches_the_next()
    {
        var player = world.Create<PlayerEnt>();
        player.PureComponents.Get<AbnormalComponent>().AbnormalABuffUuid = 7;
        player.PureComponents.Get<InteractionComponent>().InteractionAllCount = 3;
        player.PureComponents.Get<InteractionStageDataComponent>().CurStageIndex = 2;
        player.PureComponents.Get<ThrowMoveComponent>().SkillId = 1;
        world.Destroy(player);
        // The same object is created again, so a value that was not reset would still be found in
        // its components.
        world.Create(player);
        Assert.Equal(0, player.PureComponents.Get<AbnormalComponent>().AbnormalABuffUuid);
        Assert.Equal(0, player.PureComponents.Get<InteractionComponent>().InteractionAllCount);
        Assert.Equal(0, player.PureComponents.Get<InteractionStageDataComponent>().CurStageIndex);
        Assert.Equal(0, player.PureComponents.Get<ThrowMoveComponent>().SkillId);
    }
}
