using System.Buffers.Binary;
using DAraz;

namespace Halvor.Table;

/// <summary>One pool of a loaded file: entries of a 16-bit count and as many elements, found by their byte offset.</summary>
public readonly struct Pool(ReadOnlyMemory<byte> memory, int elementSize)
{
    const int CountSize = sizeof(short);

    /// <summary>The element count of the entry and its bytes; 0 for an offset that refers to nothing.</summary>
    public int GetMemory(int offset, out ReadOnlySpan<byte> elements)
    {
        elements = default;
        var pool = memory.Span;
        if ((uint)offset >= (uint)pool.Length)
            return 0;

        var count = pool.Length - offset < CountSize ? -1 : BinaryPrimitives.ReadInt16LittleEndian(pool[offset..]);
        var end = offset + (long)CountSize + (long)count * elementSize;
        if (count < 0 || end > pool.Length)
        {
            ZDebug.LogError($"GetSpan from {offset} buffer {pool.Length} length {count} data size {elementSize} expected {end}");
            return 0;
        }
        elements = pool.Slice(offset + CountSize, count * elementSize);
        return count;
    }
}
