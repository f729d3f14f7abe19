using System.Buffers;
using System.Buffers.Binary;
using DAraz;
using Quilmet.ZNet;
using Quilmet.ZRpc;

namespace Wire.Tests;

public sealed class BadInputTests : IDisposable
{
    /// <summary>Writing hundreds of thousands of errors would take most of the time.</summary>
    public BadInputTests() => ZDebug.AvoidPrint = true;

    public void Dispose() => ZDebug.AvoidPrint = false;

    static readonly byte[][] Good =
    [
        Frames.Notify(3, 1, 2, 3), Frames.Return(1, 0, 8, 1), Frames.Of(MsgType.Echo), Frames.Of(MsgType.AckFrameUp, 3u), Frames.Of(MsgType.RewindFrame, 3u),
        Frames.Of(MsgType.Terminate, 3u), Frames.Down(1, Frames.Notify(3, 1, 2, 3), Frames.Return(1, 0, 8, 1)),
        Frames.Down(2, Frames.Down(3, Frames.Down(4, Frames.Notify(1)))),
        Frames.Of(MsgType.FrameDown | (MsgType)ZRpcCodec.PB_COMPRESS_MASK, 5u, new ZstdSharp.Compressor().Wrap(Frames.Notify(3, new byte[90])).ToArray()),
    ];

    static byte[] Mutated(Random random, byte[] good)
    {
        var bytes = good.ToArray();
        for (var i = random.Next(1, 4); i > 0; i--)
            bytes[random.Next(bytes.Length)] = (byte)random.Next(256);
        return random.Next(4) == 0 ? bytes[..random.Next(bytes.Length)] : bytes;
    }

    [Fact]
    public void Damaged_frames_are_refused_or_read_within_their_bounds()
    {
        var random = new Random(11);
        var rpc = new ZRpcImpl();
        var stub = new ZLuaStub();
        stub.Init(Frames.Service, "Test", null, null);
        rpc.AddLuaStub(stub);
        rpc.Start();
        int refused = 0, read = 0;
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 300_000; i++)
        {
            var bytes = i % 5 == 0 ? new byte[random.Next(40)] : Mutated(random, Good[random.Next(Good.Length)]);
            if (i % 5 == 0)
                random.NextBytes(bytes);
            var reader = new SequenceReader<byte>(new(bytes));
            try
            {
                while (ZRpcCodec.Default.Decodable(ref reader) && !reader.End)
                {
                    if (ZRpcCodec.Default.Decode(ref reader) is { } message)
                        rpc.OnMessage(message);
                    read++;
                }
            }
            catch (Exception e) when (e is ArgumentException or InvalidDataException)
            {
                refused++;
            }
            if (i % 100 == 0)
                rpc.Update();
        }
        Assert.InRange(refused, 50_000, 250_000);
        Assert.InRange(read, 50_000, 250_000);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1L << 30);
    }

    /// <summary>A frame that nobody can read ends the connection with one error, and the session with it.</summary>
    [Theory]
    [InlineData("FFFFFFFF0006")]                            // 4 GB to come
    [InlineData("0000000E8006000000010001020304")]          // not compressed at all
    [InlineData("0000001000060000000100000009000200000000")]   // ends inside of a notification
    public void An_unreadable_frame_ends_the_session(string hex)
    {
        using var server = new FrameServer((_, _) => { });
        using var channel = new Channel(packs: true);
        channel.Connect(server);
        Assert.False(channel.Rpc.TakeUnreadable());
        server.Last!.Send([.. Convert.FromHexString(hex), .. Frames.Down(1, Frames.Notify(1))]);
        channel.StepUntil(() => !channel.Rpc.IsConnected());
        Assert.True(channel.Rpc.TakeUnreadable());
        Assert.Equal(0u, channel.Rpc.LastAckServerSequence);
    }

    /// <summary>
    /// Most are segments of the channel's own conversation, so that they get as far as the decoder. Whatever ends the channel,
    /// the next one works.
    /// </summary>
    [Fact]
    public void Damaged_datagrams_harm_nothing_but_their_channel()
    {
        using var server = new FrameServer((link, frame) => link.Answer(frame));
        using var channel = new Channel();
        var random = new Random(12);
        var connects = 0;
        // A busy network thread loses most of them.
        for (var i = 0; i < 200_000 || connects < 10; i++)
        {
            Assert.True(i < 20_000_000);
            if (i % 200 == 0)
                channel.Step();
            if (i % 200 == 0 && !channel.Rpc.IsConnected())
            {
                channel.Connect(server, ConnectionType.ZUdp);
                connects++;
            }
            var bytes = new byte[random.Next(70)];
            random.NextBytes(bytes);
            if (random.Next(100) == 0)
                server.SendDamaged(random.Next(7), bytes);
            else
                server.SendDamaged(0, Segment(server.Last!.Channel, bytes));
        }
        channel.Rpc.GetTransfer().Disconnect();
        channel.Connect(server, ConnectionType.ZUdp);
        Assert.Equal(ZRpcError.None, channel.Rpc.SendEcho());
        channel.StepUntil(() => channel.Rpc.EchoState == EchoState.EchoReceived);

        byte[] Segment(uint conversation, byte[] data)
        {
            var segment = new byte[24 + data.Length];
            random.NextBytes(segment.AsSpan(0, 20));
            BinaryPrimitives.WriteUInt32LittleEndian(segment, conversation);
            segment[4] = (byte)random.Next(81, 85);
            segment[5] = (byte)(random.Next(20) == 0 ? random.Next(128) : 0);
            BinaryPrimitives.WriteInt32LittleEndian(segment.AsSpan(12), random.Next(200));
            BinaryPrimitives.WriteInt32LittleEndian(segment.AsSpan(20), data.Length);
            data.CopyTo(segment, 24);
            return segment;
        }
    }
}
