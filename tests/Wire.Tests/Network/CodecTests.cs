using System.Buffers;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Quilmet.ZNet;
using Quilmet.ZRpc;
using Zproto;
using ZstdSharp;

namespace Wire.Tests;

public class CodecTests
{
    const string NoMessage = "";

    [Theory]
    [InlineData("000000060004", nameof(EchoMsg))]
    [InlineData("0000001200030000000100000002000007D2", "ReturnMsg 1 2 2002")]
    [InlineData("0000000A000E00000007", "TerminalMsg 7")]
    [InlineData("0000000A000900000007", "RewindFrameMsg 7")]
    [InlineData("0000000A00070000000700", "AckFrameUpMsg 7 +1")]          // the next frame's bytes stay
    [InlineData("0000000B00070000000700", "AckFrameUpMsg 7")]             // a payload that nobody expects is passed over
    [InlineData("00000008000F0000", NoMessage)]
    [InlineData("0000000A000800000007", NoMessage)]                       // only clients send these
    [InlineData("00000009000400", null)]                                  // not here yet
    [InlineData("000000", null)]
    [InlineData("00000010000300000001000000020000", "ZRpcDecodeError: pbSize < 0, msgType=Return")]
    [InlineData("0000000400", "ring buffer is not enough")]
    [InlineData("FFFFFFFF0002", "ZRpcDecodeError: pbSize > 16M, msgType=Notify")]   // refused before the bytes are there
    [InlineData("FFFFFFFF000F", "ZRpcDecodeError: pbSize > 16M, msgType=15")]
    [InlineData("0000000C80060000000100FF", "decompressMsg failed, msgType=FrameDown")]
    public void Bytes_become_messages(string hex, string? expected)
    {
        var bytes = Convert.FromHexString(hex);
        var reader = new SequenceReader<byte>(new(bytes));
        Assert.Equal(expected != null, ZRpcCodec.Default.Decodable(ref reader));
        Assert.Equal(0, reader.Consumed);
        if (expected == null)
            return;
        string found;
        try
        {
            found = Describe(ZRpcCodec.Default.Decode(ref reader)) + (reader.End ? "" : $" +{reader.Remaining}");
        }
        catch (ArgumentException e)
        {
            found = e.Message;
        }
        Assert.Equal(expected, found);
    }

    static string Describe(Message? message) => message switch
    {
        null => NoMessage,
        ReturnMsg m => $"ReturnMsg {m.stubId} {m.callId} {m.errorId}",
        TerminalMsg m => $"TerminalMsg {m.error}",
        RewindFrameMsg m => $"RewindFrameMsg {m.FromSequence}",
        AckFrameUpMsg m => $"AckFrameUpMsg {m.AckClientSequence}",
        _ => message.GetType().Name,
    };

    [Fact]
    public void Messages_become_bytes()
    {
        Assert.Equal(Frames.Of(MsgType.Echo), Encode(ZObjectPool<EchoMsg>.Shared.Rent()));

        var ack = ZObjectPool<AckFrameDownMsg>.Shared.Rent();
        ack.AckServerSequence = 7;
        Assert.Equal(Frames.Of(MsgType.AckFrameDown, 7u), Encode(ack));

        var notify = ZObjectPool<NotifyMsg>.Shared.Rent();
        (notify.serviceUuid, notify.stubId, notify.methodId, notify.pbMsg) = (Frames.Service, 1, 9, new Body(5));
        Assert.Equal(Frames.Notify(9, 5, 5, 5, 5, 5), Encode(notify));
    }

