using System.Runtime.InteropServices;

namespace Halvor.Table;

/// <summary>Numbers the loaded files, so that a view names its file in four bytes and notices when it is gone.</summary>
public static unsafe class TableProxyManager
{
    const int FirstCapacity = 512;

    static ZLoader?[] loaders = new ZLoader?[FirstCapacity];
    static Slot* slots = (Slot*)NativeMemory.AllocZeroed(FirstCapacity, (nuint)sizeof(Slot));
    static readonly Stack<int> free = new(128);
    static int last;

    /// <summary>A file's block, where reads find it at once. All is zero while there is none.</summary>
    internal struct Slot
    {
        public byte* Start;
        public int Length;
        public int RowSize;
    }

    public static int AllocLoader(ZLoader loader)
    {
        if (loader.Index != -1)
            return loader.Index;
        // Slot 0 stays empty: it is where a view that was never set points.
        if (!free.TryPop(out var index))
            index = ++last;
        if (index >= loaders.Length)
            Grow();
        loaders[index] = loader;
        loader.Index = index;
        UpdateBlock(loader);
        return index;
    }

    static void Grow()
    {
        var next = (Slot*)NativeMemory.AllocZeroed((nuint)loaders.Length * 2, (nuint)sizeof(Slot));
        new Span<Slot>(slots, loaders.Length).CopyTo(new(next, loaders.Length));
        NativeMemory.Free(slots);
        slots = next;
        Array.Resize(ref loaders, loaders.Length * 2);
    }

    public static void FreeLoader(ZLoader loader)
    {
        if (loader.Index == -1)
            return;
        slots[loader.Index] = default;
        loaders[loader.Index] = null;
        free.Push(loader.Index);
        loader.Index = -1;
    }

    public static ZLoader? GetLoader(int index) => (uint)index < (uint)loaders.Length ? loaders[index] : null;

    /// <summary>The slot of a number that was given out, or 0; slots are never taken away.</summary>
    internal static ref readonly Slot GetSlot(int index) => ref slots[(uint)index];

    internal static void UpdateBlock(ZLoader loader)
    {
        if (loader.Index != -1)
            slots[loader.Index] = new() { Start = loader.Start, Length = loader.Memory.Length, RowSize = loader.DataSize };
    }
}
