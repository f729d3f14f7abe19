/*
 * Runs the client against a local server world and compares the two sides. One test has a second
 * player strike the same golem and watches that his skills and the golem's health reach the
 * client. The others look at the drawn sword in the server's snapshot, and at what remains on the
 * character when the link closes in the middle of a skill. Conditions are awaited frame by frame,
 * since messages need time to cross.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using World.Tests.Fights;
using Zproto;
using static Client.Tests.Encounter;
using Peer = server::Zproto;

namespace Client.Tests;

/// <summary>What passes between players who fight and the server.</summary>
[Collection(nameof(RunningGame))]
public sealed class SharedFightTests(RunningGame game)
{
    // The network has a thread of its own, which a busy machine holds up.
    const float Soon = 5;
    const int Blow = 1101, Sword = 1;

    [Fact]
    public void Who_looks_on_sees_the_same_blows_and_the_same_health()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        var (golem, shown) = Meet(world, player, Golem);
        var other = new Player("bob", "Bob", 77, player.Scene) { Session = new("bob", null), IsInScene = true };
        // He has no client of his own: his session sits on the first player's link, and the test
        // calls his server methods directly.
        other.Session.Attach(player.Session!.Link!, 0);
        other.Teleport(golem.Place with { X = golem.Place.X - 1.8f, Dir = 90 });
        world.StepUntil(() => ZEntityMgr.Instance.GetEntity(other.Uuid)?.Model?.AnimComp is { IsLoadedCompleted: true });
        var friend = ZEntityMgr.Instance.GetEntity(other.Uuid)!;
        // Watched changes late and blows over all its calls: late is the time in seconds for which
        // the shown health has differed without a break, blows the number of frames in which
        // health fell.
        var (strike, late, blows) = (Striking(), 0f, 0);
        for (var uuid = 1; uuid <= 5; uuid++)
        {
            Assert.Equal(Peer.EErrorCode.ErrSuccess, other.Use(new() { Skillid = Blow, SkillLevel = 1, SkillUuid = uuid, TargetUuid = golem.Uuid }, Sword));
            // Each round has its own uuid, so the skill of the round before cannot satisfy this.
            Watched(() => friend.StateMachine.CurrentState == EActorState.ActorStateSkill && friend.GetSkillValue().SkillUuid == uuid, Soon);
            // Read only now, because the player's own blows lower it during the wait.
            var health = golem.Health;
            other.ReportHits([new() { AttackUuid = other.Uuid, TargetUuid = golem.Uuid, SourceType = Peer.EDamageSource.Skill, SkillUuid = uuid, Id = Blow, Level = 1, EventId = 1 }]);
            Assert.True(golem.Health < health);
            var rest = 1f;
            // Lets a second pass under watch: rest falls from 1 by one frame's length each time,
            // until it is below 0.
            Watched(() => (rest -= world.Frame) < 0, 2);
        }
        // The player's own count as well.
        Watched(() => blows > 5, 30);

        void Watched(Func<bool> condition, float seconds)
        {
            // Read anew at each call, so a fall between two calls, as from ReportHits above, is
            // not counted in blows.
            var last = golem.Health;
            world.Until(() =>
            {
                strike();
                foreach (var one in (ReadOnlySpan<Player>)[player, other])
                    if (!one.IsProtected)
                        one.AddBuff(Fighter.Protected, 1, null);
                if (golem.Health < last)
                    blows++;
                last = golem.Health;
                // One frame of agreement sets it back to 0. Short delays therefore never add up,
                // and only a difference that lasts longer than Soon fails.
                late = HealthOf(shown) == golem.Health ? 0 : late + world.Frame;
                Assert.InRange(late, 0, Soon);
                return condition();
            }, seconds);
        }
    }

    [Fact]
    public void Others_see_the_sword_drawn_and_put_away()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        var strike = Striking();
        world.StepUntil(() =>
        {
            strike();
            return IsDrawn();
        });
        // Nothing strikes from here on, so the sword can be put away.
        Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
        world.StepUntil(() => !IsDrawn());

        // Asks the server's snapshot of the player, not the client's own character, as the matter
        // is what others are told.
        bool IsDrawn() => player.Snapshot().Attrs.Attrs.Any(attr => attr.Equals(Attributes.Of(Peer.EAttrType.AttrInBattleShow, 1)));
    }

    /// <summary>The skill ends by itself, and the next one is heard again.</summary>
    [Fact]
    public void Nothing_is_left_of_skills_during_which_the_connection_breaks()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        using var panel = new ReconnectPanel(insists: true);
        var player = SignIn(world);
        var walker = new Walker(world);
        world.StepUntil(() => Walker.Character.Model?.AnimComp is { IsLoadedCompleted: true });
        walker.Pass(1);
        // Taken at rest before the first skill. Both rounds are held against this one value, so
        // what the first leaves behind would show in the second too.
        var before = Leftovers.Of(Walker.Character);
        foreach (var key in (KeyCode[])[KeyCode.E, KeyCode.T])
        {
            // Pressed anew by a player whom the game did not hear yet.
            var frame = 0;
            world.StepUntil(() =>
            {
                // Switches between press and release every 50 frames: frame 0 presses, since the
                // counter is already 1 in the next line, frame 50 releases (51), and frame 100
                // presses again (101).
                if (frame++ % 50 == 0)
                    Input.Push(new(frame % 100 == 1 ? InputKind.KeyDown : InputKind.KeyUp, 0, (int)key, 0, 0));
                return Walker.State == EActorState.ActorStateSkill;
            });
            // He may be back before anybody has seen him go.
            var lost = player.Session!.Link!;
            lost.Close();
            world.StepUntil(() => player.Session?.Link != lost);
            // The skill may have begun while the key was down, and a held key would spoil the next
            // state.
            Input.Push(new(InputKind.KeyUp, 0, (int)key, 0, 0));
            world.StepUntil(() => player.IsPresent && Walker.State == EActorState.ActorStateDefault);
            // Awaited rather than asserted at once, since remains may take some frames to go.
            world.StepUntil(() => Leftovers.Of(Walker.Character) == before);
        }
    }
}
