/*
 * Checks the life of objects in a ZObjectPool: creation, order of return, limits, lookup of shared
 * pools, and references that expire. Item records the callbacks the pool makes on it, so tests can
 * tell a new object from a reused or dropped one. Most tests build a private pool; the shared one
 * is reached only through OtherItem. The last test lets eight threads rent and return at once and
 * checks ownership and Uid values.
 */
using DAraz.Pool;

namespace Core.Tests;

public class ObjectPoolTests
{
    class Item : IObjPooled, IObjPooledEx, IPooledRef
    {
        public readonly List<string> Calls = [];

        public ulong Uid { get; set; }
        public void OnNew(IPool pool) => Calls.Add("new");
        public void OnRent() => Calls.Add("rent");
        public void OnRecycle() => Calls.Add("recycle");
        public void OnDelete() => Calls.Add("delete");
        public void Recycle() { }
    }

    sealed class OtherItem : Item;

    static ZObjectPool<Item> NewPool() => new(() => new Item(), 0, 0);

    [Fact]
    public void Objects_come_out_in_the_order_they_came_back_while_the_ring_wraps_and_grows()
    {
        var pool = NewPool();
        // Mirrors what the pool should hold, oldest first.
        var expected = new Queue<Item>();
        var fresh = 0;
        void GiveBack(int count)
        {
            for (; count > 0; count--, fresh++)
            {
                var item = new Item();
                expected.Enqueue(item);
                pool.Recycle(item);
            }
        }
        void Take(int count)
        {
            for (; count > 0; count--)
                Assert.Same(expected.Dequeue(), pool.Rent());
        }

        GiveBack(6);
        Take(5);
        GiveBack(7);    // wraps, full
        GiveBack(30);   // grows twice
        // Six in, five out, seven in and thirty in leave 1 + 7 + 30 = 38 objects. Taking them all
        // empties the pool, so the next Rent has to call the factory, which shows as "new" before
        // "rent".
        Take(38);
        Assert.Equal(["new", "rent"], pool.Rent().Calls);
    }

    [Fact]
    public void A_full_pool_drops_what_comes_back()
    {
        // No factory is needed, as this test only gives objects back.
        var pool = new ZObjectPool<Item>(null, 256, 256);
        var items = Enumerable.Range(0, 1025).Select(_ => new Item()).ToList();
        items.ForEach(i => pool.Recycle(i));
        // The object at index 1023 is the last of 1024 that fit. The next one is told of its
        // recycling and then deleted.
        Assert.Equal(["recycle"], items[1023].Calls);
        Assert.Equal(["recycle", "delete"], items[1024].Calls);

        // With the limit changed, the same object is taken in: one more "recycle" and no "delete".
        pool.SetPoolSize(0, -1, false);
        pool.Recycle(items[1024]);
        Assert.Equal(["recycle", "delete", "recycle"], items[1024].Calls);
    }

    [Theory]
    [InlineData(64, 0, 64)]
    [InlineData(100, 10, 128)]  // lifted to a power of two, the ten that wait count
    [InlineData(0, 10, 10)]
    public void Pool_is_filled_up_to_its_minimum(int minimum, int waiting, int expected)
    {
        // Counts factory calls only; the waiting objects are made outside the factory. For a
        // minimum of 100 with ten waiting, 128 - 10 = 118 are made.
        var made = 0;
        var pool = new ZObjectPool<Item>(() => { made++; return new Item(); }, 0, 0);
        for (var i = 0; i < waiting; i++)
            pool.Recycle(new Item());
        pool.SetPoolSize(minimum, -1, true);
        Assert.Equal(expected - waiting, made);
        // The waiting objects are older and leave first, so the Rent after them meets one made
        // while filling.
        for (var i = 0; i < waiting; i++)
            pool.Rent();
        if (made > 0)
            Assert.Equal(["new", "rent"], pool.Rent().Calls);
    }

    [Fact]
    public void Return_clears_the_variable_and_ignores_nothing()
    {
        var pool = NewPool();
        var item = pool.Rent();
        var same = item;
        pool.Return(ref item);
        Assert.Null(item);
        // Returning null must queue nothing: the object comes out once, and the Rent after that
        // gives another.
        pool.Return(ref item);
        Assert.Same(same, pool.Rent());
        Assert.NotSame(same, pool.Rent());
    }

    [Fact]
    public void Shared_pools_are_found_by_their_index()
    {
        var pool = ZObjectPool<OtherItem>.Shared;
        Assert.Same(pool, ZObjectPool<OtherItem>.Shared);
        Assert.Same(pool, ZObjectPoolSharedTable.GetShared(pool.SharedIndex));
        Assert.Equal(-1, NewPool().SharedIndex);
        Assert.Throws<ArgumentOutOfRangeException>(() => ZObjectPoolSharedTable.GetShared(-1));

        var item = new OtherItem();
        // Recycling by index must reach the very pool behind Shared. Renting gets this item only
        // because no other test puts an OtherItem there.
        ZObjectPoolUtils.DynamicRecycle(pool.SharedIndex, item);
        Assert.Same(item, ((IPool)pool).DynamicRent());
    }

    [Fact]
    public void A_reference_yields_its_object_during_one_rental_only()
    {
        var pool = NewPool();
        var item = pool.Rent();
        Assert.Equal(1ul, item.Uid);
        var reference = item.PackAsRef();
        Assert.Same(item, reference.Obj);
        Assert.Equal(reference, item.PackAsRef());

        // Recycling ends the rental, so the reference yields null although the object lives on in
        // the pool. The next rental gives the same object Uid 2, and the old reference must stay
        // dead while a newly packed one differs from it.
        pool.Recycle(item);
        Assert.Null(reference.Obj);
        Assert.Same(item, pool.Rent());
        Assert.Equal(2ul, item.Uid);
        Assert.Null(reference.Obj);
        Assert.NotEqual(reference, item.PackAsRef());
        Assert.Null(default(ZPooledRef<Item>).Obj);
    }

    [Fact]
    public void Threads_never_share_a_rented_object_or_a_uid()
    {
        var pool = new ZObjectPool<Contended>(() => new Contended(), 0, 0);
        const int Threads = 8, Rounds = 20_000;
        var uids = new ulong[Threads][];
        Parallel.For(0, Threads, new() { MaxDegreeOfParallelism = Threads }, t =>
        {
            uids[t] = new ulong[Rounds];
            var held = new Contended?[3];
            for (var i = 0; i < Rounds; i++)
            {
                // A reference to the array element lets Return set the element itself to null.
                ref var slot = ref held[i % held.Length];
                if (slot != null)
                {
                    // The count must drop before the return. Afterwards another thread may already
                    // have rented the object and would count 2.
                    Interlocked.Decrement(ref slot.Renters);
                    pool.Return(ref slot);
                }
                slot = pool.Rent();
                Assert.Equal(1, Interlocked.Increment(ref slot.Renters));
                uids[t][i] = slot.Uid;
            }
        });
        // All 8 * 20,000 = 160,000 rentals need a Uid of their own, even when they reuse an
        // object.
        Assert.Equal(Threads * Rounds, uids.SelectMany(u => u).Distinct().Count());
    }

    sealed class Contended : IObjPooled, IPooledRef
    {
        /// <summary>
        /// A field, because Interlocked needs a reference to it.
        /// </summary>
        public int Renters;
        public ulong Uid { get; set; }
        public void OnRent() { }
        public void OnRecycle() { }
        public void Recycle() { }
    }
}
