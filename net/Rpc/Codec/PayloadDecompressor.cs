using System.Buffers;
using DAraz.Pool.Collections;
using ZstdSharp;
using ZstdSharp.Unsafe;

namespace Quilmet.ZRpc;

/// <summary>Decompresses payloads, with the dictionary that the server compressed them with.</summary>
public sealed class PayloadDecompressor : IDisposable
{
    /// <summary>A few KB can stand for any size.</summary>
    const int MostBytesLog = 26;

    const int SmallestBlock = 512, LargestBlock = 1 << 18;

    readonly Decompressor stream_ = new();

    public PayloadDecompressor(int dictId, ReadOnlySpan<byte> dictionary)
    {
        DictId = dictId;
        stream_.SetParameter(ZSTD_dParameter.ZSTD_d_windowLogMax, MostBytesLog);
        if (!dictionary.IsEmpty)
            stream_.LoadDictionary(dictionary);
    }

    /// <summary>0 without a dictionary.</summary>
    public int DictId { get; }

    /// <summary>False for data that is damaged, cut off or too long.</summary>
    public bool Decompress(in ReadOnlySequence<byte> input, SegmentalWriter output)
    {
        stream_.ResetStream();
        var status = OperationStatus.NeedMoreData;
        var block = (int)Math.Clamp(input.Length * 4, SmallestBlock, LargestBlock);
        foreach (var segment in input)
        {
            for (var rest = segment.Span; !rest.IsEmpty || status == OperationStatus.DestinationTooSmall;)
            {
                status = stream_.UnwrapStream(rest, output.GetSpan(block), out var consumed, out var written);
                output.Advance(written);
                if (status == OperationStatus.InvalidData || consumed + written == 0 || output.Length > 1 << MostBytesLog)
                    return false;
                rest = rest[consumed..];
            }
        }
        return status == OperationStatus.Done;
    }

    public void Dispose() => stream_.Dispose();
}
