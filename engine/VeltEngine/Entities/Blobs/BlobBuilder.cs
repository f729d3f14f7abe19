/*
 * Builds a blob from separate zeroed native blocks and joins them into one image at the end. Root
 * comes first, so its block lies at offset 0; each Allocate adds a block and notes which offset
 * field is to name it. Build then places the blocks, writes the offsets and copies everything into
 * a new BlobRef. That has its own memory for the caller to dispose, while Dispose here frees the
 * blocks.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace VeltEngine.Entities;

/// <summary>Makes a blob piece by piece. What it hands out stays where it is until the end.</summary>
public sealed unsafe class BlobBuilder : IDisposable
{
    const int Alignment = 16;

    readonly record struct Block(nint Start, int Length);

    readonly List<Block> blocks = [];
    /// <summary>
    /// Link is the address of an offset field, Block the index of the block that it is to name.
    /// </summary>
    readonly List<(nint Link, int Block)> links = [];

    /// <summary>The value that the blob begins with; made first.</summary>
    public ref T Root<T>() where T : unmanaged
    {
        if (blocks.Count > 0)
            throw new InvalidOperationException("The root is made first.");
        return ref *(T*)Add(sizeof(T));
    }

    /// <param name="array">lies in this blob</param>
    public Span<T> Allocate<T>(ref BlobArray<T> array, int length) where T : unmanaged
    {
        array.Count = length;
        // An empty array needs no block: its Count of 0 keeps the indexer from using Offset.
        if (length == 0)
            return default;
        // Noted before Add, while blocks.Count is still the index that the new block will get.
        links.Add(((nint)Unsafe.AsPointer(ref array.Offset), blocks.Count));
        return new((void*)Add(length * sizeof(T)), length);
    }

    /// <param name="pointer">lies in this blob</param>
    public ref T Allocate<T>(ref BlobPtr<T> pointer) where T : unmanaged
    {
        links.Add(((nint)Unsafe.AsPointer(ref pointer.Offset), blocks.Count));
        return ref *(T*)Add(sizeof(T));
    }

    public BlobRef<T> Build<T>() where T : unmanaged
    {
        var starts = new int[blocks.Count];
        var order = new int[blocks.Count];
        var memory = new nint[blocks.Count];
        var length = 0;
        for (var i = 0; i < starts.Length; i++)
        {
            starts[i] = length;
            // Addition binds tighter than &, so this rounds up to a multiple of 16: a block of 20
            // bytes gives 35 & -16 = 32.
            length += blocks[i].Length + Alignment - 1 & -Alignment;
            (order[i], memory[i]) = (i, blocks[i].Start);
        }
        // Sorts the addresses and moves the block indices along, so that PlaceOf can search by
        // address.
        Array.Sort(memory, order);
        // An offset counts from its own field: a field at 4 that names a block at 32 stores 28.
        foreach (var (link, block) in links)
            *(int*)link = starts[block] - PlaceOf(link);
        var blob = new BlobRef<T>(length);
        // The gaps between blocks are not copied over below, so they are cleared here.
        blob.Bytes.Clear();
        for (var i = 0; i < starts.Length; i++)
            new Span<byte>((void*)blocks[i].Start, blocks[i].Length).CopyTo(blob.Bytes[starts[i]..]);
        return blob;

        int PlaceOf(nint link)
        {
            var found = Array.BinarySearch(memory, link);
            // A miss returns the complement of the next higher index, so ~found - 1 is the block
            // that starts below the link, or -1 if there is none.
            found = found < 0 ? ~found - 1 : found;
            if (found < 0 || link >= memory[found] + blocks[order[found]].Length)
                throw new InvalidOperationException("What names other parts of a blob lies in it itself.");
            return starts[order[found]] + (int)(link - memory[found]);
        }
    }

    public void Dispose()
    {
        foreach (var block in blocks)
            NativeMemory.Free((void*)block.Start);
        blocks.Clear();
        links.Clear();
    }

    nint Add(int length)
    {
        var start = (nint)NativeMemory.AllocZeroed((nuint)length);
        blocks.Add(new(start, length));
        return start;
    }
}
