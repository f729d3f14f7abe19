using System.Buffers.Binary;
using DAraz.Pool;

namespace Quilmet.ZRpc;

/// <summary>A message without an answer, in either direction.</summary>
public sealed class NotifyMsg : SimplePbMesasge
{
    public ulong serviceUuid;
    public uint stubId, methodId;

    public override uint GetHeaderSize() => 18;

    public override void OnRent() => msgType = MsgType.Notify;

    public override void Recycle() => ZObjectPool<NotifyMsg>.Shared.Recycle(this);

    public override void OnRecycle()
    {
        base.OnRecycle();
        (serviceUuid, stubId, methodId) = (0, 0, 0);
    }

    public override void WriteHeaderExt(Span<byte> bytes)
    {
        BinaryPrimitives.WriteUInt64BigEndian(bytes, serviceUuid);
        BinaryPrimitives.WriteUInt32BigEndian(bytes[8..], stubId);
        BinaryPrimitives.WriteUInt32BigEndian(bytes[12..], methodId);
    }

    public override void ReadHeaderExt(ReadOnlySpan<byte> bytes)
    {
        serviceUuid = BinaryPrimitives.ReadUInt64BigEndian(bytes);
        stubId = BinaryPrimitives.ReadUInt32BigEndian(bytes[8..]);
        methodId = BinaryPrimitives.ReadUInt32BigEndian(bytes[12..]);
    }
}
