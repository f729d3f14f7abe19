/*
 * Checks that many adventures in a row log no faults and leave the game holding hardly more than a
 * single one did. The test plays one round and measures, then plays rounds in a fresh world for
 * the set length and compares the two Holdings. A round takes one account through a whole quest,
 * and its local functions wait on conditions between the steps, so their order matters.
 */
extern alias server;

using System.Runtime.CompilerServices;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame.EPFlowGraph;
using Play.Tests.Quests;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using Weftwright.Logic;
using Zproto;

namespace Walk.Tests;

/// <summary>Quest taken, fought, died, returned, rewarded, signed out, in again, among many who fight too; then the evening after it.</summary>
[Collection(nameof(RunningGame))]
public sealed class LongAdventureTests(RunningGame game)
{
    const int Visitors = 50, Wish = 101, Thanks = 102, Camp = 2, Lanterns = 3, Wolf = 40, Troll = 41, Golem = 42, FewBlows = 5;
    const uint Quest = 1;

    static readonly Place elder = new(394, 48.2f, 443, 0);

    /// <summary>Of the game's time. ADVENTURE_MINUTES=60 makes it an hour, which is played in some ten minutes.</summary>
    static readonly int length = int.Parse(Environment.GetEnvironmentVariable("ADVENTURE_MINUTES") ?? "1");

    [Fact]
    public void Adventures_leave_nothing_behind()
    {
        game.Until(() => !SceneSwitchController.Instance.IsRunning);
        using var faults = new Faults();
        // Zero minutes still give one full round, because the loop in Play looks at the time only
        // after a round.
        var before = Play(0);
        var after = Play(length);
        faults.AssertNone();
        after.AssertNotMoreThan(before);
    }

    static Holdings Play(int minutes)
    {
        using var world = new LocalWorld(new() { Visitors = Visitors }) { Frame = 0.04f, OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        // The end is set on the game's clock, and a round begun before it is played out. Each
        // round has a new account (hero1, hero2), so no quest is already finished when it starts.
        var (end, heroes) = (Time.NowDouble + minutes * 60, 0);
        do
            Play(world, $"hero{++heroes}");
        while (Time.NowDouble < end);
        return Holdings.After(world);
    }

    static void Play(LocalWorld world, string account)
    {
        var player = SignIn();
        Talk(Wish);
        Until(() => player.Data.QuestList.QuestMap.ContainsKey(Quest));
        world.SignOut();
        // The local functions capture the variable, not its value, so from here on they act on the
        // newly signed-in player.
        player = SignIn();
        player.OnZone(Camp, true);
        for (var lantern = 0; lantern < Lanterns; lantern++)
            player.Collect(lantern, 1);
        foreach (var enemy in (ReadOnlySpan<int>)[Wolf, Troll, Golem])
            Defeat(enemy);
        Die();
        Talk(Thanks);
        Until(() => player.Data.QuestList.FinishQuest.ContainsKey(Quest));
        new Evening(world, player).Play();
        world.SignOut();

        Player SignIn()
        {
            var signedIn = world.SignIn(account);
            world.StepUntil(() => signedIn.IsInScene && !SceneSwitchController.Instance.IsRunning);
            return signedIn;
        }

        void Talk(int flow)
        {
            GoTo(elder);
            EPFlowFromLuaBridge.StartFlow(flow);
            Until(() => EPFlowManager.Instance.IsRunning(flow));
            EPFlowManager.Instance.SkipFlow(flow);
            // The condition also acts: each poll picks option 0 again until the flow is over.
            Until(() =>
            {
                EPFlowFromLuaBridge.OnOptionSelected(0);
                return !EPFlowManager.Instance.IsLoadingOrRunning(flow);
            });
        }

        // A few blows, then the rest at once.
        void Defeat(int id)
        {
            Until(() => player.Scene.Actors.Any(one => one is Monster && one.Id == id));
            var enemy = player.Scene.Actors.OfType<Monster>().Single(one => one.Id == id);
            player.AddBuff(Fighter.Protected, 1, null);
            GoTo(enemy.Place with { X = enemy.Place.X + 1.8f, Dir = 270 });
            var (frame, blows, health) = (0, 0, enemy.Health);
            Until(() =>
            {
                // The test sees frame before its increment and the choice sees it after: the
                // button goes down on call 1, up on call 11, down on call 21.
                if (frame++ % 10 == 0)
                    Input.Push(new(frame % 20 == 1 ? InputKind.MouseDown : InputKind.MouseUp, 0, 0, 0, 0));
                blows += enemy.Health < health ? 1 : 0;
                health = enemy.Health;
                // The limit of 500 calls lets a fight without enough blows go on to the finishing
                // hit instead of waiting for its fifth.
                return blows >= FewBlows || enemy.IsDead || frame > 500;
            });
            // The fight may end between press and release, so the button is let go in any case.
            Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
            Until(() =>
            {
                enemy.Suffer(player, new(0, enemy.MaxHealth, 0, default, [], null), default, 0, 0, 0, 0, null);
                return enemy.IsDead;
            });
        }

        void Die()
        {
            Until(() =>
            {
                // The hit is dealt anew on each poll until the state is dead; only then does
                // waiting for the default state prove a return.
                player.Suffer(player, new(0, player.MaxHealth * 2, 0, default, [], null), default, 0, 0, 0, 0, null);
                return Walker.State == EActorState.ActorStateDead;
            });
            Until(() => Walker.State == EActorState.ActorStateDefault && !SceneSwitchController.Instance.IsRunning);
        }

        void GoTo(Place place)
        {
            player.Teleport(place);
            // Height is left out: less than 3 away on the ground counts as arrived.
            Until(() => new Vector2(Walker.Place.X - place.X, Walker.Place.Z - place.Z).Length < 3 && !SceneSwitchController.Instance.IsRunning);
        }

        // The compiler fills what with the source text of the caller's condition. It is handed on
        // by name, as this wrapper would otherwise hide it behind the bare word condition.
        void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => world.Until(condition, 120, what);
    }
}
