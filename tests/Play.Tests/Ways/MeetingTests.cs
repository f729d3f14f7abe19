/*
 * Sends the player to the same elder four times and, after each arrival, puts a guest exactly
 * where he stopped. Each later run therefore finds one more place taken and must end beside it,
 * yet close enough to talk. The guests are separate clients on the same server, so the player sees
 * them as he would see real people.
 */
extern alias server;

using Client.Tests;
using Orvex;
using Orvex.ZGame;
using Zproto;

namespace Play.Tests.Ways;

/// <summary>Several players run to the same person.</summary>
[Collection(nameof(RunningGame))]
public sealed class MeetingTests
{
    const int Village = 101, Elder = 5, Talk = 1;

    [Fact]
    public void Whoever_comes_later_stops_beside_those_who_are_there()
    {
        using var world = new LocalWorld();
        var (player, guests, places) = (world.SignIn("maya"), new List<Guest>(), new List<Vector3>());
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        // Three runs share a start, so without avoidance they would end on the same spot; the
        // third comes from another side.
        foreach (var (x, z) in new[] { (400, 434), (400, 434), (404, 441), (400, 434) })
        {
            player.Teleport(new(x, 48, z, 0));
            world.Until(() => new Vector2(Walker.Place.X - x, Walker.Place.Z - z).Length < 1 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
            world.Until(() =>
            {
                // Asks again whenever no run is under way, because a request may end without
                // movement.
                if (!ZPathFindingMgr.Instance.IsPathFinding)
                    ZPathFindingMgr.Instance.PathFinding(EGoalPosType.Npc, Village, Elder, default, null);
                return ZPathFindingMgr.Instance.CurStage == EPathFindingStage.EMove;
            });
            world.Until(() => !ZPathFindingMgr.Instance.IsPathFinding);
            world.Until(() => ZInteractionMgr.Instance.CheckInteractionUI(EntityUuid.OfEntity(EEntityType.EntNpc, Elder, isClient: true), Talk));
            // Compared with every earlier place, not just the last; 0.6 m keeps two people from
            // standing in each other.
            Assert.All(places, place => Assert.True((place - Walker.Place).Length > 0.6f, $"{Walker.Place} of {string.Join(", ", places)}"));
            places.Add(Walker.Place);
            StandThere(world, guests, Walker.Place);
        }
        guests.ForEach(guest => guest.Dispose());
    }

    /// <summary>
    /// The name uses the count before the guest is added, so later it is Count - 1. The first wait
    /// expects one more than the guests, the player himself; the second makes sure the server has
    /// the guest in place before the next run.
    /// </summary>
    static void StandThere(LocalWorld world, List<Guest> guests, Vector3 place)
    {
        var guest = new Guest(world.Server, $"guest{guests.Count}");
        guests.Add(guest);
        guest.Enter();
        world.StepUntil(() => world.Server.Players.Count(one => one.IsInScene) == guests.Count + 1);
        guest.MoveTo(place.X, place.Y, place.Z);
        world.StepUntil(() => world.Server.Players.Any(one => one.Name == $"guest{guests.Count - 1}" && one.Place.DistanceTo(new(place.X, place.Y, place.Z, 0)) < 0.1f));
    }
}
