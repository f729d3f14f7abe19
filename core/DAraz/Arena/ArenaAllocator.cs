using System.Runtime.InteropServices;

namespace DAraz.Pool;

/// <summary>
/// Native memory for many small allocations with one common end: nothing is freed by itself, everything at <see cref="Cleanup"/>.
/// The default value is an empty arena. An arena must not be copied once it holds memory.
/// </summary>
public unsafe struct ArenaAllocator : IDisposable
{
    public const int BlockSize = 4096;

    /// <summary>Larger requests get a block of their own, so that they waste no segment.</summary>
    public const int LargeObjectSize = 1024;

    const int MinAlignment = 16;
    const int NormalSegmentsSize = 4096;
    const int LargeObjectSegmentsSize = 512;

    Segments* _normalSegments;
    Segments* _largeObjectSegments;

    // The free rest of the newest normal segment.
    byte* _free;
    byte* _end;

    struct Segment
    {
        public void* Pointer;
        public long Size;
    }

    /// <summary>A native block that begins with this header and is filled up by the records of segments.</summary>
    struct Segments
    {
        public Segments* Next;
        public int Count;
        public readonly int Bytes;

        public Segments(Segments* next, int bytes)
        {
            Next = next;
            Bytes = bytes;
        }

        public readonly bool IsFull => (Count + 2) * sizeof(Segment) > Bytes;
    }

    /// <summary>Memory that is valid until the arena is cleaned up. The alignment is a power of two.</summary>
    public void* Alloc(long size, int alignment)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(size);
        if (size > LargeObjectSize)
            return AddSegment(ref _largeObjectSegments, LargeObjectSegmentsSize, size, alignment);

        var memory = Align(_free, alignment);
        if (_free == null || memory + size > _end)
        {
            memory = (byte*)AddSegment(ref _normalSegments, NormalSegmentsSize, BlockSize, alignment);
            _end = memory + BlockSize;
        }
        _free = memory + size;
        return memory;
    }

    /// <summary>The native bytes that the arena holds, its own tables included.</summary>
    public readonly long GetAllocatedSize() => SizeOf(_normalSegments) + SizeOf(_largeObjectSegments);

    /// <summary>Frees all memory. The arena can be used again.</summary>
    public void Cleanup()
    {
        Free(_normalSegments);
        Free(_largeObjectSegments);
        this = default;
    }

    public void Dispose() => Cleanup();

    static byte* Align(byte* address, int alignment) => (byte*)((nint)(address + alignment - 1) & -alignment);

    static Segment* RecordsOf(Segments* table) => (Segment*)table + 1;

    static void* AddSegment(ref Segments* table, int tableSize, long size, int alignment)
    {
        if (table == null || table->IsFull)
        {
            var added = (Segments*)NativeMemory.AlignedAlloc((nuint)tableSize, MinAlignment);
            *added = new(table, tableSize);
            table = added;
        }
        var memory = NativeMemory.AlignedAlloc((nuint)size, (nuint)Math.Max(alignment, MinAlignment));
        RecordsOf(table)[table->Count++] = new() { Pointer = memory, Size = size };
        return memory;
    }

    static long SizeOf(Segments* table)
    {
        var size = 0L;
        for (; table != null; table = table->Next)
        {
            size += table->Bytes;
            for (var i = 0; i < table->Count; i++)
                size += RecordsOf(table)[i].Size;
        }
        return size;
    }

    static void Free(Segments* table)
    {
        while (table != null)
        {
            for (var i = 0; i < table->Count; i++)
                NativeMemory.AlignedFree(RecordsOf(table)[i].Pointer);
            var next = table->Next;
            NativeMemory.AlignedFree(table);
            table = next;
        }
    }
}
