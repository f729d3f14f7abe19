using DAraz;
using Quilmet.ZRpc;
using VeltEngine;

namespace Wire.Tests;

public class CallTests
{
    const uint Slow = 1, Refused = 2;

    /// <summary>Answers calls with their own body, alone or inside of uplink frames.</summary>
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
        for (var i = 0; i < 300; i++)
            calls.Add(Call(channel, 9, [.. BitConverter.GetBytes(i), .. new byte[i * 40]]));
        channel.StepUntil(() => calls.TrueForAll(c => c.IsCompleted), "all returns");
        for (var i = 0; i < calls.Count; i++)
        {
            var ret = calls[i].Result;
            Assert.Equal((0u, 4 + i * 40, i), (ret.GetErrorId(), ret.GetRetData().Length, BitConverter.ToInt32(ret.GetRetData())));
            ret.Recycle();
        }
        Assert.Equal(2002u, channel.Await(Call(channel, Refused, [])).GetErrorId());

        Assert.Equal(ZRpcError.None, channel.Rpc.SendEcho());
        channel.StepUntil(() => channel.Rpc.EchoState == Quilmet.ZNet.EchoState.EchoReceived, "echo");
    }

    static Task<IProxyReturn> Call(Channel channel, uint method, byte[] body) =>
        channel.Rpc.ProxyCall(channel.Proxy, method, body, (uint)body.Length, true, false, ZCancelSource.NeverCancelToken).AsTask();
}
