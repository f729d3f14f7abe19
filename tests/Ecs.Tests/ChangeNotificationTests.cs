/*
 * Checks when, in what order and to whom a written component is announced. A write has a
 * WriteNotify mode: Now tells the listeners at once, Delay leaves the telling to World.EndFrame,
 * and No tells nobody. The tests subscribe listeners that add to heard, write through Move, end
 * one or more frames and compare what was heard. Listeners may themselves write, create and
 * destroy entities, and several tests pin down what then becomes of changes still waiting.
 */
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Ecs.Tests;

public sealed class ChangeNotificationTests : IDisposable
{
    readonly World world = new();
    readonly List<string> heard = [];

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The using ends the write when the method returns, after MoveType is set, so listeners told
    /// by Now already read the new value.
    /// </summary>
    static void Move(ZPureEntity entity, int moveType, WriteNotify notify = WriteNotify.Delay)
    {
        using var writer = entity.PureComponents.Write<AttrMoveComponent>(notify);
        writer.Value.MoveType = moveType;
    }

    /// <summary>
    /// Both counts are totals over three writes: Now is heard three times before the frame ends and
    /// not again, Delay once with the last value, 3. The cast value 7 tells nobody, like No.
    /// </summary>
    [Theory]
    [InlineData(WriteNotify.No, 0, 0)]
    [InlineData(WriteNotify.Now, 3, 3)]
    [InlineData(WriteNotify.Delay, 0, 1)]   // told once, whatever the number of writes
    [InlineData((WriteNotify)7, 0, 0)]
    public void Writers_tell_when_their_mode_says(WriteNotify mode, int atOnce, int afterFrame)
    {
        var player = world.Create<PlayerEnt>();
        var last = 0;
        world.Hear<AttrMoveComponent>(change => last = change.Read().Value.MoveType);
        world.Hear<AttrMoveComponent>(_ => heard.Add("move"));
        for (var i = 1; i <= 3; i++)
            Move(player, i, mode);
        Assert.Equal(atOnce, heard.Count);
        world.EndFrame();
        world.EndFrame();
        Assert.Equal(afterFrame, heard.Count);
        Assert.Equal(afterFrame > 0 ? 3 : 0, last);
    }

    [Fact]
    public void Changes_come_in_order_of_their_kind_and_states_last()
    {
        var monster = world.Create<MonsterEnt>();
        var other = world.Create<CharEnt>();
        world.Hear<AttrStateComponent>(_ => heard.Add("state"));
        world.Hear<LocalAttrInBattleShowComponent>(_ => heard.Add("show"));
        world.Hear<AttrMoveComponent>(change => heard.Add("move " + change.Aspect.Entity.GetType().Name));
        // Opening and disposing a writer counts as a change even though no value is set.
        monster.PureComponents.Write<AttrStateComponent>().Dispose();
        other.PureComponents.Write<LocalAttrInBattleShowComponent>().Dispose();
        Move(other, 1);
        Move(monster, 1);
        world.EndFrame();
        // The state was written before the others and still comes last. Among the moves CharEnt,
        // written first, precedes MonsterEnt, created first.
        Assert.Equal(["move CharEnt", "move MonsterEnt", "show", "state"], heard);
    }

    [Fact]
    public void Listeners_of_the_component_come_before_those_of_the_archetype()
    {
        var player = world.Create<PlayerEnt>();
        var monster = world.Create<MonsterEnt>();
        // This listener is subscribed first but on the archetype of the player, so it is called
        // after the one for the component and reads 2, the value that one left behind. It hears
        // nothing of the monster.
        World.Of(player).Subscribe<PureComponentChangedEvent<AttrMoveComponent>>(change => heard.Add("player " + change.Read().Value.MoveType));
        world.Hear<AttrMoveComponent>(change =>
        {
            heard.Add("any " + change.Read().Value.MoveType);
            // Changes what comes after, and is no change of its own.
            using var writer = change.Write();
            writer.Value.MoveType++;
        });
        Move(player, 1);
        Move(monster, 5, WriteNotify.Now);
        world.EndFrame();
        world.EndFrame();
        Assert.Equal(["any 5", "any 1", "player 2"], heard);
    }

    [Fact]
    public void A_listener_that_fails_stops_nobody()
    {
        var player = world.Create<PlayerEnt>();
        world.Hear<AttrMoveComponent>(_ => throw new FormatException());
        world.Hear<AttrMoveComponent>(_ => heard.Add("move"));
        Move(player, 1, WriteNotify.Now);
        Move(player, 2);
        world.EndFrame();
        Move(player, 3);
        world.EndFrame();
        // Each of the three writes reaches the second listener and leaves one error, so a failure
        // neither skips the next listener nor loses later changes.
        Assert.Equal(3, heard.Count);
        Assert.Equal(3, world.Errors.Count);
    }

