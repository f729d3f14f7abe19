/*
 * Drives a player and an enemy in a Village through single moments of a fight and checks what the
 * server makes of reports that are late, repeated or impossible. Most tests use a skill, let time
 * go by with Pass, and then look at the answer of Report or at the state of a fighter. Others
 * strike a fighter directly, to see how he staggers, dies, gets up, leaves loot or is hunted. The
 * last ones look at OwnChange, which is what the player's own client is told.
 */
extern alias server;

using server::VexorServer.Fights;
using server::VexorServer.World;
using server::Zproto;
using static Play.Tests.Server.Village;

namespace Play.Tests.Server;

/// <summary>Reports of clients come late, out of turn or never; what counts must be fair all the same.</summary>
public sealed class FightTests
{
    const int Bullet = 21, Slowed = 12;

    /// <summary>
    /// The tests depend on how long these last: pushed must still hold after 0.4 seconds and be
    /// over after 0.7.
    /// </summary>
    static readonly Reaction thrownDown = new(EBehitType.BehitStiffDown, 5, 3, 0.5f, 0.8f, 0), stopped = new(EBehitType.BehitStiff, 1, 0, 0.3f, 0, 0), pushed = new(EBehitType.BehitStiff, 6, 0, 0.6f, 0, 0);

    readonly Village village = new();

    /// <summary>
    /// The bolt begins at 0 and the charge at 1.2; its first stage ends at 1.7 and both hits are
    /// reported at 2.0. The newer skill must not make the server forget the older one, whose bullet
    /// is still flying.
    /// </summary>
    [Fact]
    public void A_bolt_strikes_though_its_shooter_does_something_else_by_then()
    {
        village.Use(Bolt, Second, 1);
        village.Pass(1.2f);
        village.Use(Charge, First, 2);
        village.Pass(0.5f);
        village.Player.EndStage(2, 1);
        village.Pass(0.3f);
        Assert.True(village.Report(Charge, 2, 1, 3), "the charge");
        Assert.True(village.Report(Bullet, 1, source: EDamageSource.FakeBullet), "the bolt");
        village.Pass(6);
        Assert.False(village.Report(Charge, 2, 1, 3), "long after its end");
    }

    [Fact]
    public void A_blow_counts_that_was_struck_just_before_its_striker_was()
    {
        village.Use(Blow, Sword, 1);
        village.Pass(0.8f);
        // The blow began 0.8 seconds earlier and its report comes 0.2 seconds after this. Being
        // stopped in between must not take back a hit that was due before.
        village.Strike(village.Player, stopped);
        village.Pass(0.2f);
        Assert.True(village.Report(Blow, 1));
    }

    [Fact]
    public void Who_was_thrown_down_can_finish_what_he_does_next()
    {
        village.Strike(village.Player, thrownDown);
        village.Pass(0.5f);
        village.Stand();
        for (var uuid = 1; uuid <= 3; uuid++)
        {
            village.Use(Blow, Sword, uuid);
            village.Pass(0.8f);
            // If something of the fall were still running, it would end one of these blows halfway
            // and the state would be another.
            Assert.Equal(EActorState.ActorStateSkill, village.Player.State);
            Assert.True(village.Report(Blow, uuid), $"blow {uuid}");
            village.Player.EndStage(uuid, -1);
        }
    }

    /// <summary>What he told last, before he knew of the blow, comes late; but who falls into water swims.</summary>
    [Theory]
    [InlineData(EUserControlType.EuserControlMoveTo, EActorState.ActorStateStiff)]
    [InlineData(EUserControlType.EuserControlSwim, EActorState.ActorStateSwim)]
    public void Who_is_struck_as_he_runs_staggers_to_the_end(EUserControlType told, EActorState expected)
    {
        var player = village.Player;
        Run(EUserControlType.EuserControlMoveTo);
        village.Strike(player, pushed);
        village.Pass(0.4f);
        // This comes 0.4 seconds into the stagger. A report of running must leave the stagger
        // alone, but one of swimming ends it.
        Run(told);
        Assert.Equal(expected, player.State);
        village.Pass(0.3f);
        // After 0.7 seconds the stagger is over, and he stands instead of running on as he did
        // before it.
        Assert.Equal(EMoveType.MoveIdle, player.MoveType);

        // Place and MoveVersion are read anew at each call, so that the two reports differ in
        // their type and not in being out of date.
        void Run(EUserControlType type) => player.Control(new()
        {
            Type = (int)type, SecondaryType = (int)EMoveType.MoveRun, CurPos = player.Place.ToPosition(), DestPos = (player.Place with { Z = player.Place.Z + 1 }).ToPosition(), MoveVersion = player.MoveVersion,
        });
    }

