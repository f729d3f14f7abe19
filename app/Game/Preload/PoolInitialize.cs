using DAraz.Interface;
using DAraz.Pool;
using VeltEngine;

namespace Orvex.Core;

/// <summary>Fills the shared pools while the player waits anyway, so that the first scene makes no pooled object.</summary>
public sealed partial class PoolInitialize : ILifecycle, IInitAsync
{
    const int NoLimit = -1;

    public void Init() { }

    public VeltTask InitAsync()
    {
        fillListed();
        return VeltTask.Completed;
    }

    public void UnInit() { }

    static partial void fillListed();

    static void fill<T>(int count) where T : class, IObjPooled => ZObjectPool<T>.Shared.SetPoolSize(count, NoLimit, initializeNow: true);
}
