using DAraz.Interface;
using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Core.Tests;

public class DictionaryTests
{
    sealed class Pooled(Action<Pooled>? onRecycle = null) : IObjPooled
    {
        public int Recycled;

        public void OnRent() { }

        public void OnRecycle() { }

        public void Recycle()
        {
            Recycled++;
            onRecycle?.Invoke(this);
        }
    }

    sealed class Copied : ICloneable<Copied>, IObjPooled
    {
        public int Recycled;

        public Copied Clone() => new();

        public void OnRent() { }

        public void OnRecycle() { }

        public void Recycle() => Recycled++;
    }

    /// <summary>All keys share a few hash codes, some of them negative.</summary>
    sealed class Colliding : IEqualityComparer<string>, IEqualityComparer<int>
    {
        public bool Equals(string? x, string? y) => x == y;

        public int GetHashCode(string obj) => obj.Length % 2 == 0 ? int.MinValue : 0;

        public bool Equals(int x, int y) => x == y;

        public int GetHashCode(int obj) => obj % 3 - 1;
    }

    public static TheoryData<IEqualityComparer<int>?> Comparers => [null, new Colliding()];

    [Theory]
    [MemberData(nameof(Comparers))]
    public void It_agrees_with_the_platforms_dictionary(IEqualityComparer<int>? comparer)
    {
        var random = new Random(1);
        var expected = new Dictionary<int, string>();
        var dict = ZDictionary<int, string>.Rent(1, comparer: comparer);
        for (var step = 0; step < 20_000; step++)
        {
            var key = random.Next(-300, 300);
            var value = step.ToString();
            switch (random.Next(6))
            {
                case 0: Assert.Equal(expected.TryAdd(key, value), dict.TryAdd(key, value)); break;
                case 1: expected[key] = dict[key] = value; break;
                case 2 or 3: Assert.Equal(expected.Remove(key), dict.Remove(key)); break;
                case 4:
                    Assert.Equal(expected.TryGetValue(key, out var wanted), dict.TryGetValue(key, out var found));
                    Assert.Equal(wanted, found);
                    break;
                case 5 when random.Next(500) == 0:
                    expected.Clear();
                    dict.Clear();
                    break;
            }
            Assert.Equal(expected.Count, dict.Count);
        }
        Assert.Equal(expected.OrderBy(p => p.Key), dict.OrderBy(p => p.Key));
        ZDictionary<int, string>.Return(ref dict!);
        Assert.Null(dict);
    }

    [Theory]
    [InlineData("+1 +2 +3", "1 2 3")]
    [InlineData("+1 +2 +3 -2 +4", "1 4 3")]
    [InlineData("+1 +2 +3 -1 -2 +5 +6", "6 5 3")]   // the place freed last is taken first
    [InlineData("+1 +2 -1 -2 +5 +6", "6 5")]
    [InlineData("+1 +2 +3 +4 +5 +6 +7 +8 +9 -1", "2 3 4 5 6 7 8 9")]   // growing keeps the order
    public void Enumeration_follows_the_places_of_the_entries(string changes, string order)
    {
        var dict = ZDictionary<int, int>.Rent(1);
        foreach (var change in changes.Split(' ').Select(int.Parse))
            if (change > 0)
                dict.Add(change, -change);
            else
                dict.Remove(-change);

        var keys = order.Split(' ').Select(int.Parse).ToArray();
        Assert.Equal(keys, dict.Keys);
        Assert.Equal(keys.Select(k => -k), dict.Values);
        Assert.Equal(keys, dict.Clone().Select(p => p.Key));
        var copied = new int[keys.Length + 1];
        dict.Keys.CopyTo(copied, 1);
        Assert.Equal(keys, copied[1..]);
        Assert.Throws<ArgumentException>(() => dict.Values.CopyTo(copied, 2));
    }

    [Fact]
    public void Changes_end_an_enumeration_and_lookups_do_not()
    {
        var dict = ZDictionary<int, int>.Rent();
        dict.Add(1, 1);
        (string, Action, bool)[] cases =
        [
            ("find", () => dict.ContainsKey(1), false),
            ("present key", () => dict.TryAdd(1, 5), false),
            ("missing key", () => dict.Remove(9), false),
            ("in place", () => dict.GetValueRef(1)++, false),
            ("overwrite", () => dict[1] = 7, true),
            ("add", () => dict.Add(2, 2), true),
            ("remove", () => dict.Remove(2), true),
            ("clear", () => dict.Clear(), true),
            ("clear empty", () => dict.Clear(), false),
        ];
        foreach (var (name, change, ends) in cases)
        {
            var pairs = dict.GetEnumerator();
            var values = dict.Values.GetEnumerator();
            change();
            Assert.True(ends == Record.Exception(() => pairs.MoveNext()) is InvalidOperationException, name);
            Assert.True(ends == Record.Exception(() => values.MoveNext()) is InvalidOperationException, name);
        }
    }

    [Fact]
    public void Owned_values_go_back_once_when_they_leave()
    {
        var dict = ZDictionary<string, Pooled?>.Rent(8, recyclePooledObj: true);
        var values = Enumerable.Range(0, 5).Select(_ => new Pooled()).ToArray();
        dict.Add("replaced", values[0]);
        dict["replaced"] = values[1];
        dict["replaced"] = values[1];
        dict.Add("removed", values[2]);
        dict.Remove("removed");
        dict.Add("none", null);
        Assert.False(dict.TryAdd("none", values[3]));
        Assert.Throws<NotSupportedException>(() => dict.Values.CopyTo([], 0));
        Assert.Equal([1, 0, 1, 0], values[..4].Select(v => v.Recycled));
        dict.Clear();
        dict.Add("returned", values[4]);
        ZDictionary<string, Pooled?>.Return(ref dict!);
        Assert.Equal([1, 1, 1, 0, 1], values.Select(v => v.Recycled));
    }