    [Fact]
    public void Stages_that_are_told_too_fast_bring_no_more_blows()
    {
        village.Use(Blow, Sword, 1);
        Assert.True(village.Report(Blow, 1));
        // No time passes in this loop. Otherwise a client could strike as often as it says that a
        // stage has ended.
        for (var i = 0; i < 5; i++)
        {
            village.Player.EndStage(1, 0);
            Assert.False(village.Report(Blow, 1));
        }
    }

    [Theory]
    [InlineData(-1, 1)]
    [InlineData(int.MinValue, int.MaxValue)]
    [InlineData(int.MaxValue, int.MaxValue)]
    [InlineData(0, -1)]
    public void Blows_that_no_table_can_know_do_nothing(int owner, int hit)
    {
        // The use itself is real, so the refusal below comes from the numbers of the blow alone.
        // They include the largest and smallest integers, which must lead neither to a hit nor to
        // an exception.
        village.Use(Bolt, Second, 1);
        Assert.False(village.Report(owner, 1, hit, hit, EDamageSource.FakeBullet));
        Assert.Null(FightTables.Blow(EDamageSource.Skill, owner, hit));
    }

    [Fact]
    public void The_server_knows_how_well_a_skill_was_learned()
    {
        // The client claims level 10,000,000, but the snapshot must show the level 1 that the
        // server knows.
        village.Player.Use(new() { Skillid = Blow, SkillLevel = 10_000_000, SkillUuid = 1 }, Sword);
        Assert.Contains(village.Player.Snapshot().Attrs.Attrs, attr => attr.Equals(server::VexorServer.World.Attributes.Of(EAttrType.AttrSkillLevel, 1)));
    }

    /// <summary>A gesture was on its way, and he stands in a gate.</summary>
    [Fact]
    public void The_dead_lie_until_they_are_raised()
    {
        var player = village.Player;
        // Twice the full health, so that the blow surely kills.
        village.Strike(player, thrownDown, player.MaxHealth * 2);
        // Neither the gesture nor standing up may bring a dead player to life; both would if they
        // set his state without looking.
        player.Act(new() { ActionId = 1 });
        village.Stand();
        Assert.True(player is { IsDead: true, CanTravel: false });
        village.Pass(8);
        // He stands in no transfer that he began himself, and once he has been raised this must
        // leave him able to travel.
        player.EndTransfer();
        Assert.True(player is { IsDead: false, CanTravel: true } && player.Health == player.MaxHealth);
        Assert.InRange(player.Place.DistanceTo(village.Scene.Born), 0, 3);
    }

    /// <summary>He falls beside the golem.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_falls_gets_up_at_the_nearest_way_stone_that_he_knows(bool knowsForest)
    {
        // Number of the way stone in the forest. Knowing a stone means having an entry for it in
        // Pivot.Pivots.
        const int forest = 12;
        var (player, scene) = (village.Player, village.Scene);
        // The place where he falls decides which stone is the nearest. Without a known one he gets
        // up where the scene lets players begin.
        player.Teleport(new(844, 27, 652, 0));
        if (knowsForest)
            player.Data.Pivot.Pivots[forest] = new() { Id = forest };
        village.Strike(player, stopped, player.MaxHealth * 2);
        village.Pass(6);
        Assert.InRange(player.Place.DistanceTo(knowsForest ? scene.Stones.Single(stone => stone.Pivot == forest).Place : scene.Born), 0, 3);
    }