    [Fact]
    public void An_uplink_frame_carries_all_that_can_be_written()
    {
        var failures = new Failures();
        var frame = ZObjectPool<FrameUpMsg>.Shared.Rent();
        (frame.ClientSequence, frame.Failures, frame.OutgoingList) = (3, failures, ZList<SimplePbMesasge>.Rent());
        foreach (var size in new[] { 3, Body.Broken, 700 })
        {
            var call = ZObjectPool<CallMsg>.Shared.Rent();
            (call.serviceUuid, call.stubId, call.callId, call.methodId, call.pbMsg) = (Frames.Service, 1, (uint)size, 9, new Body(size));
            frame.OutgoingList.Add(call);
        }
        byte[] Call(int size) => Frames.Of(MsgType.Call, Frames.Service, 1u, (uint)size, 9u, Enumerable.Repeat((byte)(size & 0x7F), size).ToArray());
        var expected = Frames.Of(MsgType.FrameUp, 3u, Call(3), Call(700));

        Assert.Equal(expected, Encode(frame));
        Assert.Equal([((uint)Body.Broken, (uint)ZRpcError.MarshalError)], failures.Calls);
        Assert.Equal(expected, Encode(frame));
        frame.ManualRecycle();
    }

    [Fact]
    public void Payloads_are_decompressed_with_the_codecs_own_dictionary()
    {
        var dictionary = Enumerable.Range(0, 4000).Select(i => (byte)(i * i >> 3)).ToArray();
        var text = dictionary[1000..3000];
        using var plain = new Compressor();
        using var trained = new Compressor();
        trained.LoadDictionary(dictionary);
        using var codec = new ZRpcCodec(5, dictionary);

        Assert.Equal(text, Decompress(codec, trained.Wrap(text).ToArray()));
        Assert.Equal(text, Decompress(codec, plain.Wrap(text).ToArray()));
        Assert.Equal(text, Decompress(ZRpcCodec.Default, plain.Wrap(text).ToArray()));
        Assert.Null(Decompress(ZRpcCodec.Default, plain.Wrap(text).ToArray()[..^3]));
        Assert.Null(Decompress(ZRpcCodec.Default, plain.Wrap(new byte[100 << 20]).ToArray()));   // 10 KB that stand for 100 MB
        Assert.Equal(text, Decompress(ZRpcCodec.Default, plain.Wrap(text).ToArray()));

        codec.Share().Dispose();
        Assert.Equal(text, Decompress(codec, trained.Wrap(text).ToArray()));
        codec.Dispose();
        Assert.Null(Decompress(codec, trained.Wrap(text).ToArray()));
    }

    static byte[]? Decompress(ZRpcCodec codec, byte[] compressed)
    {
        var frame = Frames.Of(MsgType.Notify | (MsgType)ZRpcCodec.PB_COMPRESS_MASK, Frames.Service, 1u, 9u, compressed);
        var reader = new SequenceReader<byte>(new(frame));
        try
        {
            return codec.Decode(ref reader)!.GetDataSequence().ToArray();
        }
        catch (ArgumentException e)
        {
            Assert.Equal("decompressMsg failed, msgType=Notify", e.Message);
            return null;
        }
    }

    static byte[] Encode(Message message)
    {
        var writer = new ArrayBufferWriter<byte>();
        Assert.Equal(ZNetError.None, ZRpcCodec.Default.Encode(writer, message));
        return writer.WrittenSpan.ToArray();
    }

    sealed class Failures : IRpcQueue
    {
        public readonly List<(uint, uint)> Calls = [];
        public void AddStubCall(IStubCall call) => throw new NotSupportedException();
        public void AddProxyReturn(ProxyReturn ret) => Calls.Add((ret.GetCallId(), ret.GetErrorId()));
    }

    /// <summary>So many bytes of that value; one size fails after it has written something.</summary>
    sealed class Body(int size) : IBufferMessage
    {
        public const int Broken = 4;

        public int CalculateSize() => size;

        public void InternalWriteTo(ref WriteContext output)
        {
            for (var i = 0; i < size; i++)
                output.WriteTag((uint)(size & 0x7F));
            if (size == Broken)
                throw new InvalidOperationException("broken");
        }

        public void InternalMergeFrom(ref ParseContext input) => throw new NotSupportedException();
        public void OnRent() { }
        public void OnRecycle() { }
        public void Recycle() { }
    }
}