    [Theory]
    [InlineData(WriteNotify.Now)]
    [InlineData(WriteNotify.Delay)]
    public void An_entity_reborn_while_its_change_is_told_is_told_of_once_again(WriteNotify mode)
    {
        var player = world.Create<PlayerEnt>();
        var first = true;
        world.Hear<AttrMoveComponent>(change =>
        {
            heard.Add("move " + change.Read().Value.MoveType);
            if (!first)
                return;
            first = false;
            world.Destroy(player);
            world.Create(player);
            // This write belongs to the new life and waits for a later telling, where it is merged
            // with the next write: 3 for Now, 4 for Delay. So "move 2" is not heard.
            Move(player, 2);
        });
        Move(player, 1, mode);
        Move(player, 3);
        world.EndFrame();
        Move(player, 4);
        world.EndFrame();
        world.EndFrame();
        Assert.Equal(mode == WriteNotify.Now ? ["move 1", "move 3", "move 4"] : ["move 3", "move 4"], heard);
    }

    [Fact]
    public void Entities_come_and_go_while_the_changes_of_a_frame_are_told()
    {
        using var query = new ZPureEntityQuery<AttrMoveComponent, ZEntityTag>(world.Collections, new EventFactory());
        var (player, character, monster, other) = (world.Create<PlayerEnt>(), world.Create<CharEnt>(), world.Create<MonsterEnt>(), world.Create<MonsterEnt>());
        MonsterEnt? born = null;
        world.Hear<AttrMoveComponent>(change =>
        {
            var present = new List<int>();
            // The query is enumerated anew at each call, so the text shows who is present then:
            // once the player's turn has run, 1 and 3 are gone and 5 is there.
            foreach (var aspect in query)
                present.Add(aspect.Read<AttrMoveComponent>().Value.MoveType);
            heard.Add($"{change.Read().Value.MoveType} of {string.Join(' ', present.Order())}");
            if (change.Aspect.Entity != player)
                return;
            // One whose change is still to be told, and the one that is being told of.
            world.Destroy(monster);
            world.Destroy(player);
            born = world.Create<MonsterEnt>();
            Move(born, 5);
            // Now is told at once, inside the player's turn, which gives the second text heard.
            // The delayed change of the same entity still waits and is told at its own turn, also
            // with the value 6.
            Move(other, 6, WriteNotify.Now);
        });
        Move(player, 1);
        Move(character, 2);
        Move(monster, 3);
        Move(other, 4);
        world.EndFrame();
        // The change of the destroyed monster is dropped although it was waiting, and that of the
        // newborn is left for the next frame.
        Assert.Equal(["1 of 1 2 3 4", "6 of 2 5 6", "2 of 2 5 6", "6 of 2 5 6"], heard);
        heard.Clear();
        world.EndFrame();
        world.EndFrame();
        Assert.Equal(["5 of 2 5 6"], heard);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Changes_do_not_outlive_their_entity()
    {
        var gone = world.Create<CharEnt>();
        var reborn = world.Create<CharEnt>();
        world.Hear<AttrMoveComponent>(change => heard.Add("move " + change.Read().Value.MoveType));
        Move(gone, 1);
        Move(reborn, 2);
        world.Destroy(gone);
        // Writing to an entity that has left does not throw, but nobody is told, not even with
        // Now.
        Move(gone, 3, WriteNotify.Now);
        world.Destroy(reborn);
        world.Create(reborn);
        Move(reborn, 4);
        world.EndFrame();
        Assert.Equal(["move 4"], heard);
    }

    [Fact]
    public void Changes_wait_while_the_scene_switches()
    {
        var player = world.Create<PlayerEnt>();
        world.Hear<AttrMoveComponent>(_ => heard.Add("move"));
        Move(player, 1);
        world.IsSwitching = true;
        world.EndFrame();
        Assert.Empty(heard);
        world.IsSwitching = false;
        world.EndFrame();
        Assert.Single(heard);
    }

    [Theory]
    [InlineData(WriteNotify.Now)]
    [InlineData(WriteNotify.Delay)]
    public void After_a_failed_announcement_the_component_is_announced_again(WriteNotify mode)
    {
        var player = world.Create<PlayerEnt>();
        ((IDisposable)World.Of(player)).Dispose();
        Assert.Throws<NullReferenceException>(() =>
        {
            Move(player, 1, mode);
            world.EndFrame();
        });

        using var next = new World();
        next.Hear<AttrMoveComponent>(_ => heard.Add("move"));
        // If the failure left the component marked as waiting, this write would be merged into an
        // announcement that never comes.
        Move(player, 2);
        next.EndFrame();
        Assert.Equal(["move"], heard);
    }
}
