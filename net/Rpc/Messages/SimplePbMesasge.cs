using System.Buffers;
using System.Runtime.InteropServices;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Zproto;

namespace Quilmet.ZRpc;

/// <summary>A frame around one protobuf message, which is an object on the way out and bytes on the way in.</summary>
public abstract class SimplePbMesasge : Message
{
    public IBufferMessage? pbMsg;
    public ReadOnlySequence<byte> pbData;

    public override void SerializePayload()
    {
        if (pbMsg == null)
            return;
        var size = pbMsg.CalculateSize();
        var bytes = ZArrayPool<byte>.Shared.Rent(size);
        pbMsg.WriteTo(bytes);
        pbData = new(bytes, 0, size);
        pbMsg.Recycle();
        pbMsg = null;
    }

    /// <summary>For frames inside of another, which take the message without a copy between.</summary>
    public int GetPayloadSize() => pbMsg?.CalculateSize() ?? (int)pbData.Length;

    public void WritePayload(Span<byte> output)
    {
        if (pbMsg != null)
            pbMsg.WriteTo(output);
        else
            pbData.CopyTo(output);
    }

    public override ReadOnlySequence<byte> GetDataSequence() => pbData;

    public override void ReadPayload(ref SequenceReader<byte> reader, int size)
    {
        if (FrameDownMsg.IsProcessing)
            pbData = reader.Sequence.Slice(reader.Position, size);
        else if (size > 0)
        {
            var bytes = ZArrayPool<byte>.Shared.Rent(size);
            reader.TryCopyTo(bytes.AsSpan(0, size));
            pbData = new(bytes, 0, size);
        }
        reader.Advance(size);
    }

    public override void OnRecycle()
    {
        msgType = MsgType.None;
        pbMsg?.Recycle();
        pbMsg = null;
        RecycleArray(pbData);
        pbData = default;
    }

    /// <summary>Gives the array of a payload back. Segments belong to a frame, or to nobody after they were decompressed.</summary>
    internal static void RecycleArray(in ReadOnlySequence<byte> payload)
    {
        if (!payload.IsEmpty && !SegmentalWriter.IsManaged(payload) && MemoryMarshal.TryGetArray(payload.First, out var segment))
            ZArrayPool<byte>.Shared.Recycle(segment.Array);
    }
}
