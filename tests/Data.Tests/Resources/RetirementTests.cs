/*
 * Tests the cache that decides when unused keys are let go, and the heap type beside it. Time is a
 * plain field that the resource manager reads through its Clock, so a test jumps to any moment
 * with PassAt and no real waiting. The cache reports keys through two callbacks, which fill the
 * lists retired and unloaded in the order of the calls. Clock and OnLowMemory are static, so
 * Dispose puts them back.
 */
using Orvex;
using ZResource;

namespace Data.Tests;

[Collection(nameof(TableFiles))]
public sealed class RetirementTests : IDisposable
{
    readonly List<string> retired = [], unloaded = [];
    float now;

    public RetirementTests()
    {
        ResourceManager.Clock = () => now;
        ResourceManager.Init();
    }

    public void Dispose()
    {
        ResourceManager.OnLowMemory = false;
        ResourceManager.Clock = () => VeltEngine.Time.RealtimeSinceStartup;
        ResourceManager.UnInit();
    }

    /// <summary>
    /// A key waits 5 seconds, the last keys numbering stay are held beyond that, and perFrame
    /// limits how many go in one pass.
    /// </summary>
    ZLruCache<string> Cache(int stay, int perFrame = 10) => ZLruCache<string>.Rent(retired.Add, stay, 64, 5, perFrame, true, unloaded.Add);

    /// <summary>
    /// The manager is updated between setting the time and retiring, so that the cache works with
    /// the new time.
    /// </summary>
    void PassAt(ZLruCache<string> cache, float time)
    {
        now = time;
        ResourceManager.Update();
        cache.TryRetire();
    }

    [Fact]
    public void Keys_retire_after_their_time()
    {
        var cache = Cache(0);
        // Brings the time to 100 before the keys are added, so their wait counts from there.
        PassAt(cache, 100);
        cache.Add("usual");
        cache.Add("soon", releaseNow: true);
        cache.Add("used again");
        PassAt(cache, 102.5f);
        // Only 2.5 seconds have passed, but a key added with releaseNow does not wait for the 5.
        Assert.Equal(["soon"], retired);
        // A key taken out is in use again and must not show up in retired.
        cache.Remove("used again");
        // At exactly 5 seconds the key is still there; it goes only once more than that has
        // passed.
        PassAt(cache, 105);
        Assert.True(cache.ContainsKey("usual"));
        PassAt(cache, 105.1f);
        Assert.Equal(["soon", "usual"], retired);
    }

    [Fact]
    public void The_last_keys_stay_until_memory_runs_low()
    {
        var cache = Cache(2);
        foreach (var key in (string[])["a", "b", "c"])
            cache.Add(key);
        Assert.False(cache.MoveToUnSafe("a"));
        PassAt(cache, 1000);
        // Of three keys two may stay, so only the oldest goes, however much time has passed.
        Assert.Equal(["a"], retired);
        cache.Add("d", releaseNow: true);
        ResourceManager.OnLowMemory = true;
        PassAt(cache, 1000);
        // Low memory overrides both the stay count and the wait: the kept keys go newest first,
        // then d.
        Assert.Equal(["a", "c", "b", "d"], retired);
    }

    [Fact]
    public void Many_keys_retire_over_several_passes()
    {
        var cache = Cache(0);
        for (var i = 0; i < 20; i++)
            cache.Add($"{i}");
        PassAt(cache, 10);
        // With perFrame at 10 the first pass takes 11 keys and the second the remaining 9.
        Assert.Equal(11, retired.Count);
        PassAt(cache, 10);
        Assert.Equal(20, retired.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_returned_cache_hands_out_all_its_keys(bool unload)
    {
        var cache = Cache(1);
        cache.Add("a");
        cache.Add("b");
        ZLruCache<string>.Return(ref cache!, unload);
        // Returning the cache empties it newest first, through one callback only: unload chooses
        // which.
        Assert.Equal(["b", "a"], unload ? unloaded : retired);
        Assert.Empty(unload ? retired : unloaded);
    }

    [Theory]
    [InlineData(HeapType.MinHeap)]
    [InlineData(HeapType.MaxHeap)]
    public void A_heap_gives_its_elements_in_order(HeapType type)
    {
        var heap = new BinaryHeap<int>(type);
        heap.Init();
        // 101 is prime, so the first 101 values are 0 to 100 in mixed order and the other 99 are
        // duplicates: i = 0 and i = 101 both give 0.
        var numbers = Enumerable.Range(0, 200).Select(i => i * 37 % 101).ToArray();
        foreach (var number in numbers)
            heap.Push(number);
        var popped = numbers.Select(_ => heap.Pop()).ToArray();
        Assert.Equal(type == HeapType.MinHeap ? numbers.Order() : numbers.OrderDescending(), popped);
        // Popping an empty heap throws instead of returning a default value.
        Assert.Throws<IndexOutOfRangeException>(() => heap.Pop());
        heap.UnInit();
    }
}
