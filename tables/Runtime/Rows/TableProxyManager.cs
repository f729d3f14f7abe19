using System.Runtime.InteropServices;

namespace Halvor.Table;

/// <summary>Numbers the loaded files, so that a view names its file in four bytes and notices when it is gone.</summary>
public static unsafe class TableProxyManager
{
    /// <summary>Far more than there are tables. Slots that never move are read without looking up where they are.</summary>
    const int Capacity = 1 << 14;

    static readonly ZLoader?[] loaders = new ZLoader?[Capacity];
    static readonly Slot* slots = (Slot*)NativeMemory.AllocZeroed(Capacity, (nuint)sizeof(Slot));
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
            index = last + 1 < Capacity ? ++last : throw new InvalidOperationException("Too many table files are open.");
        loaders[index] = loader;
        loader.Index = index;
        UpdateBlock(loader);
        return index;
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

    /// <summary>The slot by its place in bytes, which spares rows a step at every read.</summary>
    internal static ref readonly Slot SlotAt(uint place) => ref *(Slot*)((byte*)slots + place);

    internal static uint PlaceOf(int index) => (uint)index * (uint)sizeof(Slot);

    internal static int IndexOf(uint place) => (int)(place / (uint)sizeof(Slot));

    internal static void UpdateBlock(ZLoader loader)
    {
        if (loader.Index != -1)
            slots[loader.Index] = new() { Start = loader.Start, Length = loader.Memory.Length, RowSize = loader.DataSize };
    }
}
