using System.Buffers;
using System.Buffers.Binary;
using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Quilmet.ZNet;

namespace Quilmet.ZRpc;

/// <summary>
/// The calls and notifications of one frame of the game. It stays in the endpoint's window until the server has it, so the
/// general recycling after sending does nothing.
/// </summary>
public sealed class FrameUpMsg : Message, ISequencedMessage
{
    public uint ClientSequence;
    public SegmentalWriterGeneric<byte>.RecyclableData Payload;
    public ZList<SimplePbMesasge>? OutgoingList;

    /// <summary>Takes the results of calls that cannot be written.</summary>
    public IRpcQueue? Failures;

    public override uint GetHeaderSize() => 6;

    public uint GetSequence() => ClientSequence;

    public override void OnRent() => msgType = MsgType.FrameUp;

    public override void Recycle() { }

    public void ManualRecycle() => ZObjectPool<FrameUpMsg>.Shared.Recycle(this);

    public override void OnRecycle()
    {
        ClientSequence = 0;
        Payload.Dispose();
        Payload = default;
        Failures = null;
        if (Interlocked.Exchange(ref OutgoingList, null) is not { } list)
            return;
        foreach (var message in list)
            message.Recycle();
        list.Recycle();
    }

    public override void WriteHeaderExt(Span<byte> bytes) => BinaryPrimitives.WriteUInt32BigEndian(bytes, ClientSequence);

    public override void ReadHeaderExt(ReadOnlySpan<byte> bytes) => ClientSequence = BinaryPrimitives.ReadUInt32BigEndian(bytes);

    public override ReadOnlySequence<byte> GetDataSequence() => Payload.Sequence;

    /// <summary>Packs the list once; when the frame is sent again, so are its bytes.</summary>
    public override void SerializePayload()
    {
        if (!Payload.IsNull)
            return;
        if (Interlocked.Exchange(ref OutgoingList, null) is not { } list)
        {
            ZDebug.LogError("outgoing list should not be null");
            return;
        }
        var writer = SegmentalWriter.Shared;
        try
        {
            foreach (var message in list)
            {
                Pack(writer, message);
                message.Recycle();
            }
            list.Recycle();
            Payload = writer.TakeData();
        }
        finally
        {
            writer.ResetAndKeepOneSegment();
        }
    }

    /// <summary>Nothing of a message that cannot be written gets into the frame.</summary>
    void Pack(SegmentalWriter writer, SimplePbMesasge message)
    {
        try
        {
            var header = sizeof(uint) + (int)message.GetHeaderSize();
            var size = header + message.GetPayloadSize();
            var bytes = writer.GetSpan(size)[..size];
            BinaryPrimitives.WriteUInt32BigEndian(bytes, (uint)size);
            message.WriterHeader(bytes[sizeof(uint)..header]);
            message.WritePayload(bytes[header..]);
            writer.Advance(size);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
            if (message is CallMsg call)
                Failures?.AddProxyReturn(ProxyReturn.Rent(call.stubId, call.callId, ZRpcError.MarshalError));
        }
    }
}