    [Fact]
    public void An_owned_value_that_removes_itself_goes_back_once()
    {
        var dict = ZDictionary<int, Pooled>.Rent(8, recyclePooledObj: true);
        var value = new Pooled(_ => dict.Remove(1));
        dict.Add(1, value);
        dict.Clear();
        dict.Add(1, value);
        dict.Remove(1);
        Assert.Equal(2, value.Recycled);
        Assert.Equal(0, dict.Count);
    }

    [Fact]
    public void A_clone_owns_only_what_was_cloned()
    {
        var shared = new Pooled();
        var source = ZDictionary<int, Pooled>.Rent(8, recyclePooledObj: true);
        source.Add(1, shared);
        var clone = source.Clone();
        Assert.Same(shared, clone[1]);
        ZDictionary<int, Pooled>.Return(ref clone!);
        Assert.Equal(0, shared.Recycled);

        var deep = ZDictionary<int, Copied>.Rent(8, recyclePooledObj: true);
        deep.Add(1, new());
        var deepClone = deep.Clone();
        var copy = deepClone[1];
        Assert.NotSame(deep[1], copy);
        deepClone.Clear();
        Assert.Equal((0, 1), (deep[1].Recycled, copy.Recycled));
    }

    [Fact]
    public void Texts_are_found_by_their_characters()
    {
        var dict = ZDictionary<string, int>.Rent(2);
        for (var i = 0; i < 100; i++)
            dict.Add("key" + i, i);
        Assert.True(dict.TryGetValue("a key42.".AsSpan(2, 5), out var value));
        Assert.Equal(42, value);
        Assert.False(dict.ContainsKey("KEY42".AsSpan()));
        dict.Add("", -1);
        Assert.True(dict.ContainsKey(ReadOnlySpan<char>.Empty));
        Assert.Throws<ArgumentNullException>(() => dict.TryGetValue(default(ReadOnlySpan<char>), out _));

        var own = ZDictionary<string, int>.Rent(2, comparer: new Colliding());
        Assert.Throws<NotSupportedException>(() => own.ContainsKey("a".AsSpan()));
    }

    [Fact]
    public void Broken_preconditions_are_named()
    {
        Assert.Equal("capacity must > 0", Assert.Throws<InvalidOperationException>(() => ZDictionary<int, int>.Rent(0)).Message);
        Assert.Throws<NotSupportedException>(() => ZDictionary<Pooled, int>.Rent(1, recyclePooledObj: true));
        var dict = ZDictionary<string, int>.Rent();
        Assert.Throws<ArgumentNullException>(() => dict[null!] = 1);
        Assert.Throws<ArgumentNullException>(() => dict.Remove(null!));
        Assert.Throws<KeyNotFoundException>(() => dict["a"]);
        dict.Add("a", 1);
        Assert.Equal("duiplicate key on add key:a value:2", Assert.Throws<ArgumentException>(() => dict.Add("a", 2)).Message);
        Assert.True(dict.ContainsValue(1));
        Assert.False(dict.ContainsValue(0));
    }

    [Fact]
    public void A_returned_dictionary_is_empty_for_those_who_still_hold_it()
    {
        var held = ZDictionary<string, Kind>.Rent();
        held.Add("a", Kind.Second);
        held.Recycle();
        Assert.False(held.ContainsKey("a") || held.ContainsKey("a".AsSpan()) || held.Remove("a") || held.TryGetValue("a", out _));
        Assert.Equal(0, held.Count);
    }

    enum Kind { First, Second }

    [Fact]
    public void A_returned_dictionary_is_rented_again_without_allocation()
    {
        var views = ZDictionary<Kind, (long, int)>.Rent();
        var keys = views.Keys;
        long Use()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            var dict = ZDictionary<Kind, (long, int)>.Rent(20);
            dict.Add(Kind.Second, (1, 2));
            dict[Kind.First] = (3, 4);
            dict[Kind.First] = (5, 6);
            foreach (var (_, value) in dict)
                dict.ContainsValue(value);
            dict.Remove(Kind.First);
            ZDictionary<Kind, (long, int)>.Return(ref dict!);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        ZDictionary<Kind, (long, int)>.Return(ref views!);
        Assert.Empty(keys);
        Use();
        Assert.Equal(0, Enumerable.Range(0, 50).Min(_ => Use()));
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(8, 11)]
    [InlineData(100, 107)]
    [InlineData(7199369, 7199369)]
    [InlineData(7199370, 7199371)]
    [InlineData(int.MaxValue, int.MaxValue)]
    public void Sizes_are_primes(int wanted, int size)
    {
        Assert.Equal(size, HashHelpers.GetPrime(wanted));
    }

    [Theory]
    [InlineData(3, 7)]
    [InlineData(37, 89)]
    [InlineData(1 << 30, HashHelpers.MaxPrimeArrayLength)]
    public void Growing_at_least_doubles_up_to_the_largest_size(int old, int size) =>
        Assert.Equal(size, HashHelpers.ExpandPrime(old));
}
