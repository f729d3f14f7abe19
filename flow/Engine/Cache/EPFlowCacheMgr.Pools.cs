namespace Weftwright.Logic;

partial class EPFlowCacheMgr
{
    readonly Dictionary<Type, FlowPool> objectPool = [];
    readonly List<object> released = [];
    int holders;

    internal int PooledCount => objectPool.Values.Sum(pool => pool.Count);

    public T Alloc<T>() where T : class, new() => (T)PoolOf(typeof(T)).Take();

    /// <summary>One of the very class of the given object.</summary>
    public T Alloc<T>(T obj) where T : class => (T)PoolOf(obj).Take();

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
        PoolOf(obj).Keep(obj);
    }

    FlowPool PoolOf(object obj) => obj is IFlowElement element ? element.Pool ??= PoolOf(obj.GetType()) : PoolOf(obj.GetType());

    FlowPool PoolOf(Type type)
    {
        if (!objectPool.TryGetValue(type, out var pool))
            objectPool.Add(type, pool = new(type));
        return pool;
    }
}
