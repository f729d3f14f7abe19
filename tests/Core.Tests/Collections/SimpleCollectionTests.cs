/*
 * Checks the order entries take in the pooled dictionary and set after a removal, and when a
 * dictionary recycles the values it holds. Both tests rent from the pool, change the collection
 * and compare its contents. Pooled counts its Recycle calls, so a missing or doubled one shows up
 * as a number.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Core.Tests;

public class SimpleCollectionTests
{
    sealed class Pooled : IObjPooled
    {
        public int Recycled;

        public void OnRent() { }

        public void OnRecycle() { }

        public void Recycle() => Recycled++;
    }

    [Fact]
    public void A_removal_moves_the_last_entry_into_the_gap()
    {
        var dict = SimpleDictionary<string, int>.Rent(1);
        var set = SimpleHashSet<string>.Rent(1);
        foreach (var key in new[] { "a", "b", "c" })
        {
            dict.Add(key, key[0]);
            set.Add(key);
            set.Add(new string(key[0], 1));
        }
        dict["b"] = 7;
        // With a, b, c stored, removing a frees the first place and c moves there, giving c, b.
        // The newly built string shows that keys match by content, not by reference.
        Assert.True(dict.Remove("a") && set.Remove(new string('a', 1)));
        Assert.False(dict.Remove("a") || set.Remove("a") || dict.ContainsKey("a"));
        Assert.Equal([new("c", 'c'), new("b", 7)], dict);
        Assert.Equal(["c", "b"], set);
        Assert.Equal("duiplicate key on add key:b value:8", Assert.Throws<ArgumentException>(() => dict.Add("b", 8)).Message);
        Assert.Throws<KeyNotFoundException>(() => dict["a"]);

        SimpleDictionary<string, int>.Return(ref dict!);
        SimpleHashSet<string>.Return(ref set!);
        Assert.Empty(SimpleDictionary<string, int>.Rent());
        Assert.Empty(SimpleHashSet<string>.Rent());
    }

    [Fact]
    public void Owned_values_go_back_once_when_they_leave()
    {
        var dict = SimpleDictionary<int, Pooled>.Rent(8, recyclePooledObj: true);
        var values = Enumerable.Range(0, 5).Select(_ => new Pooled()).ToArray();
        dict[1] = values[0];
        dict[1] = values[1];
        // Storing the value that is already there must not recycle it; only the replaced values[0]
        // has been counted so far.
        dict[1] = values[1];
        dict.Add(2, values[2]);
        dict.Remove(2);
        Assert.Equal([1, 0, 1, 0, 0], values.Select(v => v.Recycled));
        dict.Clear();
        dict.Add(3, values[3]);
        SimpleDictionary<int, Pooled>.Return(ref dict!);
        Assert.Equal([1, 1, 1, 1, 0], values.Select(v => v.Recycled));

        // Rented without the flag after an owning dictionary went back, so ownership must not
        // carry over and Clear leaves values[4] alone.
        var shared = SimpleDictionary<int, Pooled>.Rent();
        shared.Add(1, values[4]);
        shared.Clear();
        Assert.Equal(0, values[4].Recycled);
    }
}
