/*
 * Checks in the running game that an entity query is resolved as one shared object and that the
 * systems, ticked by hand, report a changed component to its subscribers exactly once.
 */
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using VeltEngine.Container;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class ServiceListTests(RunningGame game)
{
    [Fact]
    public void The_game_has_its_entity_queries_and_drives_its_systems()
    {
        Assert.True(game.Start == VeltEngine.VeltTaskStatus.Succeeded);
        var query = DIScopeManager.Instance.Resolve<IPureEntityQuery<AttrMoveComponent>>()!;
        Assert.Same(query, DIScopeManager.Instance.Resolve<IPureEntityQuery<AttrMoveComponent>>());
        var told = 0;
        using var subscription = query.Subscribe<PureComponentChangedEvent<AttrMoveComponent>>(_ => told++);
        var monster = new MonsterEnt();
        var monsters = monster.EntityArchetype.EntityCollection!;
        monsters.Add(monster);
        monsters.Publish(new AfterCreateLegacyComponentEvent { Entity = monster });
        // Opening and closing the write without setting a value is already a change.
        monster.PureComponents.Write<AttrMoveComponent>().Dispose();
        foreach (var system in DIScopeManager.Instance.Resolve<IEnumerable<IPostTickable>>()!)
            system.PostTick();
        monsters.Remove(monster);
        // Counted after the removal, so adding, creating and removing the monster must not be told
        // as changes.
        Assert.Equal(1, told);
    }
}
