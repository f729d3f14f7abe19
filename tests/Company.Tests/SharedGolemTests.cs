/*
 * Lets two players kill one golem together, then compares the records both clients kept of it. The
 * server first brings each player to the quest step for the fights and places them on either side
 * of the golem. The callback of Accompany drives this client too: it lets the witness look, notes
 * whether the friend is ready and pushes the mouse input. The shared variable deed switches both
 * between resting and fighting. At the end each must have his own loot and quest step, and the two
 * records must be equal.
 */
extern alias server;

using Orvex;
using Orvex.Utility;
using Play.Tests.Company;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;

namespace Company.Tests;

/// <summary>Two clients whose players fight the same golem.</summary>
[Collection(nameof(RunningGame))]
public sealed class SharedGolemTests
{
    const int Golem = 42, Wolf = 4, Troll = 1, Wish = 101, Camp = 2, Lanterns = 3, Ruby = 1034;

    /// <summary>Everybody comes with one.</summary>
    const int Rubies = 2;

    const uint Quest = 1, Fights = 1003, Report = 1004;

    [Fact]
    public void Both_see_the_same_and_have_the_same_of_it()
    {
        using var world = new LocalWorld { OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        var golem = player.Scene.Actors.OfType<Monster>().Single(monster => monster.Id == Golem);
        using var witness = new Witness(golem.Uuid);
        using var second = new SecondClient(world, "bob", golem.Uuid);
        var (deed, isThere, frame) = (SecondClient.Rest, false, 0);
        second.Accompany(world, () => deed, told =>
        {
            witness.Look();
            isThere = told == SecondClient.Ready;
            // Counts only while fighting. The button goes down at counts 0, 20 and 40 and up at 10
            // and 30; the remainder is 1 because frame has already been raised.
            if (deed == SecondClient.Fight && frame++ % 10 == 0)
                Input.Push(new(frame % 20 == 1 ? InputKind.MouseDown : InputKind.MouseUp, 0, 0, 0, 0));
        });
        world.StepUntil(() => world.Server.Players.Count == 2 && world.Server.Players.All(one => one.IsPresent));
        Player[] both = [.. world.Server.Players];
        foreach (var one in both)
            BringToFights(one);
        for (var i = 0; i < both.Length; i++)
            both[i].Teleport(golem.Place with { X = golem.Place.X + (i == 0 ? 1.8f : -1.8f), Dir = i == 0 ? 270 : 90 });
        world.StepUntil(() => isThere && witness.IsThere);

        deed = SecondClient.Fight;
        world.Until(() =>
        {
            // Renewed in each check once it has run out, so the protection lasts as long as the
            // fight.
            foreach (var one in both)
                if (!one.IsProtected)
                    one.AddBuff(Fighter.Protected, 1, null);
            return golem.IsDead;
        }, 300);
        deed = SecondClient.Rest;
        // The fight can end between a press and its release, so the button is let go here.
        Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
        foreach (var one in both)
            one.Teleport(player.Scene.Actors.OfType<Drop>().First().Target);
        world.Until(() => both.All(one => one.Data.ItemPackage.Packages[1].Items.GetValueOrDefault(Ruby)?.Count == Rubies && one.Data.QuestList.QuestMap[Quest].StepId == Report));

        var (seen, told) = ("", "");
        // The assignment inside the condition keeps the text that passed. A record counts as whole
        // once it ends with step 1004 and loot 2.
        world.Until(() => IsWhole(seen = witness.Tell($"{Ruby}")));
        world.Until(() => IsWhole(told = second.Step($"{Ruby}")));
        Assert.Equal(seen, told);
        Assert.All(both, one => Assert.Contains($"{one.Uuid}:", seen));

        static bool IsWhole(string all) => all.EndsWith($"ActorStateBreaking ActorStateDead step {Report} loot {Rubies}");
    }

    /// <summary>
    /// Takes the quest forward by calls on the server alone, in the order of its steps, with
    /// lanterns 0, 1 and 2. The assertion stops the test here if a step did not count, rather than
    /// later at the golem.
    /// </summary>
    static void BringToFights(Player player)
    {
        // Beside the elder.
        player.Teleport(new(394, 48.2f, 443, 0));
        player.EndTalk(Wish);
        player.OnZone(Camp, true);
        for (var lantern = 0; lantern < Lanterns; lantern++)
            player.Collect(lantern, 1);
        player.Defeat(Wolf);
        player.Defeat(Troll);
        Assert.Equal(Fights, player.Data.QuestList.QuestMap[Quest].StepId);
    }
}
