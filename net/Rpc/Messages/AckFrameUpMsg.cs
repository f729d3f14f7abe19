using System.Buffers.Binary;
using DAraz.Pool;

namespace Quilmet.ZRpc;

/// <summary>The server has all uplink frames up to this one.</summary>
public sealed class AckFrameUpMsg : Message
{
    public uint AckClientSequence;

    public override uint GetHeaderSize() => 6;

    public override void OnRent() => msgType = MsgType.AckFrameUp;

    public override void Recycle() => ZObjectPool<AckFrameUpMsg>.Shared.Recycle(this);

    public override void OnRecycle() => AckClientSequence = 0;

    public override void WriteHeaderExt(Span<byte> bytes) => BinaryPrimitives.WriteUInt32BigEndian(bytes, AckClientSequence);

    public override void ReadHeaderExt(ReadOnlySpan<byte> bytes) => AckClientSequence = BinaryPrimitives.ReadUInt32BigEndian(bytes);
}
