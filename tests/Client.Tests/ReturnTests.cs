/*
 * Breaks the two connections of a signed-in player and checks what the client has after it
 * reconnects by itself. Each test makes a LocalWorld, signs in through the scripts, cuts the lines
 * and steps frames until new ones stand. The reconnect panel retries at once, so no click is
 * needed. Server and client run in the same process, so a test reads and changes the server's
 * state directly between frames. The last test adds a crowd of foreign connections that competes
 * for both ports.
 */
extern alias server;

using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using DAraz;
using Google.Protobuf;
using Orvex;
using Orvex.Core;
using Orvex.ZGame.DI;
using Orvex.ZGame.Home;
using Quilmet.ZRpc;
using server::VexorServer;
using server::VexorServer.World;
using server::Zlogin;
using Zproto;
using Zservice;

namespace Client.Tests;

/// <summary>Both lines of a player break, to the world and to where he signed in, and he comes back by himself.</summary>
[Collection(nameof(RunningGame))]
public sealed class ReturnTests : IDisposable
{
    /// <summary>
    /// How many rounds of lines the crowd opens at the start, and how many different names it uses
    /// in turn.
    /// </summary>
    const int Most = 1000;

    /// <summary>
    /// Read before SignIn overwrites the address, so that Dispose can put it back for the tests
    /// that share the running game.
    /// </summary>
    readonly string address = GameContext.ServerAddr ?? "";
    readonly ReconnectPanel panel = new(insists: true);
    LocalWorld world = null!;

    public void Dispose()
    {
        world.Dispose();
        panel.Dispose();
        GameContext.ServerAddr = address;
    }

