/*
 * Drives one real ZRpcCtrl against a FrameServer on the loopback address and checks service
 * channels, lost connections, the choice of transport, echoes and calls from Lua. xUnit makes one
 * Game for the class and hands it to the tests, so what one test leaves in the controller is there
 * for the next. Time passes by hand: StepUntil and Await turn the controller and the engine until
 * a condition holds. Connect opens a channel and returns once the server has its own Link for it
 * as well.
 */
extern alias server;

using System.Runtime.CompilerServices;
using DAraz;
using Google.Protobuf;
using Quilmet.ZNet;
using Quilmet.ZRpc;
using Utility;
using VeltEngine;
using VeltEngine.Lua;
using Zproto;
using Zproxy;
using Zservice;
using ZRpc;

namespace Wire.Tests;

public class ControlTests(ControlTests.Game game) : IClassFixture<ControlTests.Game>
{
    /// <summary>The one controller of the process with its frame.</summary>
    public sealed class Game : IDisposable
    {
        public readonly ZRpcCtrl Ctrl = new(new ZRpcFactory([], []), new ZRpcFactory([], [new GrpcCharactorProxyFactory(), new WorldProxyFactory()]));

        public Game()
        {
            // The engine host runs before the controller is installed and initialised; Dispose
            // goes the other way round.
            EngineHost.Start(new HostOptions { Headless = true });
            ZSingleton<ZRpcCtrl>.Install(Ctrl);
            Ctrl.Init();
        }

        public void Dispose()
        {
            Ctrl.UnInit();
            EngineHost.Stop();
        }

        /// <summary>
        /// One step is a hundredth of a second for the controller, the engine and the late update,
        /// in that order. Unless the caller passes a text, the compiler fills in the source of the
        /// condition, which names the wait.
        /// </summary>
        public void StepUntil(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => Wait.Until(condition, () =>
        {
            Ctrl.Update(0.01f);
            EngineHost.Step(0.01f);
            Ctrl.LateUpdate(0.01f);
        }, what);

        public T Await<T>(VeltTask<T> task)
        {
            // The task is polled while the controller steps, because blocking on it here would
            // hold up the very steps it may depend on. Result is read after completion and throws
            // an AggregateException when the task has failed.
            var result = task.AsTask();
            StepUntil(() => result.IsCompleted);
            return result.Result;
        }
    }

    /// <summary>
    /// Case matters: "Social" belongs to the Gateway and "social" to the World. A prefix does not
    /// decide either, as "WorldLoginNtf" goes to the Gateway.
    /// </summary>
    [Theory]
    [InlineData("World", ChannelType.World)]
    [InlineData("WorldNtf", ChannelType.World)]
    [InlineData("Ntf", ChannelType.World)]
    [InlineData("social", ChannelType.World)]
    [InlineData("WorldLoginNtf", ChannelType.Gateway)]
    [InlineData("Social", ChannelType.Gateway)]
    public void A_service_has_its_channel(string name, ChannelType channel) => Assert.Equal(channel, ZRpcCtrl.GetChannelType(name));

    [Fact]
    public void A_lost_connection_is_told_once()
    {
        using var server = new FrameServer((_, _) => { });
        var lost = 0;
        foreach (var channel in new[] { ChannelType.Gateway, ChannelType.World })
        {
            Connect(server, channel, () => lost++);
            server.Last!.Close();
            game.StepUntil(() => lost > 0);
            // The steps after the first report leave time for a second one, so a count of 1 really
            // means told once.
            game.StepUntil(FramesHavePassed());
            Assert.Equal(1, lost);

            Connect(server, channel, () => lost++);
            // A disconnect asked for by the client is not reported: the new callback shares the
            // counter, which has to stay at the 1 from the server's close.
            game.Ctrl.Disconnect(channel, true);
            game.StepUntil(() => !game.Ctrl.IsConnected(channel));
            game.StepUntil(FramesHavePassed());
            Assert.Equal(1, lost);
            // Without the reset the next channel's wait for a loss would be over at once.
            lost = 0;
        }
        Assert.Null(ServiceRegister.GetGrpcCharactorProxy(game.Ctrl, true));
        Assert.NotNull(ServiceRegister.GetWorldProxy(game.Ctrl, true));
        Assert.Null(ServiceRegister.GetSocialProxy(game.Ctrl, true));
        Assert.Equal((0, 1, -1), (ZRpcCtrl.GetChannelTypeByProxyId(1232729813), ZRpcCtrl.GetChannelTypeByProxyId(103198054), ZRpcCtrl.GetChannelTypeByProxyId(5)));
    }

