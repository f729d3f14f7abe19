/*
 * Times ZDictionary against the library's Dictionary for lookups by int and by string, for adding
 * and removing, and for a whole life from renting to returning. In the first three both sides get
 * the same keys in the same order from Shuffled, and Repeat runs the rounds inside one timed call.
 * The lookups fill their dictionaries beforehand, while the other two start each round with an
 * empty one.
 */
using DAraz.Pool.Collections;

namespace Benchmarks;

// Each round is a call of its own, so that the compiler gets to see both sides as hot methods.
static class CoreDictionary
{
    const int Count = 10_000;
    const int Rounds = 200;

    [Measure("core/dictionary-find-int")]
    public static Result FindInt()
    {
        var keys = Shuffled(i => i * 37);
        var ours = ZDictionary<int, int>.Rent(Count);
        var peer = new Dictionary<int, int>(Count);
        for (var i = 0; i < keys.Length; i++)
        {
            ours.Add(keys[i], i);
            peer.Add(keys[i], i);
        }
        // The values add up to 49,995,000 a round and to 9,999,000,000 in 200 rounds, which an int
        // could not hold.
        long sum = 0;
        return Result.Compare(
            () => Repeat(Rounds, () =>
            {
                // Each key is present, so only hits are timed.
                foreach (var key in keys)
                    if (ours.TryGetValue(key, out var value))
                        sum += value;
            }),
            () => Repeat(Rounds, () =>
            {
                foreach (var key in keys)
                    if (peer.TryGetValue(key, out var value))
                        sum += value;
            }),
            Rounds * Count);
    }

    [Measure("core/dictionary-find-string")]
    public static Result FindString()
    {
        // The lookups use the very string objects that were added, so a comparison can end at the
        // equal reference.
        var keys = Shuffled(i => $"ui/icon/item_{i}");
        var ours = ZDictionary<string, int>.Rent(Count);
        var peer = new Dictionary<string, int>(Count);
        for (var i = 0; i < keys.Length; i++)
        {
            ours.Add(keys[i], i);
            peer.Add(keys[i], i);
        }
        long sum = 0;
        return Result.Compare(
            () => Repeat(Rounds, () =>
            {
                foreach (var key in keys)
                    if (ours.TryGetValue(key, out var value))
                        sum += value;
            }),
            () => Repeat(Rounds, () =>
            {
                foreach (var key in keys)
                    if (peer.TryGetValue(key, out var value))
                        sum += value;
            }),
            Rounds * Count);
    }

    [Measure("core/dictionary-insert-remove")]
    public static Result InsertRemove()
    {
        var keys = Shuffled(i => i * 37);
        var ours = ZDictionary<int, int>.Rent(Count);
        var peer = new Dictionary<int, int>(Count);
        return Result.Compare(
            () => Repeat(Rounds, () =>
            {
                foreach (var key in keys)
                    ours.Add(key, key);
                // Emptying the dictionary frees the keys for the next round, where Add would
                // otherwise meet duplicates. One operation is thus an add and a remove together.
                foreach (var key in keys)
                    ours.Remove(key);
            }),
            () => Repeat(Rounds, () =>
            {
                foreach (var key in keys)
                    peer.Add(key, key);
                foreach (var key in keys)
                    peer.Remove(key);
            }),
            Rounds * Count);
    }

    [Measure("core/dictionary-rent-fill-return")]
    public static Result RentFillReturn()
    {
        const int times = 20_000;
        return Result.Compare(
            () => Repeat(times, () =>
            {
                // Rented without a size, as the peer is made without one, so any growing on the
                // way to 100 entries is part of the time.
                var dict = ZDictionary<int, int>.Rent();
                for (var i = 0; i < 100; i++)
                    dict.Add(i, i);
                // Handed back in each round, whereas the peer leaves its dictionary to the garbage
                // collector.
                ZDictionary<int, int>.Return(ref dict!);
            }),
            () => Repeat(times, () =>
            {
                var dict = new Dictionary<int, int>();
                for (var i = 0; i < 100; i++)
                    dict.Add(i, i);
            }),
            times);
    }

    /// <summary>
    /// The fixed seed gives the same order in each run, so that results can be compared. The key
    /// function must give distinct values for 0 to 9,999, because the library's Add throws on a
    /// duplicate.
    /// </summary>
    static T[] Shuffled<T>(Func<int, T> key)
    {
        var keys = Enumerable.Range(0, Count).Select(key).ToArray();
        new Random(1).Shuffle(keys);
        return keys;
    }

    static void Repeat(int times, Action round)
    {
        for (var time = 0; time < times; time++)
            round();
    }
}
