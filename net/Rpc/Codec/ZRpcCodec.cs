using System.Buffers;
using System.Buffers.Binary;
using DAraz;
using DAraz.Pool;
using Quilmet.ZNet;

namespace Quilmet.ZRpc;

/// <summary>
/// The frames of the protocol: their size in 4 bytes, which count themselves, the message type in 2, its header, its payload.
/// A dictionary for compressed payloads belongs to a codec for good; connections that decode with it share it.
/// </summary>
public sealed partial class ZRpcCodec : ICodec, IDisposable
{
    /// <summary>Bit of the type: the payload is compressed.</summary>
    public const ushort PB_COMPRESS_MASK = 0x8000;

    const int MostPayload = 0x1000000, LargestHeader = 22;

    public static readonly ZRpcCodec Default = new();

    int users_ = 1;

    public bool Decodable(ref SequenceReader<byte> reader)
    {
        var ahead = reader;
        if (!ahead.TryReadBigEndian(out int size))
            return false;
        // A frame that is too long is refused at once, not gathered.
        return (uint)size > MostPayload + LargestHeader + sizeof(int) ? ahead.Remaining >= sizeof(ushort) : reader.Remaining >= (uint)size;
    }

    IMessage? ICodec.Decode(ref SequenceReader<byte> reader) => Decode(ref reader);

    public Message? Decode(ref SequenceReader<byte> reader)
    {
        if (!reader.TryReadBigEndian(out int size) || !reader.TryReadBigEndian(out short type))
            throw new ArgumentException("ring buffer is not enough");
        var msgType = (MsgType)(type & ~PB_COMPRESS_MASK);
        var message = Rent(msgType);
        var header = (int)(message?.GetHeaderSize() ?? sizeof(ushort));
        var payload = (uint)size - sizeof(int) - header;
        if (payload is < 0 or > MostPayload)
            throw Failed(message, $"ZRpcDecodeError: pbSize {(payload < 0 ? "< 0" : "> 16M")}, msgType={msgType}");
        if (reader.Remaining < header - sizeof(ushort) + payload)
            throw Failed(message, "ring buffer is not enough");
        if (message == null)
        {
            if (msgType is not (MsgType.Call or MsgType.FrameUp or MsgType.AckFrameDown))
                ZDebug.LogError("unknow message type {0}", msgType);
            reader.Advance(payload);
            return null;
        }

        Span<byte> fields = stackalloc byte[LargestHeader];
        fields = fields[..(header - sizeof(ushort))];
        reader.TryCopyTo(fields);
        reader.Advance(fields.Length);
        message.ReadHeaderExt(fields);
        message.ReadPayload(ref reader, (int)payload);
        if ((type & PB_COMPRESS_MASK) != 0 && !DecompressMsg(message))
            throw Failed(message, $"decompressMsg failed, msgType={msgType}");
        return message;
    }

    public ZNetError Encode(IBufferWriter<byte> writer, IMessage msg)
    {
        var message = (Message)msg;
        message.SerializePayload();
        var payload = message.GetDataSequence();
        var header = (int)message.GetHeaderSize();
        var bytes = writer.GetSpan(sizeof(uint) + header);
        BinaryPrimitives.WriteUInt32BigEndian(bytes, (uint)(sizeof(uint) + header + payload.Length));
        message.WriterHeader(bytes.Slice(sizeof(uint), header));
        writer.Advance(sizeof(uint) + header);
        foreach (var segment in payload)
        {
            segment.Span.CopyTo(writer.GetSpan(segment.Length));
            writer.Advance(segment.Length);
        }
        (writer as DAraz.Interface.IFlushable)?.Flush();
        return ZNetError.None;
    }

    /// <summary>The codec for one more user, who disposes it after use.</summary>
    public ZRpcCodec Share()
    {
        Interlocked.Increment(ref users_);
        return this;
    }

    /// <summary>The last user's call frees the decompressor; from then on compressed frames are malformed.</summary>
    public void Dispose()
    {
        if (Interlocked.Decrement(ref users_) == 0)
            Interlocked.Exchange(ref _decompressor, null)?.Dispose();
    }

    /// <summary>Null for types that servers do not send.</summary>
    static Message? Rent(MsgType type) => type switch
    {
        MsgType.Notify => ZObjectPool<NotifyMsg>.Shared.Rent(),
        MsgType.Return => ZObjectPool<ReturnMsg>.Shared.Rent(),
        MsgType.Echo => ZObjectPool<EchoMsg>.Shared.Rent(),
        MsgType.FrameDown => ZObjectPool<FrameDownMsg>.Shared.Rent(),
        MsgType.AckFrameUp => ZObjectPool<AckFrameUpMsg>.Shared.Rent(),
        MsgType.RewindFrame => ZObjectPool<RewindFrameMsg>.Shared.Rent(),
        MsgType.Terminate => new TerminalMsg { msgType = type },
        _ => null,
    };

    static ArgumentException Failed(Message? message, string error)
    {
        if (message is FrameDownMsg frame)
            frame.ManualRecycle();
        else
            message?.Recycle();
        return new(error);
    }
}
