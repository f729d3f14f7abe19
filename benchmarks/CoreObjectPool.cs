/*
 * Lets eight threads take and give back items of one shared pool, ours against DefaultObjectPool.
 * A single Crew serves both actions: each Run releases the waiting threads together and returns
 * once all have done their 200,000 rounds. The result is therefore divided over 1,600,000 rents.
 */
using DAraz.Pool;
using Microsoft.Extensions.ObjectPool;

namespace Benchmarks;

static class CoreObjectPool
{
    const int Threads = 8;
    const int RentsPerThread = 200_000;

    sealed class Item : IObjPooled
    {
        public int Uses;
        public void OnRent() { }
        public void OnRecycle() { }
        public void Recycle() { }
    }

    [Measure("core/object-pool-8-threads")]
    static Result EightThreads()
    {
        var ours = new ZObjectPool<Item>(() => new Item(), 0, 0);
        var peer = new DefaultObjectPool<Item>(new DefaultPooledObjectPolicy<Item>(), ZPoolConfig.MAX_OBJ_COUNT);
        using var crew = new Crew(Threads);
        return Result.Compare(
            () => crew.Run(() =>
            {
                for (var i = 0; i < RentsPerThread; i++)
                {
                    var item = ours.Rent();
                    // A plain increment is enough as long as the pool lends an item to one thread
                    // at a time.
                    item.Uses++;
                    ours.Recycle(item);
                }
            }),
            () => crew.Run(() =>
            {
                for (var i = 0; i < RentsPerThread; i++)
                {
                    var item = peer.Get();
                    item.Uses++;
                    peer.Return(item);
                }
            }),
            Threads * RentsPerThread);
    }
}
