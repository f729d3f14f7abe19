using System.Buffers;
using System.Runtime.CompilerServices;

namespace Halvor.Table;

/// <summary>
/// One loaded table or record file: its memory block, the rows by key, the pools, and the values decoded from it so far,
/// kept under the absolute offset of the field that refers to them.
/// </summary>
public sealed class ZLoader : IDisposable
{
    public delegate void IteratorData(long key, ZLoader loader);

    readonly Pool[] pools = new Pool[PoolKinds.Count + 1];
    IMemoryOwner<byte>? memoryOwner;
    MemoryHandle pin;
    FileLayout layout;
    int announced;
    Dictionary<long, int>? offsets;
    Dictionary<int, object>? objects;

    /// <summary>The slot in <see cref="TableProxyManager"/>; -1 while there is none.</summary>
    public int Index { get; internal set; } = -1;

    public ReadOnlyMemory<byte> Memory { get; private set; }
    public bool IsValid => memoryOwner != null;
    public int Count => layout.Count;
    public int DataSize => layout.RecordSize;

    /// <summary>The rows of a table, or the record.</summary>
    public ReadOnlySpan<byte> Buffer => Slice(layout.Records);

    /// <summary>Takes over the block of a keyed table.</summary>
    public void Load(IMemoryOwner<byte> owner) => Load(owner, FileLayout.ReadTable);

    /// <summary>Takes over the block of a record; the one before is released.</summary>
    public void LoadGlobal(IMemoryOwner<byte> owner) => Load(owner, FileLayout.ReadRecord);

    void Load(IMemoryOwner<byte> owner, Func<ReadOnlySpan<byte>, FileLayout> read)
    {
        FileLayout next;
        try
        {
            next = read(owner.Memory.Span);
        }
        catch
        {
            owner.Dispose();
            throw;
        }

        Dispose();
        (memoryOwner, Memory, pin, layout) = (owner, owner.Memory, owner.Memory.Pin(), next);
        for (var i = 1; i < pools.Length; i++)
            pools[i] = new(Memory.Slice(layout.Pools[i].Start, layout.Pools[i].Length), ((PoolKind)i).ElementSize());
        TableProxyManager.UpdateBlock(this);
    }

    /// <summary>Calls <paramref name="iterator"/> for each key in the order of the file.</summary>
    public void ForEachKey(IteratorData iterator)
    {
        for (announced = 0; announced < Count; announced++)
            iterator(KeyAt(announced), this);
    }

    public ReadOnlySpan<byte> GetRowData(long key)
    {
        var index = IndexOf(key);
        return index < 0 ? default : Buffer.Slice(index * DataSize, DataSize);
    }

    /// <summary>Where the row of a key begins in the file.</summary>
    internal int GetRowOffset(long key) =>
        IndexOf(key) is var index and >= 0 && DataSize > 0 ? layout.Records.Start + index * DataSize : throw new ArgumentException("Data is empty.");

    public bool ContainsKey(long key) => IndexOf(key) >= 0;

    int IndexOf(long key)
    {
        // Rows are bound while their key is announced, which leaves the map to the few who look up others.
        if (announced < Count && KeyAt(announced) == key)
            return announced;
        if (offsets == null)
        {
            offsets = new(Count);
            for (var i = 0; i < Count; i++)
                offsets.Add(KeyAt(i), i);
        }
        return offsets.TryGetValue(key, out var index) ? index : -1;
    }

    unsafe long KeyAt(int index) => Unsafe.ReadUnaligned<long>(Start + layout.Keys.Start + index * sizeof(long));

    ReadOnlySpan<byte> Slice(FileLayout.Section section) => Memory.Span.Slice(section.Start, section.Length);

    public int GetEntry(PoolKind pool, int reference, out ReadOnlySpan<byte> elements) => pools[(int)pool].GetMemory(reference, out elements);

    public T? GetObject<T>(int absOffset) where T : class =>
        objects != null && objects.TryGetValue(absOffset, out var value) ? value as T : null;

    /// <summary>Keeps a decoded value; null drops it, so that the next read decodes it anew.</summary>
    public void SetObject(int absOffset, object? value)
    {
        if (value != null)
            (objects ??= [])[absOffset] = value;
        else
            objects?.Remove(absOffset);
    }

    internal unsafe byte* Start => (byte*)pin.Pointer;

    public void Dispose()
    {
        if (memoryOwner == null)
            return;
        pin.Dispose();
        memoryOwner.Dispose();
        (memoryOwner, Memory, pin, layout, offsets, objects) = (null, default, default, default, null, null);
        Array.Clear(pools);
        TableProxyManager.UpdateBlock(this);
    }
}
