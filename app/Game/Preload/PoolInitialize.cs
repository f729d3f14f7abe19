using System.Reflection;
using DAraz.Interface;
using DAraz.Pool;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.Core;

/// <summary>Fills the shared pools while the player waits anyway, so that the first scene makes no pooled object.</summary>
public sealed partial class PoolInitialize(TypeCatalog types) : ILifecycle, IInitAsync
{
    const int NoLimit = -1;

    static readonly MethodInfo fill = typeof(PoolInitialize).GetMethod(nameof(Fill), BindingFlags.Static | BindingFlags.NonPublic)!;

    public void Init() { }

    public VeltTask InitAsync()
    {
        foreach (var (count, classes) in Pools)
            foreach (var name in classes.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
                if (types.FindAnywhere(name).FirstOrDefault(typeof(IObjPooled).IsAssignableFrom) is { } type)
                    fill.MakeGenericMethod(type).Invoke(null, BindingFlags.DoNotWrapExceptions, null, [count], null);
        return VeltTask.Completed;
    }

    public void UnInit() { }

    static void Fill<T>(int count) where T : class, IObjPooled => ZObjectPool<T>.Shared.SetPoolSize(count, NoLimit, initializeNow: true);
}
