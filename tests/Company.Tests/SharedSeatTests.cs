/*
 * Checks that a seat for one is refused while taken and offered again once it is free. First the
 * player sits down and gets up by key in this client, while the friend's client describes him in
 * seen. Then the roles change: the other player is seated by direct calls on the server, and this
 * client shows him through Witness and the offer through IsOffered. The second half needs the
 * first to have freed the seat.
 */
extern alias server;

using Orvex;
using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame;
using Play.Tests.Company;
using server::VexorServer.Fights;
using VeltEngine;
using Peer = server::Zproto;

namespace Company.Tests;

/// <summary>Two at a trunk with room for one.</summary>
[Collection(nameof(RunningGame))]
public sealed class SharedSeatTests
{
    const int Trunk = 101001, Sit = 3, SittingDown = 0, Wave = 1;

    static readonly long trunk = ZEntity.EntIdToUuid(Zproto.EEntityType.EntStaticObject, Trunk);

    [Fact]
    public void A_seat_is_seen_to_be_taken_and_free_again()
    {
        using var world = new LocalWorld { OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        using var friend = new SecondClient(world, "bob", player.Scene.Actors.OfType<Monster>().First().Uuid);
        var (question, seen) = (SecondClient.Rest, "");
        friend.Accompany(world, () => question, told => seen = told);
        world.StepUntil(() => world.Server.Players.Count == 2 && world.Server.Players.All(one => one.IsPresent));
        question = $"{SecondClient.Look}{player.Uuid}";
        var other = world.Server.Players.Single(one => one != player);
        player.Teleport(new(899, 33, 719, 0));
        other.Teleport(new(900.5f, 33, 718, 0));
        var walker = new Walker(world) { Reach = 1 };
        // The client must have followed the teleport and be at rest before the walk to the trunk
        // can begin.
        world.StepUntil(() => Walker.Place.X > 890 && !SceneSwitchController.Instance.IsRunning && Walker.State == Zproto.EActorState.ActorStateDefault);
        walker.GoTo(901.4f, 716.6f);

        world.Until(IsOffered);
        walker.Tap(KeyCode.F);
        world.Until(() => seen.StartsWith("ActorStateInteraction") && seen.Contains($" {EInteractSitStage.ELoop} "));
        Assert.Equal(Peer.EErrorCode.ErrInternal, other.BeginUse(trunk, Sit));
        // A wave must not get him off the seat. Half a second passes first, so that a wrong change
        // could reach the friend before the assertion.
        ZAnimActionPlayMgr.Instance.PlayAction(Wave, true);
        walker.Pass(0.5f);
        Assert.StartsWith("ActorStateInteraction", seen);
        walker.Tap(KeyCode.F);
        world.Until(() => seen.StartsWith("ActorStateDefault") && IsOffered());

        Assert.Equal(Peer.EErrorCode.ErrSuccess, other.BeginUse(trunk, Sit));
        world.Until(() => Witness.Describe(other.Uuid).StartsWith("ActorStateInteraction") && !IsOffered());
        // The calls go to the server in the order of a real use. BeginUse already takes the seat
        // from the offer, but the loop is only awaited after this report.
        Assert.Equal(Peer.EErrorCode.ErrSuccess, other.ReportAction(SittingDown, Peer.EInteractionAction.MoveToStaticObj, true));
        world.Until(() => Witness.Describe(other.Uuid).Contains($" {EInteractSitStage.ELoop} "));
        other.EndUse();
        world.Until(IsOffered);
    }

    /// <summary>
    /// Asks the client in this process, so the answer holds for the player here and not for the
    /// friend.
    /// </summary>
    static bool IsOffered() => ZInteractionMgr.Instance.CheckInteractionUI(trunk, Sit);
}
