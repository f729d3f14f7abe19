namespace DAraz.Pool;

/// <summary>The arena of the present scene. Its memory goes when its last user leaves.</summary>
public static unsafe class ArenaMemoryManager
{
    const int LargestAlignment = 16;

    static ArenaAllocator _sceneArena;
    static int _sceneArenaUserCount;

    public static ref ArenaAllocator GetAllocator(ArenaType type)
    {
        if (type != ArenaType.Scene)
            throw new ArgumentException("invalid arena type");
        return ref _sceneArena;
    }

    /// <summary>Memory of the arena, null for one that does not exist.</summary>
    public static void* Alloc(long size, int alignment, ArenaType type) =>
        type == ArenaType.Scene ? _sceneArena.Alloc(size, alignment) : null;

    /// <summary>Elements in the arena, all zero; none for one that does not exist.</summary>
    public static Span<T> CreateNativeArray<T>(int length, ArenaType type) where T : unmanaged
    {
        if (type != ArenaType.Scene)
            return default;
        var items = new Span<T>(_sceneArena.Alloc((long)length * sizeof(T), LargestAlignment), length);
        items.Clear();
        return items;
    }

    public static void AddUser(object user, ArenaType type)
    {
        if (type == ArenaType.Scene)
            _sceneArenaUserCount++;
    }

    public static void RemoveUser(object user, ArenaType type)
    {
        if (type == ArenaType.Scene && --_sceneArenaUserCount == 0)
            _sceneArena.Cleanup();
    }
}
