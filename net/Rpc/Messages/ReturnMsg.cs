using System.Buffers.Binary;
using DAraz.Pool;

namespace Quilmet.ZRpc;

/// <summary>The server's answer to a call.</summary>
public sealed class ReturnMsg : SimplePbMesasge
{
    public uint stubId, callId, errorId;

    public override uint GetHeaderSize() => 14;

    public override void OnRent() => msgType = MsgType.Return;

    public override void Recycle() => ZObjectPool<ReturnMsg>.Shared.Recycle(this);

    public override void OnRecycle()
    {
        base.OnRecycle();
        (stubId, callId, errorId) = (0, 0, 0);
    }

    public override void WriteHeaderExt(Span<byte> bytes)
    {
        BinaryPrimitives.WriteUInt32BigEndian(bytes, stubId);
        BinaryPrimitives.WriteUInt32BigEndian(bytes[4..], callId);
        BinaryPrimitives.WriteUInt32BigEndian(bytes[8..], errorId);
    }

    public override void ReadHeaderExt(ReadOnlySpan<byte> bytes)
    {
        stubId = BinaryPrimitives.ReadUInt32BigEndian(bytes);
        callId = BinaryPrimitives.ReadUInt32BigEndian(bytes[4..]);
        errorId = BinaryPrimitives.ReadUInt32BigEndian(bytes[8..]);
    }
}
