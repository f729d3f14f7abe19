/*
 * Checks which array lengths ZArrayPool hands out, in what order recycled arrays return, and how
 * many it keeps. ZArrayPool<T>.Shared is one pool per element type, so a test that recycles owns
 * its type, while the tests on byte only rent and leave nothing behind. Arrays recycled first are
 * rented first, which lets the tests predict by reference what Rent returns.
 */
using DAraz.Pool;

namespace Core.Tests;

public class ArrayPoolTests
{
    // Element types of their own keep the process-wide pools of these tests apart.
    readonly record struct A(int V);
    readonly record struct B(int V);
    readonly record struct C(int V);
    readonly record struct D(int V);

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 8)]
    [InlineData(8, 8)]
    [InlineData(9, 16)]
    [InlineData(262_144, 262_144)]
    [InlineData(262_145, 524_288)]
    public void Rented_arrays_have_the_length_of_their_class(int wanted, int expected) =>
        Assert.Equal(expected, ZArrayPool<byte>.Shared.Rent(wanted).Length);

    [Fact]
    public void Sizes_are_lifted_to_powers_of_two()
    {
        // Everything up to 8, negatives included, becomes 8. One above 1 << 30 comes back
        // unchanged because the next power of two, 2^31, does not fit an int. Rent is stricter
        // than CalculateSize and refuses -1.
        int[] sizes = [int.MinValue, -5, 0, 7, 8, 9, 17, 262_143, 1 << 30, (1 << 30) + 1];
        Assert.Equal([8, 8, 8, 8, 8, 16, 32, 262_144, 1 << 30, (1 << 30) + 1], sizes.Select(ZArrayPoolUtils.CalculateSize));
        Assert.Throws<ArgumentOutOfRangeException>("minimumLength", () => ZArrayPool<byte>.Shared.Rent(-1));
    }

    [Fact]
    public void Arrays_come_back_oldest_first_and_cleared_only_on_request()
    {
        var pool = ZArrayPool<A>.Shared;
        A[][] arrays = [[.. Enumerable.Repeat(new A(1), 16)], [.. Enumerable.Repeat(new A(2), 16)], [.. Enumerable.Repeat(new A(3), 16)]];
        pool.Recycle(arrays[0]);
        pool.Recycle(arrays[1]);
        pool.Recycle(arrays[2], true);
        // A length of 100 belongs to no class, so this array must not come back: Rent(100) below
        // yields 128 elements.
        pool.Recycle(new A[100]);
        pool.Recycle(null);

        Assert.Same(arrays[0], pool.Rent(16));
        Assert.Equal(new(1), arrays[0][15]);
        Assert.Same(arrays[1], pool.Rent(9, true));
        Assert.Equal(default, arrays[1][15]);
        Assert.Same(arrays[2], pool.Rent(10));
        Assert.Equal(default, arrays[2][15]);
        Assert.Equal(128, pool.Rent(100).Length);
    }

    [Fact]
    public void A_bucket_takes_257_arrays_and_no_more()
    {
        var pool = ZArrayPool<B>.Shared;
        var given = Enumerable.Range(0, 300).Select(_ => new B[8]).ToList();
        given.ForEach(a => pool.Recycle(a));
        // Of 300 arrays the first 257 return in order. The next rent yields none of the given
        // ones, so the other 43 were dropped.
        Assert.All(given[..257], a => Assert.Same(a, pool.Rent(8)));
        var next = pool.Rent(8);
        Assert.DoesNotContain(given, a => ReferenceEquals(a, next));
    }

    [Fact]
    public void Return_clears_the_variable()
    {
        var array = ZArrayPool<C>.Shared.Rent(8);
        var same = array;
        ZArrayPool<C>.Shared.Return(ref array);
        Assert.Null(array);
        // The variable is null by now, and returning null must be harmless.
        ZArrayPool<C>.Shared.Return(ref array);
        Assert.Same(same, ZArrayPool<C>.Shared.Rent(8));
    }

    [Fact]
    public void Threads_never_share_a_rented_array()
    {
        var pool = ZArrayPool<D>.Shared;
        Parallel.For(0, 8, new() { MaxDegreeOfParallelism = 8 }, t =>
        {
            for (var i = 0; i < 20_000; i++)
            {
                // The % binds tighter than the shift, so the lengths cycle through 8, 16 and 32.
                // Two threads holding one array would overwrite each other's number.
                var array = pool.Rent(8 << i % 3);
                Array.Fill(array, new(t));
                Assert.DoesNotContain(array, d => d.V != t);
                pool.Recycle(array);
            }
        });
    }

    [Fact]
    public void Bucket_tells_an_empty_queue_from_an_item()
    {
        Assert.Throws<ArgumentOutOfRangeException>("Capacity", () => new ZPoolBucket<string>(-1));
        var bucket = new ZPoolBucket<string>(0);
        Assert.Equal("EmptyQueue", Assert.Throws<InvalidOperationException>(() => bucket.Dequeue()).Message);
        Assert.Equal("made", bucket.Dequeue(() => "made"));
        bucket.Enqueue("a");
        bucket.Enqueue("b");
        Assert.Equal(2, bucket.Count);
        Assert.Equal("ab", string.Concat(bucket.Dequeue(), bucket.Dequeue(), bucket.Dequeue(() => null)));
    }
}
