using System.Buffers.Binary;
using DAraz.Pool;

namespace Quilmet.ZRpc;

/// <summary>The client has processed all downlink frames up to this one.</summary>
public sealed class AckFrameDownMsg : Message
{
    public uint AckServerSequence;

    public override uint GetHeaderSize() => 6;

    public override void OnRent() => msgType = MsgType.AckFrameDown;

    public override void Recycle() => ZObjectPool<AckFrameDownMsg>.Shared.Recycle(this);

    public override void OnRecycle() => AckServerSequence = 0;

    public override void WriteHeaderExt(Span<byte> bytes) => BinaryPrimitives.WriteUInt32BigEndian(bytes, AckServerSequence);

    public override void ReadHeaderExt(ReadOnlySpan<byte> bytes) => AckServerSequence = BinaryPrimitives.ReadUInt32BigEndian(bytes);
}
