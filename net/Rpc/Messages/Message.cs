using System.Buffers;
using System.Buffers.Binary;
using DAraz.Pool;
using Quilmet.ZNet;

namespace Quilmet.ZRpc;

/// <summary>One frame of the protocol: a type, a header of that type, and a payload. Numbers are in network byte order.</summary>
public abstract class Message : IMessage, IObjPooled
{
    /// <summary>The connection that delivered the message.</summary>
    public long ConnUuid;

    public MsgType msgType;

    /// <summary>Size of the type and its header.</summary>
    public virtual uint GetHeaderSize() => sizeof(ushort);

    public abstract void OnRent();

    public abstract void Recycle();

    public virtual void OnRecycle() { }

    public void WriterHeader(Span<byte> bytes)
    {
        BinaryPrimitives.WriteUInt16BigEndian(bytes, (ushort)msgType);
        WriteHeaderExt(bytes[sizeof(ushort)..]);
    }

    public abstract void WriteHeaderExt(Span<byte> bytes);

    public abstract void ReadHeaderExt(ReadOnlySpan<byte> bytes);

    /// <summary>Makes the payload ready for <see cref="GetDataSequence"/>.</summary>
    public virtual void SerializePayload() { }

    public virtual ReadOnlySequence<byte> GetDataSequence() => ReadOnlySequence<byte>.Empty;

    /// <summary>Takes the next bytes of the reader, which are there, as the payload.</summary>
    public virtual void ReadPayload(ref SequenceReader<byte> reader, int size) => reader.Advance(size);
}
