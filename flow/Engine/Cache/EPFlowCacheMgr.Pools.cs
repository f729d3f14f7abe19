using System.Runtime.CompilerServices;

namespace Weftwright.Logic;

partial class EPFlowCacheMgr
{
    readonly Dictionary<Type, FlowPool> objectPool = [];
    readonly List<FlowPool> holding = [];
    int holders;

    internal int PooledCount => objectPool.Values.Sum(pool => pool.Count);

    public T Alloc<T>() where T : FlowElement => (T)PoolOf(typeof(T)).Take();

    /// <summary>One of the very class of the given object.</summary>
    public T Alloc<T>(T obj) where T : FlowElement => Unsafe.As<T>(PoolOf(obj).Take());

    public void Free(FlowElement? obj)
    {
        if (obj == null || obj.IsIdle)
            return;
        obj.IsIdle = true;
        var pool = PoolOf(obj);
        if (holders == 0)
            pool.Keep(obj);
        else if (pool.Hold(obj))
            holding.Add(pool);
    }

    /// <summary>While a flow is at work nothing that it gives back gets another use: its callers may not have returned yet.</summary>
    internal void Hold() => holders++;

    internal void LetGo()
    {
        if (--holders > 0)
            return;
        foreach (var pool in holding)
            pool.Release();
        holding.Clear();
    }

    FlowPool PoolOf(FlowElement obj) => obj.Pool ??= PoolOf(obj.GetType());

    FlowPool PoolOf(Type type)
    {
        if (!objectPool.TryGetValue(type, out var pool))
            objectPool.Add(type, pool = new(type));
        return pool;
    }
}
