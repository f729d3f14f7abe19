using DAraz;
using Quilmet.ZRpc;
using VeltEngine;

namespace Wire.Tests;

public class CallTests
{
    const uint Slow = 1, Refused = 2;

    /// <summary>Answers calls with their own body.</summary>
    static void Answer(FrameServer.Link link, ReadOnlySpan<byte> frame)
    {
        switch (Frames.TypeOf(frame))
        {
            case MsgType.Echo:
                link.Answer(frame);
                break;
            case MsgType.Call when Frames.Number(frame, 22) is var method && method != Slow:
                link.Answer(Frames.Return(Frames.Number(frame, 18), method == Refused ? 2002u : 0, frame[26..].ToArray()));
                break;
        }
    }

    [Theory]
    [InlineData(ConnectionType.Tcp)]
    [InlineData(ConnectionType.ZUdp)]
    public void Calls_get_their_own_answers(ConnectionType type)
    {
        using var server = new FrameServer(Answer);
        using var channel = new Channel();
        Assert.NotEqual(0, channel.Connect(server, type));
        var calls = new List<Task<IProxyReturn>>();
        for (var i = 0; i < 100; i++)
            calls.Add(channel.Call(9, [.. BitConverter.GetBytes(i), .. new byte[Size(i)]]).AsTask());
        channel.StepUntil(() => calls.TrueForAll(c => c.IsCompleted), "all returns");
        for (var i = 0; i < calls.Count; i++)
        {
            var ret = calls[i].Result;
            Assert.Equal((0u, 4 + Size(i), i), (ret.GetErrorId(), ret.GetRetData().Length, BitConverter.ToInt32(ret.GetRetData())));
            ret.Recycle();
        }
        Assert.Equal(2002u, channel.Await(channel.Call(Refused)).GetErrorId());

        Assert.Equal(ZRpcError.None, channel.Rpc.SendEcho());
        channel.StepUntil(() => channel.Rpc.EchoState == Quilmet.ZNet.EchoState.EchoReceived, "echo");

        // One is larger than any message of KCP.
        static int Size(int call) => call == 50 ? 70_000 : call * call;
    }

    [Fact]
    public void Every_call_ends_in_one_way()
    {
        using var server = new FrameServer(Answer);
        using var channel = new Channel(packs: true);
        var errors = new List<ZRpcError>();
        channel.Rpc.OnRpcError += (error, _, _) => errors.Add(error);
        Assert.Equal(ZRpcError.TransportClosed, End(channel.Call(Slow)));
        channel.Connect(server);

        channel.Rpc.SetTimeOut(50);
        Assert.Equal(ZRpcError.Timeout, End(channel.Call(Slow)));
        channel.Rpc.SetTimeOut(5000);
        Assert.Equal(ZRpcError.ProxyCallCanceled, End(channel.Call(Slow), channel.Rpc.Clear));
        var source = ZCancelSource.Rent();
        Assert.Equal(ZRpcError.ProxyCallCanceled, End(channel.Call(Slow, token: source.CreateToken()), source.CancelAll));
        Assert.Equal(ZRpcError.TransportClosed, End(channel.Call(Slow), channel.Rpc.GetTransfer().Disconnect));
        var packed = channel.Call(Slow, pack: true).AsTask();
        for (var i = 0; i < 10; i++)
            channel.Step();
        Assert.False(packed.IsCompleted);
        Assert.Equal(ZRpcError.ProxyCallCanceled, End(packed, channel.Rpc.Clear));
        Assert.Equal(ZRpcError.RpcClosed, End(channel.Call(Slow, pack: true), channel.Rpc.Stop));
        Assert.Equal(ZRpcError.RpcClosed, End(channel.Call(9)));
        Assert.Throws<ArgumentException>(() => channel.Await(channel.Call(9, token: 0)));
        Assert.Equal(
            [ZRpcError.Timeout, ZRpcError.ProxyCallCanceled, ZRpcError.ProxyCallCanceled, ZRpcError.TransportClosed, ZRpcError.ProxyCallCanceled,
                ZRpcError.RpcClosed, ZRpcError.RpcClosed], errors);

        ZRpcError End(object call, Action? cause = null)
        {
            var task = call as Task<IProxyReturn> ?? ((VeltTask<IProxyReturn>)call).AsTask();
            cause?.Invoke();
            return (ZRpcError)channel.Await(task).GetErrorId();
        }
    }

    [Fact]
    public void An_answer_that_came_in_time_counts_after_any_stall()
    {
        var answered = 0;
        using var server = new FrameServer((link, frame) =>
        {
            Answer(link, frame);
            Interlocked.Increment(ref answered);
        });
        using var channel = new Channel();
        channel.Connect(server);
        channel.Rpc.SetTimeOut(20);
        var call = channel.Call(9).AsTask();
        Wait.Until(() => Volatile.Read(ref answered) > 0);
        Thread.Sleep(60);
        server.Last!.Close();
        Wait.Until(() => !channel.Rpc.IsConnected());
        Assert.Equal(0u, channel.Await(call).GetErrorId());
    }

    [Fact]
    public void Wait_back_calls_of_a_method_take_turns()
    {
        var arrived = new List<byte>();
        using var server = new FrameServer((_, frame) =>
        {
            lock (arrived)
                arrived.Add(frame[26]);
        });
        using var channel = new Channel();
        channel.Connect(server);
        var source = ZCancelSource.Rent();
        var first = channel.Call(Slow, [1], isWaitBack: true, token: source.CreateToken()).AsTask();
        var cancelled = ZCancelSource.Rent();
        var second = channel.Call(Slow, [2], isWaitBack: true, token: cancelled.CreateToken()).AsTask();
        var third = channel.Call(Slow, [3], isWaitBack: true).AsTask();
        cancelled.CancelAll();
        for (var i = 0; i < 5; i++)
            channel.Step();
        Assert.False(second.IsCompleted);

        source.CancelAll();
        Assert.Equal((uint)ZRpcError.ProxyCallCanceled, channel.Await(first).GetErrorId());
        Assert.Equal((uint)ZRpcError.ProxyCallCanceled, channel.Await(second).GetErrorId());
        channel.StepUntil(() => { lock (arrived) return arrived.Count == 2; });
        Assert.Equal([1, 3], arrived);
        channel.Rpc.Clear();
        channel.Await(third);
    }

    [Fact]
    public void Methods_of_one_record_exclude_each_other()
    {
        using var server = new FrameServer(Answer);
        using var channel = new Channel();
        channel.Proxy.SetReenterForbidden(9, 3);
        channel.Proxy.SetReenterForbidden(10, 3);
        channel.Connect(server);
        var first = channel.Call(9).AsTask();
        Assert.Equal((uint)ZRpcError.ReenterForbidden, channel.Await(channel.Call(10)).GetErrorId());
        Assert.Equal(0u, channel.Await(first).GetErrorId());
        Assert.Equal(0u, channel.Await(channel.Call(10)).GetErrorId());
    }
}