    /// <summary>Reconnecting into the same session would bring the same frame for ever, and a new session may fail as well.</summary>
    [Fact]
    public void After_an_unreadable_frame_comes_a_new_session_and_then_the_player()
    {
        using var server = new FrameServer((_, _) => { });
        int lost = 0, asked = 0;
        ToLuaAction? retry = null;
        ZRpcCtrl.SetOpenConnectFailedPanelFunc(action => (asked, retry) = (asked + 1, action as ToLuaAction));
        // The first round ends with (lost, asked) = (1, 0): the callback hears of the loss and
        // fast reconnect is already off. The second ends with (1, 1): the panel function is asked
        // and the callback stays silent.
        for (var i = 1; i <= 2; i++)
        {
            game.Ctrl.EnableFastReconnect = true;
            Connect(server, ChannelType.World, () =>
            {
                lost++;
                Assert.False(game.Ctrl.EnableFastReconnect);
            });
            // The four size bytes are all ones, which is no length a frame can have; two type
            // bytes follow.
            server.Last!.Send(Convert.FromHexString("FFFFFFFF0006"));
            game.StepUntil(() => lost + asked == i);
            game.StepUntil(FramesHavePassed());
            Assert.Equal((1, i - 1), (lost, asked));
        }
        // The action handed to the panel is what finally runs the callback of the second
        // connection, so lost goes from 1 to 2.
        retry!.Invoke();
        Assert.Equal(2, lost);
    }