    /// <summary>The way through a gate began in another land than the one where the lines break.</summary>
    [Fact]
    public void What_he_does_meanwhile_counts_and_the_land_that_he_came_to_stays()
    {
        const int pass = 102, gate = 2, kind = 50;
        world = new(new() { Gives = true });
        var player = SignIn();
        player.Order(pass, gate);
        // The way through the gate must be over on both sides, or the check below would take its
        // scene switch for one caused by the return.
        world.StepUntil(() => player.Scene.Id == pass && player.IsPresent && !SceneSwitchController.Instance.IsRunning);
        var session = player.Session;

        var isBack = Cut(player);
        // The client must have noticed the loss first, otherwise the command would go out on the
        // old line.
        world.StepUntil(() => !ZRpcCtrl.Instance.IsConnected(ChannelType.World));
        var command = GmCmd.Rent();
        (command.Command, command.Parameter) = ("give", $"{kind}");
        // Called while the world is out of reach, so the task can complete only after the return.
        var gift = ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)!.GMCommand(command, ZCancelSource.NeverCancelToken).AsTask();
        world.StepUntil(() =>
        {
            // Checked on each pass of the wait, since a scene switch in between would be over
            // again by its end.
            Assert.False(SceneSwitchController.Instance.IsRunning);
            return isBack() && gift.IsCompleted;
        });
        // Exactly one: the command was neither lost on the way nor carried out twice.
        Assert.Equal(1, player.Data.ItemPackage.Packages[1].Items[kind].Count);
        // The server has kept the session and only given it a new link.
        Assert.Same(session, player.Session);
    }

    /// <summary>Of this nothing is kept for those who are away.</summary>
    [Fact]
    public void His_garden_is_lit_and_its_loom_empty_as_others_left_them_meanwhile()
    {
        const int garden = 104, gate = 501, rug = 510, looms = 1, night = 4;
        world = new();
        var player = SignIn();
        var house = world.Server.SceneOf(garden)!.House!;
        house.OnLoom = new server::Zproto.CommunityBuildFurnitureInfo { BuildUuid = 1, FurnitureId = rug, StartTime = long.MaxValue, EndTime = long.MaxValue }.ToByteArray();
        player.Order(garden, gate);
        var builds = DIScopeManager.Instance.Resolve<IHousingItemBuildService>()!;
        // The client must have seen the rug on the loom before the cut, or the state awaited at
        // the end would hold from the beginning.
        world.StepUntil(() => player.Scene.Id == garden && player.IsPresent && !SceneSwitchController.Instance.IsRunning && builds.GetBuildState(looms) == EHousingItemBuildState.Complete);

        var isBack = Cut(player);
        // Both changes fall between the cut and the next frame, when the client has no line on
        // which to hear of them. It can learn of them only by coming back.
        house.OnLoom = null;
        Assert.Equal(server::Zproto.EErrorCode.ErrSuccess, house.Decorate(player, new() { LamplightInfo = new() { DayNightId = night } }));
        world.StepUntil(() => isBack() && HouseRenderMgr.Instance.EnvId == night && builds.GetBuildState(looms) != EHousingItemBuildState.Complete);
    }

    /// <summary>Somebody holds a thousand lines of each kind, or opens five thousand in a second, and says another name on each.</summary>
    [Theory]
    [InlineData("tcp", 0)]
    [InlineData("udp", 0)]
    [InlineData("tcp", 5000)]
    [InlineData("udp", 5000)]
    public void Nobody_is_kept_out(string transport, int linesInSecond)
    {
        world = new(new() { WorldTransport = transport });
        using var crowd = new Crowd(world.Server);
        // A thousand rounds, each with a line to the gateway and one to the world, stand before
        // the first real player arrives.
        crowd.Come(Most);
        var begin = Stopwatch.GetTimestamp();
        // Opens as many rounds as the time since the last frame calls for: at 5000 in a second a
        // frame of 10 ms gives 50, and one of 20 ms or more gives 100. With 0 nothing is added.
        world.OnFrame = () =>
        {
            // No more than get in.
            var more = Math.Min((int)(Stopwatch.GetElapsedTime(begin).TotalSeconds * linesInSecond), 100);
            // Taken before the lines are opened, so that the time this costs counts for the next
            // frame.
            begin = Stopwatch.GetTimestamp();
            crowd.Come(more);
        };
        using var guest = new Guest(world.Server, "ann");
        // The friend does nothing but stay connected. Her link is compared at the end to show that
        // the crowd and the other player's return did not cost her the line.
        var (player, friend) = (SignIn(), world.Server.PlayerOf("ann"));
        var friendsLine = friend.Session!.Link;

        world.StepUntil(Cut(player));
        // The gateway line is noted once the player has both back. Half a second then passes, so
        // that a second connection can settle before the world line is cut alone.
        var (line, later) = (player.Gateway, Environment.TickCount64 + 500);
        // Whoever comes back may connect twice.
        world.StepUntil(() => Environment.TickCount64 > later && player.Session!.Link != null);
        player.Session!.Link!.Close();
        // Waiting for the loss first matters: otherwise the next wait could be met by the link
        // that was just closed.
        world.StepUntil(() => player.Session.Link == null);
        world.StepUntil(() => player.Session.Link != null);
        // Losing only the world line must leave the gateway line as it was.
        Assert.Equal((line, friendsLine), (player.Gateway, friend.Session.Link));
    }

    /// <summary>
    /// Points the client at this test's server and starts the login from a script coroutine,
    /// without the sign-in view. It returns once the server has the player present and the client
    /// has finished its scene switch. SingleOrDefault throws if the name ever appears twice.
    /// </summary>
    Player SignIn()
    {
        GameContext.ServerAddr = $"127.0.0.1:{world.Server.GatewayPort}";
        LuaClient.GetMainState().Run("Z.UIMgr:Close('sign_in') StartCoroutine(function() require('login.session').Start('maya', 1, 1) end)", "@test");
        Player? player = null;
        world.StepUntil(() => (player = world.Server.Players.SingleOrDefault(one => one.Name == "maya")) is { IsPresent: true } && !SceneSwitchController.Instance.IsRunning);
        return player!;
    }

    /// <returns>whether he has both again</returns>
    static Func<bool> Cut(Player player)
    {
        // The old lines are remembered before they are closed, because the returned check counts
        // only lines that are other objects than these. It also asks the client, as the server may
        // have a link before the client regards itself as connected.
        var (gateway, line) = (player.Gateway!, player.Session!.Link!);
        gateway.Close();
        line.Close();
        return () => player.Gateway is { } nextGateway && nextGateway != gateway && player.Session?.Link is { } nextLine && nextLine != line && ZRpcCtrl.Instance.IsConnected(ChannelType.World);
    }

    sealed class Crowd(LocalServer server) : IDisposable
    {
        /// <summary>
        /// The sign-in calls for bob0 to bob999 are encoded once, so that opening lines under load
        /// costs little more than the sockets.
        /// </summary>
        readonly byte[][] names = [.. Enumerable.Range(0, Most).Select(i => Guest.Call(SignInReflection.Descriptor.Services[0], "SignIn", new SignInRequest { Account = $"bob{i}" }))];
        readonly Queue<Socket> lines = [];
        readonly Socket datagrams = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        int came;

        /// <summary>
        /// A round opens a stream to each port and sends a datagram to each. Only the gateway line
        /// sends a name, and after bob999 the names begin again. The oldest streams are disposed
        /// once more than 4000 are held, which is after 2000 rounds.
        /// </summary>
        public void Come(int count)
        {
            for (; count > 0; count--)
            {
                foreach (var port in (int[])[server.GatewayPort, server.WorldPort])
                {
                    var line = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
                    line.Connect(IPAddress.Loopback, port);
                    if (port == server.GatewayPort)
                        line.Send(names[came++ % Most]);
                    lines.Enqueue(line);
                    // The new Guid makes each datagram differ from those before it, though they
                    // all leave from one socket.
                    datagrams.SendTo([2, 0x56, 0x34, 0x12, .. Guid.NewGuid().ToByteArray()], new IPEndPoint(IPAddress.Loopback, port));
                }
                // The server has sent these away.
                while (lines.Count > 4 * Most)
                    lines.Dequeue().Dispose();
            }
        }

        public void Dispose()
        {
            foreach (var line in lines)
                line.Dispose();
            datagrams.Dispose();
        }
    }
}
