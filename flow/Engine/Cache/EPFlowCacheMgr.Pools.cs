namespace Weftwright.Logic;

partial class EPFlowCacheMgr
{
    readonly Dictionary<Type, Stack<object>> objectPool = [];
    readonly List<object> released = [];
    int holders;

    internal int PooledCount => objectPool.Values.Sum(pool => pool.Count);

    public T Alloc<T>() where T : class, new() => objectPool.TryGetValue(typeof(T), out var pool) && pool.TryPop(out var known) ? (T)known : new T();

    /// <summary>One of the very class of the given object.</summary>
    public T Alloc<T>(T obj) where T : class =>
        (T)(objectPool.TryGetValue(obj.GetType(), out var pool) && pool.TryPop(out var known) ? known : Activator.CreateInstance(obj.GetType())!);

    public void Free(object? obj)
    {
        if (obj == null)
            return;
        if (holders > 0)
            released.Add(obj);
        else
            Keep(obj);
    }

    /// <summary>While a flow is at work nothing that it gives back gets another use: its callers may not have returned yet.</summary>
    internal void Hold() => holders++;

    internal void LetGo()
    {
        if (--holders > 0 || released.Count == 0)
            return;
        foreach (var obj in released)
            Keep(obj);
        released.Clear();
    }

    void Keep(object obj)
    {
        (obj as IFlowElement)?.Forget();
        if (!objectPool.TryGetValue(obj.GetType(), out var pool))
            objectPool.Add(obj.GetType(), pool = new());
        pool.Push(obj);
    }
}
