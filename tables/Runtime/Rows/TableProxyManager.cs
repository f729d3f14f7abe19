namespace Halvor.Table;

/// <summary>Holds the views of all table rows, so that a row needs only a number, and the loaded files that the views read.</summary>
public static class TableProxyManager
{
    public const int SegmentSize = 1024;

    static ReadProxy[]?[] proxies = new ReadProxy[128][];
    static readonly Stack<int> freeProxies = new(128);
    static int nextId;

    static LoaderSlot[] loaders = new LoaderSlot[512];
    static readonly Stack<int> freeLoaders = new(128);
    static int nextLoaderId;

    internal unsafe struct LoaderSlot
    {
        public byte* Start;
        public int Length;
        public ZLoader? Loader;
    }

    /// <summary>A number for a row's view; 0 is none.</summary>
    public static int AllocProxy()
    {
        if (freeProxies.TryPop(out var id))
            return id;
        var segment = nextId++ / SegmentSize;
        if (segment >= proxies.Length)
            Array.Resize(ref proxies, proxies.Length * 2);
        proxies[segment] ??= new ReadProxy[SegmentSize];
        return nextId;
    }

    public static ref ReadProxy GetProxy(int id)
    {
        var index = (uint)(id - 1);
        return ref proxies[index / SegmentSize]![index % SegmentSize];
    }

    public static ref ReadProxy GetReadProxy(TableRow row)
    {
        if (row.ProxyId == 0)
            row.ProxyId = AllocProxy();
        return ref GetProxy(row.ProxyId);
    }

    public static void FreeProxy(TableRow row)
    {
        if (row.ProxyId == 0)
            return;
        GetProxy(row.ProxyId) = default;
        freeProxies.Push(row.ProxyId);
        row.ProxyId = 0;
    }

    public static int AllocLoader(ZLoader loader)
    {
        if (loader.Index != -1)
            return loader.Index;
        // Slot 0 stays empty: it is where a view that was never set points.
        if (!freeLoaders.TryPop(out var index))
            index = ++nextLoaderId;
        if (index >= loaders.Length)
            Array.Resize(ref loaders, loaders.Length * 2);
        loaders[index].Loader = loader;
        loader.Index = index;
        UpdateBlock(loader);
        return index;
    }

    public static void FreeLoader(ZLoader loader)
    {
        if (loader.Index == -1)
            return;
        loaders[loader.Index] = default;
        freeLoaders.Push(loader.Index);
        loader.Index = -1;
    }

    public static ZLoader? GetLoader(int index) => (uint)index < (uint)loaders.Length ? loaders[index].Loader : null;

    internal static ref readonly LoaderSlot GetSlot(int index) => ref loaders[index];

    internal static unsafe void UpdateBlock(ZLoader loader)
    {
        if (loader.Index == -1)
            return;
        ref var slot = ref loaders[loader.Index];
        slot.Start = loader.Start;
        slot.Length = loader.Memory.Length;
    }
}
