/*
 * Swaps a message's compressed payload for the decompressed one, when Decode finds the compression
 * bit in the type.
 */
using DAraz.Pool.Collections;

namespace Quilmet.ZRpc;

public sealed partial class ZRpcCodec
{
    PayloadDecompressor? _decompressor;

    public ZRpcCodec(int dictId = 0, ReadOnlySpan<byte> dictionary = default) => _decompressor = new(dictId, dictionary);

    public PayloadDecompressor? Decompressor => _decompressor;

    /// <summary>Puts the decompressed payload in place of the received one.</summary>
    bool DecompressMsg(Message message)
    {
        var writer = SegmentalWriter.Shared;
        try
        {
            if (_decompressor?.Decompress(message.GetDataSequence(), writer) != true)
                return false;
            // Reached only on success. After a failure the message still holds the payload it came
            // with, and Decode gives it back and throws.
            var data = writer.TakeData();
            if (message is FrameDownMsg frame)
            {
                frame.Payload.Dispose();
                frame.Payload = data;
            }
            else if (message is SimplePbMesasge simple)
            {
                SimplePbMesasge.RecycleArray(simple.pbData);
                simple.pbData = data.Sequence;
            }
            return true;
        }
        finally
        {
            // The writer is shared, and damaged data may have filled part of it, so it is reset on
            // failure too.
            writer.ResetAndKeepOneSegment();
        }
    }
}
