using System.Buffers.Binary;
using DAraz.Pool;

namespace Quilmet.ZRpc;

/// <summary>Asks for all frames after this one again, in either direction.</summary>
public sealed class RewindFrameMsg : Message
{
    public uint FromSequence;

    public override uint GetHeaderSize() => 6;

    public override void OnRent() => msgType = MsgType.RewindFrame;

    public override void Recycle() => ZObjectPool<RewindFrameMsg>.Shared.Recycle(this);

    public override void WriteHeaderExt(Span<byte> bytes) => BinaryPrimitives.WriteUInt32BigEndian(bytes, FromSequence);

    public override void ReadHeaderExt(ReadOnlySpan<byte> bytes) => FromSequence = BinaryPrimitives.ReadUInt32BigEndian(bytes);
}