    [Theory]
    [InlineData(EBehitType.BehitStiff, EActorState.ActorStateSkill)]
    [InlineData(EBehitType.BehitStiffBack, EActorState.ActorStateStiff)]
    public void Light_blows_stop_no_wolf_that_has_begun_to_bite(EBehitType reaction, EActorState expected)
    {
        // Nobody goes for somebody without a client.
        village.Player.Session = new("", null);
        // Waits for the bite up to 10 seconds in steps of 0.1, since the wolf chooses the moment
        // itself.
        for (var i = 0; i < 100 && village.Enemy.State != EActorState.ActorStateSkill; i++)
            village.Pass(0.1f);
        // A damage of 1 leaves the wolf alive, so only the kind of reaction decides whether it
        // goes on biting.
        village.Enemy.Suffer(village.Player, new(0, 1, 0, 0, [], new(reaction, 1, 0, 0.3f, 0, 0)), EDamageSource.Skill, 0, 1, 0, 0, null);
        Assert.Equal(expected, village.Enemy.State);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_golem_leaves_those_alone_who_felled_it_until_they_come_for_it_again(bool strikes)
    {
        const int golem = 42;
        var other = new Village(golem);
        var (player, enemy) = (other.Player, other.Enemy);
        player.Session = new("", null);
        Strike(enemy.MaxHealth * 2);
        // First the golem lies felled, then Return brings it back, and then it gets 10 seconds in
        // which it could go for the player but must not.
        other.Pass(6);
        enemy.Return();
        other.Pass(10);
        Assert.False(IsHunted());
        if (strikes)
            Strike(1);
        else
            foreach (var metres in (ReadOnlySpan<float>)[40, 3])
            {
                // First 40 metres away and then 3. He has to be seen away before coming near can
                // count as coming again, so a short time passes at each place.
                player.Teleport(enemy.Place with { X = enemy.Place.X + metres });
                other.Stand();
                other.Pass(0.1f);
            }
        other.Pass(3);
        Assert.True(IsHunted());

        void Strike(int damage) => enemy.Suffer(player, new(0, damage, 0, 0, [], null), EDamageSource.Skill, 0, 1, 0, 0, null);

        // Read from the snapshot, that is from what clients see: the enemy shows the id of the one
        // it hates.
        bool IsHunted() => enemy.Snapshot().Attrs.Attrs.Any(attr => attr.Equals(Attributes.Of(EAttrType.AttrHatedCharId, player.Id)));
    }

    [Fact]
    public void What_the_slain_leave_is_for_those_who_are_still_there()
    {
        const int pass = 102;
        var (player, enemy) = (village.Player, village.Enemy);
        var friend = new Player("bob", "Bob", 8, village.Scene) { IsInScene = true };
        // The friend takes part in the fight first, so he would have a claim to the loot if he
        // hadn't gone.
        Strike(friend, 1);
        // He goes into another scene, made just for this, before the enemy falls.
        friend.Enter(new(pass, 0, 0, new(1), village), friend.Place);
        Strike(player, enemy.MaxHealth * 2);
        var loot = Assert.Single(village.Scene.Actors.OfType<Drop>());
        // The attribute is compared with a list that holds the player alone, so a second owner
        // would fail the test.
        Assert.Contains(loot.Snapshot().Attrs.Attrs, attr => attr.Equals(Attributes.Of(EAttrType.AttrOwner, [player.Uuid])));

        void Strike(Fighter from, int damage) => enemy.Suffer(from, new(0, damage, 0, 0, [], null), EDamageSource.Skill, 0, 1, 0, 0, null);
    }

    [Fact]
    public void What_happens_while_the_client_loads_is_told_afterwards()
    {
        var player = village.Player;
        player.AddBuff(Slowed, 1, null);
        player.FightsWith(village.Enemy, true);
        // One step before loading begins, so that the buff and the fight have been told and their
        // ends are news.
        village.Pass(0.1f);
        player.IsInScene = false;
        village.Pass(1);
        // Nothing is gathered for a client that is still loading, though the world goes on around
        // the player.
        Assert.Null(player.OwnChange);
        player.FightsWith(village.Enemy, false);
        // Together with the second before, this is longer than the buff lasts, so it ends while
        // nobody can be told.
        village.Pass(4);
        player.Arrive();
        // The first step after Arrive has to bring both ends at once: the buff's removal and a
        // combat state of 0.
        village.Pass(0.1f);
        Assert.Single(player.OwnChange!.BuffEffect.BuffEffects, effect => effect.Type == EBuffEventType.BuffEventRemove);
        Assert.Contains(player.OwnChange.Attrs.Attrs, attr => attr.Equals(server::VexorServer.World.Attributes.Of(EAttrType.AttrCombatState, 0)));
    }

    [Fact]
    public void A_buff_that_ends_as_it_begins_is_not_told_of()
    {
        var player = village.Player;
        player.AddBuff(Slowed, 1, null);
        // Death ends the buff before any step could tell of it.
        village.Strike(player, stopped, player.MaxHealth * 2);
        // A step of no length gathers the change without letting time end anything.
        village.Scene.Step(0);
        Assert.Empty(player.OwnChange!.BuffInfos.BuffInfos);
    }
}
