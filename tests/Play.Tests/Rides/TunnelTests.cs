/*
 * Tests the flight through a wind tunnel, as the player feels it and as others see it. A flight
 * begins by running into the ring, by EnterTunnel on the client or by SetTunnel on the server, and
 * is followed through the actor state, the move stage and the point index. Enter brings the player
 * into the middle of a flight for tests that break it off. Others' flights are checked from
 * reports sent for a second player and in a second client.
 */
extern alias server;

using System.Collections.Concurrent;
using DAraz;
using Orvex.Utility;
using Orvex.ZGame;
using Play.Tests.Company;
using VeltEngine;
using ZResource;
using Zproto;
using Peer = server::Zproto;

namespace Play.Tests.Rides;

/// <summary>Through the wind from the village onto the watch tower.</summary>
[Collection(nameof(RunningGame))]
public sealed class TunnelTests : Meadow
{
    /// <summary>
    /// The tunnel's id as EnterTunnel and SetTunnel take it, and the client buff that somebody has
    /// while he flies.
    /// </summary>
    const int Tunnel = 301, Flying = 7003095;

    static readonly Vector3 Tower = new(262, 68.05f, 657);

    /// <summary>What streaks about him.</summary>
    static string? Wind => Me.Model!.GetAttr<string>(EAttrModelType.EModelCMountWind);

