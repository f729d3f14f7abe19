using System.Buffers.Binary;
using DAraz.Pool;

namespace Quilmet.ZRpc;

/// <summary>A call to the server, which answers with the same call id.</summary>
public sealed class CallMsg : SimplePbMesasge
{
    public ulong serviceUuid;
    public uint stubId, callId, methodId;

    public override uint GetHeaderSize() => 22;

    public override void OnRent() => msgType = MsgType.Call;

    public override void Recycle() => ZObjectPool<CallMsg>.Shared.Recycle(this);

    public override void OnRecycle()
    {
        base.OnRecycle();
        (serviceUuid, stubId, callId, methodId) = (0, 0, 0, 0);
    }

    public override void WriteHeaderExt(Span<byte> bytes)
    {
        BinaryPrimitives.WriteUInt64BigEndian(bytes, serviceUuid);
        BinaryPrimitives.WriteUInt32BigEndian(bytes[8..], stubId);
        BinaryPrimitives.WriteUInt32BigEndian(bytes[12..], callId);
        BinaryPrimitives.WriteUInt32BigEndian(bytes[16..], methodId);
    }

    public override void ReadHeaderExt(ReadOnlySpan<byte> bytes)
    {
        serviceUuid = BinaryPrimitives.ReadUInt64BigEndian(bytes);
        stubId = BinaryPrimitives.ReadUInt32BigEndian(bytes[8..]);
        callId = BinaryPrimitives.ReadUInt32BigEndian(bytes[12..]);
        methodId = BinaryPrimitives.ReadUInt32BigEndian(bytes[16..]);
    }
}
