/*
 * Lets a second client join while a player is already fishing and checks that it sees his pose,
 * rod and fish, and later sees them gone. Fisherman acts for the player, while the callback of
 * Accompany keeps the friend's last description in seen. The cast comes before the friend, so he
 * must learn of a state that began without him.
 */
extern alias server;

using Orvex;
using Orvex.Utility;
using Play.Tests.Company;
using Play.Tests.Fishing;

namespace Company.Tests;

/// <summary>Somebody else comes by while one fishes.</summary>
[Collection(nameof(RunningGame))]
public sealed class SharedFishingTests
{
    [Fact]
    public void Others_see_rod_pose_and_fish_and_find_another_place()
    {
        using var world = new LocalWorld { OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        var fisherman = new Fisherman(world);
        fisherman.TakeRod(player);
        fisherman.Cast();

        // He comes in the middle of it.
        using var friend = new SecondClient(world, "bob");
        var seen = "";
        friend.Accompany(world, () => $"{SecondClient.Look}{player.Uuid}", told => seen = told);
        world.StepUntil(() => world.Server.Players.Count == 2 && world.Server.Players.All(one => one.IsPresent));
        var other = world.Server.Players.Single(one => one != player);
        other.Teleport(new(647.5f, 21, 369, 70));
        world.StepUntil(() => seen.StartsWith("ActorStateFishing") && seen.Contains("tmplets/fishing_rod"));

        // Goes on until the stage is none of these six. A lost fish stays in the loop: the wait
        // lasts until "ready", the line is cast again, and the next "bite" is struck.
        while (Fisherman.Stage is "lost" or "ready" or "cast" or "wait" or "dive" or "bite")
        {
            world.Until(() => Fisherman.Stage is "ready" or "bite");
            if (Fisherman.Stage == "ready")
                fisherman.Cast();
            else
                fisherman.Strike();
        }
        fisherman.Land();
        world.Until(() => seen.Contains("tmplets/fish_"));
        fisherman.Leave();
        world.Until(() => seen.StartsWith("ActorStateDefault") && !seen.Contains("tmplets/fish"));
    }
}