    /// <summary>Through its middle and at either side.</summary>
    [Theory]
    [InlineData(346, 471, -50)]
    [InlineData(334.8f, 471, 0)]
    [InlineData(339.2f, 471, 0)]
    public void The_ring_takes_whoever_runs_into_it(float x, float z, float yaw)
    {
        GoTo(new(x, 52, z, yaw));
        walker.Look(yaw, 10);
        Walker.Hold(KeyCode.W, true);
        // Nothing but walking starts the flight here, so the ring itself has to notice him.
        world.Until(() => Walker.State == EActorState.ActorStateTunnelFly, 5);
        Walker.Hold(KeyCode.W, false);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_steps_into_its_mouth_is_carried_onto_the_tower(bool runsOn)
    {
        GoTo(new(346, 52, 471, -50));
        walker.Reach = 1;
        Walker.Hold(KeyCode.W, true);
        world.Until(() => Walker.State == EActorState.ActorStateTunnelFly, 5);
        // The key for running is still held, and leads nobody out at the side.
        world.Until(() => Me.GetLocalAttrTunnelMoveStage() == ETunnelMoveStage.EFly, 3);
        var (top, fastest) = (0f, 0f);
        // The wind is read only after the buff has come, and must be gone again at the exit.
        world.Until(() => ZEntityHelper.HasClientBuff(Me, Flying), 1);
        Assert.NotEqual("", Wind);
        // Gathers the greatest height and speed over all checks until the exit. The height has to
        // pass 70, above the tower at 68.05, so he comes down onto it.
        world.Until(() =>
        {
            (top, fastest) = (Math.Max(top, Walker.Place.Y), Math.Max(fastest, Me.GetLocalAttrTunnelFlySpeed()));
            return Me.GetLocalAttrTunnelMoveStage() == ETunnelMoveStage.EExit;
        }, 30);
        Assert.Equal("", Wind);
        // Either lets go of the key or holds it through the landing. Even then he must come down
        // within 1 of the tower's place.
        Walker.Hold(KeyCode.W, runsOn);
        Assert.InRange(top, 70, 76);
        Assert.InRange(fastest, 13, 15);
        world.Until(() => Walker.State == EActorState.ActorStateDefault, 10);
        Assert.InRange((Walker.Place - Tower).Length, 0, 1);
        // Three more seconds with the key held; the height checked afterwards shows that he has
        // not run off the tower.
        if (runsOn)
            walker.Pass(3);
        Walker.Hold(KeyCode.W, false);
        Assert.InRange(Walker.Place.Y, Tower.Y - 0.5f, Tower.Y + 0.5f);
        world.Until(() => player.State == Peer.EActorState.ActorStateDefault, 2);
        Assert.Equal((0, false), (Me.GetLocalAttrTunnelId(), ZEntityHelper.HasClientBuff(Me, Flying)));
    }

    [Fact]
    public void Who_steers_out_of_it_or_is_called_away_falls()
    {
        Enter();
        Walker.Hold(KeyCode.A, true);
        // Steering to the side leads to the exit stage first, and only then does the state change.
        world.Until(() => Me.GetLocalAttrTunnelMoveStage() == ETunnelMoveStage.EExit, 5);
        Walker.Hold(KeyCode.A, false);
        world.Until(() => Walker.State != EActorState.ActorStateTunnelFly, 3);

        Enter();
        // The server takes him out of the tunnel, and the client has to follow within a second.
        player.SetTunnel(0);
        world.Until(() => Walker.State != EActorState.ActorStateTunnelFly, 1);

        // With the id 99 no flight begins; the state is checked right after the call.
        ZWindTunnelMgr.Instance.EnterTunnel(99);
        Assert.NotEqual(EActorState.ActorStateTunnelFly, Walker.State);
    }

    [Fact]
    public void Others_are_seen_flying()
    {
        var other = Meet();
        GoTo(new(345, 52, 500, 0));
        var friend = ZEntityMgr.Instance.GetEntity(other.Uuid)!;
        other.SetTunnel(Tunnel);
        var start = new Vector3(327, 66.6f, 511);
        // Eleven reports, 0.4 seconds apart, along a straight line: the sixth, with t at 0.5, is
        // at 322.5, 69.8, 538.5. The secondary type arrives at the watching client as the move
        // stage and the step as the point index.
        for (var i = 0; i <= 10; i++)
        {
            var t = i / 10f;
            var place = Vector3.Lerp(start, new(318, 73, 566), t);
            other.Control(new()
            {
                Type = (int)Peer.EUserControlType.EuserControlTunnelFly, SecondaryType = (int)ETunnelMoveStage.EFly, Step = 1, PitchAngle = t,
                CurPos = new() { X = place.X, Y = place.Y, Z = place.Z }, MoveVersion = other.MoveVersion,
            });
            walker.Pass(0.4f);
        }
        Assert.Equal((EActorState.ActorStateTunnelFly, ETunnelMoveStage.EFly, 1), (friend.StateMachine.CurrentState, friend.GetLocalAttrTunnelMoveStage(), friend.GetLocalAttrTunnelPointIndex()));
        // The figure shown may lag behind the last report, so it gets time to arrive.
        world.Until(() => (friend.GetAttrGoPosition() - new Vector3(318, 73, 566)).Length < 1, 3);
        Assert.True(ZEntityHelper.HasClientBuff(friend, Flying));
        // Leaving the tunnel and falling are told separately, and the watcher must drop both the
        // flying state and its buff.
        other.SetTunnel(0);
        other.Control(new() { Type = (int)Peer.EUserControlType.EuserControlFall, CurPos = new() { X = 318, Y = 72, Z = 566 }, MoveVersion = other.MoveVersion });
        world.Until(() => friend.StateMachine.CurrentState == EActorState.ActorStateFall && !ZEntityHelper.HasClientBuff(friend, Flying), 2);
    }

    [Fact]
    public void The_client_of_somebody_else_shows_the_flight()
    {
        using var second = new SecondClient(world, "bob");
        var (how, where) = ($"{SecondClient.Look}{player.Uuid}",
            $"{SecondClient.Script}local place = Orvex.ZGame.ZEntityMgr.Instance:GetEntity({player.Uuid}):GetLocalAttrVirtualPos() return place.x .. ' ' .. place.y .. ' ' .. place.z");
        // The second client is asked whatever the variable holds at that moment, because the
        // lambda captures the variable and not its value. Changing the question therefore changes
        // what later answers mean.
        var (question, seen) = (SecondClient.Rest, "");
        second.Accompany(world, () => question, told => seen = told);
        world.StepUntil(() => world.Server.Players.Count == 2 && world.Server.Players.All(one => one.IsPresent));
        world.Server.Players.Single(one => one != player).Teleport(new(345, 52, 500, 0));
        GoTo(new(354, 52, 476, -50));
        question = how;
        // The second client must first see him standing, so that the flying state after it is a
        // real change.
        world.StepUntil(() => seen.StartsWith($"{EActorState.ActorStateDefault}"));
        ZWindTunnelMgr.Instance.EnterTunnel(Tunnel);
        world.Until(() => seen.StartsWith($"{EActorState.ActorStateTunnelFly}"));
        question = where;
        // An answer to the former question may still be there. Only one of three parts is read as
        // a place, and anything else lets the wait go on.
        world.Until(() => Me.GetLocalAttrTunnelPointIndex() > 0 && seen.Split(' ') is [var x, var y, var z]
            && (new Vector3(float.Parse(x), float.Parse(y), float.Parse(z)) - Walker.Place).Length < 5, 10);
        question = how;
        // Both have to see the landing: the player's own state and the answer of the second
        // client.
        world.Until(() => Walker.State == EActorState.ActorStateDefault && seen.StartsWith($"{EActorState.ActorStateDefault}"), 40);
    }

    [Fact]
    public void Whose_tunnel_has_a_damaged_path_stays_on_his_feet()
    {
        // The file is stored and registered under the hash of its path, and not under the path
        // itself.
        var name = ZMisc.Hash33("translatepaths/watch_hill.bytes");
        var file = $"{ZPath.GetHotUpdatePath()}{name}.bytes";
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, [0, 0, 128, 63, 0, 0, 128, 63, 1]);
        // The log event may come from other threads, so the messages go into a concurrent queue.
        var errors = new ConcurrentQueue<string>();
        Application.LogReceivedThreaded += Listen;
        ZWindTunnelMgr.Instance.UnInit();
        ZFileWrapper.RegisterBinaryHotUpdateFile($"{name}.bytes");
        try
        {
            ZWindTunnelMgr.Instance.EnterTunnel(Tunnel);
            walker.Pass(0.5f);
            Assert.Equal((EActorState.ActorStateDefault, 0), (Walker.State, Me.GetLocalAttrTunnelId()));
            // Exactly one error is allowed, and it must name the path. A second one, or none,
            // fails.
            Assert.Contains("watch_hill", Assert.Single(errors));
        }
        finally
        {
            // Undone even after a failure, or later tests in the same running game would meet the
            // damaged path and this listener.
            Application.LogReceivedThreaded -= Listen;
            ZFileWrapper.ClearBinaryHotUpdateFiles();
            File.Delete(file);
        }

        void Listen(LogKind kind, string message, string stack)
        {
            // Warnings and plain messages don't count.
            if (kind is LogKind.Error or LogKind.Exception)
                errors.Enqueue(message);
        }
    }

    /// <summary>
    /// Returns only while he flies and has a point index above 0, so the caller's next step meets a
    /// flight well under way.
    /// </summary>
    void Enter()
    {
        GoTo(new(354, 52, 476, -50));
        ZWindTunnelMgr.Instance.EnterTunnel(Tunnel);
        world.Until(() => Me.GetLocalAttrTunnelMoveStage() == ETunnelMoveStage.EFly && Me.GetLocalAttrTunnelPointIndex() > 0, 10);
    }
}