    /// <summary>
    /// The second and third rows have the same average of 400, so the order of the pings decides.
    /// Three pings of 1000 are too few to switch, and a fixed option leaves the pings without
    /// effect.
    /// </summary>
    [Theory]
    [InlineData("auto", "500 500 500 500", ConnectionType.ZUdp)]
    [InlineData("auto", "1000 200 200 200", ConnectionType.ZUdp)]    // the oldest counts most
    [InlineData("auto", "200 200 200 1000", ConnectionType.Tcp)]
    [InlineData("auto", "1000 1000 1000", ConnectionType.Tcp)]
    [InlineData("udp", "", ConnectionType.ZUdp)]
    [InlineData("tcp", "1000 1000 1000 1000", ConnectionType.Tcp)]
    public void The_world_gets_the_better_transport(string option, string pings, ConnectionType expected)
    {
        using var server = new FrameServer((link, frame) =>
        {
            // The alias picks the message type from the assembly referenced as server, apart from
            // the Zproto namespace imported above.
            var reply = new server::Zproto.GetClientOptionsReply { Options = { ["WorldConnectionType"] = option } }.ToByteArray();
            // The reply is wrapped by hand as field 1 of an outer message: 10 is the protobuf tag
            // for field 1 with a length. One length byte is enough because the reply stays below
            // 128 bytes.
            link.Answer(Frames.Return(Frames.Number(frame, 18), 0, [10, (byte)reply.Length, .. reply]));
        });
        // The controller is shared, and an earlier case may have left it on ZUdp.
        game.Ctrl.SetWorldConnectionType(ConnectionType.Tcp);
        Connect(server, ChannelType.Gateway, null);
        var controller = new WorldNetworkController();
        controller.UpdateRemoteEndPoint("127.0.0.1", server.Port);
        var options = controller.FetchAndUseOptions().AsTask();
        game.StepUntil(() => options.IsCompleted);
        Assert.Equal(option == "auto", controller.AutoSwitchConnectionType);

        foreach (var ping in pings.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            controller.UpdatePing(int.Parse(ping));
        // Tcp is also the starting value, so the wait below would end at once; these steps give a
        // wrong switch time to show.
        if (expected == ConnectionType.Tcp)
            game.StepUntil(FramesHavePassed(100));
        game.StepUntil(() => game.Ctrl.WorldConnectionType == expected);

        // Slow as well: back to the first, but not within a minute.
        for (var i = 0; i < 4 && option == "auto" && expected == ConnectionType.ZUdp; i++)
            controller.UpdatePing(900);
        Assert.Equal(expected, game.Ctrl.WorldConnectionType);
        if (expected != ConnectionType.ZUdp || option != "auto")
            return;
        // Setting the endpoint again, even to the same address, lifts the waiting time: the same
        // four pings of 900 now lead back to Tcp.
        controller.UpdateRemoteEndPoint("127.0.0.1", server.Port);
        for (var i = 0; i < 4; i++)
            controller.UpdatePing(900);
        Assert.Equal(ConnectionType.Tcp, game.Ctrl.WorldConnectionType);
    }

    /// <summary>The server clock sees the channels through its link.</summary>
    [Fact]
    public void The_heartbeat_gets_its_echoes()
    {
        using var server = new FrameServer((link, frame) => link.Answer(frame));
        // The channel is taken before the connection exists and must still follow it once it is
        // made.
        var world = new ServerLink(game.Ctrl, new()).GetChannel(ChannelType.World);
        var echoes = 0;
        Action received = () => Interlocked.Increment(ref echoes);
        world.OnEcho(received);
        // Registering the same callback twice must still count one echo once, which is why the
        // wait asks for exactly 1.
        world.OnEcho(received);
        Connect(server, ChannelType.World, null);
        Assert.True(world.IsConnected);
        world.SendEcho();
        game.StepUntil(() => world.EchoState == EchoState.EchoReceived && Volatile.Read(ref echoes) == 1);
        world.Disconnect();
        game.StepUntil(() => !world.IsConnected);
        Assert.Equal(EchoState.EchoNotSent, world.EchoState);
    }

    [Theory]
    [InlineData(ChannelType.Gateway)]
    [InlineData(ChannelType.World)]
    public void An_echo_that_was_lost_with_its_connection_does_not_count_for_the_next(ChannelType type)
    {
        using var server = new FrameServer((_, _) => { });
        var channel = new ServerLink(game.Ctrl, new()).GetChannel(type);
        Connect(server, type, () => { });
        // The server's handler does nothing, so this echo stays open until its connection is
        // closed.
        channel.SendEcho();
        Assert.Equal(EchoState.EchoSentNotReceived, channel.EchoState);
        server.Last!.Close();
        game.StepUntil(() => !channel.IsConnected);
        Connect(server, type, () => { });
        Assert.Equal((true, EchoState.EchoNotSent), (channel.IsConnected, channel.EchoState));
    }

    [Fact]
    public void Scripts_hear_of_their_calls()
    {
        var heard = new List<uint>();
        Action<long, uint> begin = (_, method) => heard.Add(method);
        // A call before Init has to pass without a listener, and registering null below has to be
        // harmless.
        ZRpcCallRegister.RpcBeginCall(1, 1);
        ZRpcCallRegister.Instance.Init();
        ZRpcCallRegister.RegisterRpcBeginCall(null);
        ZRpcCallRegister.RegisterRpcBeginCall(begin);
        // The second registration of the same delegate adds nothing: call 2 is heard once. Call 3
        // is a finish, for which nobody registered, and call 4 comes after UnInit.
        ZRpcCallRegister.RegisterRpcBeginCall(begin);
        ZRpcCallRegister.RpcBeginCall(1, 2);
        ZRpcCallRegister.RpcFinishCall(1, 3);
        ZRpcCallRegister.Instance.UnInit();
        ZRpcCallRegister.RpcBeginCall(1, 4);
        Assert.Equal([2u], heard);
    }

    [Fact]
    public void Scripts_call_services_with_bytes()
    {
        using var server = new FrameServer((link, frame) => link.Answer(Frames.Return(Frames.Number(frame, 18), 0, frame[26..].ToArray())));
        using var scripts = new LuaState(_ => null);
        scripts.Start();
        scripts.BeginModule(null);
        // The script below uses these types as globals under their plain names, so they are
        // registered before it runs.
        foreach (var type in new[] { typeof(ZRpcCtrl), typeof(ZLuaProxy), typeof(ProxyReturn) })
            scripts.RegisterType(type, type.Name);
        Connect(server, ChannelType.World, null);
        // Inside the raw string \0 reaches Lua as an escape and becomes a zero byte there, so the
        // test shows that data is not cut at a zero. The answer is read before ret is recycled.
        scripts.Run($"""
            local proxy = ZLuaProxy.New()
            proxy:Init({Frames.Service}, 'Test')
            ZRpcCtrl.AddLuaProxy(proxy)
            ZRpcCtrl.LuaProxyCall(ZRpcCtrl.GetLuaProxy({Frames.Service}), 9, 'a\0b', false, false, {ZCancelSource.NeverCancelToken}, function(ret)
                answer = ret:GetRetData()
                ret:Recycle()
            end, nil)
            function get() return answer end
            """, "@test");
        using var get = scripts.GetFunction("get")!;
        // The global answer is nil until the callback has run, and get then gives null.
        game.StepUntil(() => get.Invoke<byte[]>() != null);
        Assert.Equal("a\0b"u8, get.Invoke<byte[]>()!);
    }

    void Connect(FrameServer server, ChannelType channel, Action? onDisconnect)
    {
        // The client can be connected before the server's thread has stored the new Link. Without
        // the wait for a change, a test could send on or close the previous connection.
        var before = server.Last;
        Assert.True(game.Await(ZRpcCtrl.ConnectAsync(channel, "127.0.0.1", server.Port, 3000, onDisconnect)));
        game.StepUntil(() => server.Last != before);
    }

    /// <summary>
    /// It counts how often the condition is asked: with 5 it says no five times and yes the sixth
    /// time. The count is used up, so each wait needs a new one.
    /// </summary>
    static Func<bool> FramesHavePassed(int count = 5) => () => count-- <= 0;
}
