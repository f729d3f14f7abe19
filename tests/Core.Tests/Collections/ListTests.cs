using System.Collections;
using DAraz.Interface;
using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Core.Tests;

public class ListTests
{
    class Element(string name) : IObjPooled
    {
        public static readonly List<string> Recycled = [];
        public string Name => name;
        public void OnRent() { }
        public void OnRecycle() { }
        public void Recycle() => Recycled.Add(name);
    }

    sealed class Cloneable(string name) : Element(name), ICloneable<Element>
    {
        public Element Clone() => new Cloneable(Name + "'");
    }

    static ZList<int> Of(params int[] items)
    {
        var list = ZList<int>.Rent();
        list.AddRange(items);
        return list;
    }

    static IEnumerable<int> Lazy(params int[] items) => items.Select(i => i);

    [Fact]
    public void Storage_grows_in_powers_of_two_and_shrinks_on_request()
    {
        var list = ZList<int>.Rent(5);
        Assert.Equal(8, list.GetCapacity());
        for (var i = 0; i < 9; i++)
            list.Add(i);
        Assert.Equal(16, list.GetCapacity());
        list.RemoveRange(8, 1);
        list.TrimExcess();
        Assert.Equal(16, list.GetCapacity());
        list.RemoveRange(3, 5);
        list.TrimExcess();
        Assert.Equal(8, list.GetCapacity());
        Assert.Equal([0, 1, 2], list);
        Assert.Throws<ArgumentOutOfRangeException>(() => list.SetCapacity(2));

        list.Clear();
        list.TrimExcess();
        Assert.Empty(list.RawData);
        list.Add(7);
        Assert.Equal(8, list.GetCapacity());

        Assert.Equal("capacity must > 0", Assert.Throws<InvalidOperationException>(() => ZList<int>.Rent(0)).Message);
    }

    [Fact]
    public void Elements_are_inserted_and_removed_in_order()
    {
        var list = Of(1, 2, 3, 4);
        list.Insert(4, 5);
        list.Insert(0, 0);
        list.InsertRange(1, new List<int> { 10, 11 });
        list.InsertRange(1, Lazy(8, 9));
        Assert.Equal([0, 8, 9, 10, 11, 1, 2, 3, 4, 5], list);
        list.RemoveRange(1, 4);
        Assert.True(list.Remove(2));
        Assert.False(list.Remove(2));
        list.RemoveAt(0);
        Assert.Equal([1, 3, 4, 5], list);
        list.RemoveAtSwapBack(1);
        list.RemoveAtSwapBack(2);
        Assert.Equal([1, 5], list);
        list.AddRange(list);
        list.Reverse(1, 3);
        Assert.Equal([1, 5, 1, 5], list);
        list.AddRange(Lazy(6));
        Assert.Equal([1, 5], list.GetRange(0, 2));
        var target = new int[6];
        list.CopyTo(target, 1);
        Assert.Equal([0, 1, 5, 1, 5, 6], target);
        Assert.All(list.RawData[list.Count..], i => Assert.Equal(0, i));
    }

    [Fact]
    public void Appending_a_list_to_itself_survives_growth()
    {
        var list = Of(1, 2, 3, 4, 5, 6);
        list.AddRange(list);
        Assert.Equal([1, 2, 3, 4, 5, 6, 1, 2, 3, 4, 5, 6], list);
    }

    public static TheoryData<Type, Action<ZList<int>>> Misuse => new()
    {
        { typeof(ArgumentOutOfRangeException), l => l.Insert(4, 0) },
        { typeof(ArgumentOutOfRangeException), l => l.Insert(-1, 0) },
        { typeof(ArgumentOutOfRangeException), l => l.InsertRange(4, Lazy(1)) },
        { typeof(ArgumentOutOfRangeException), l => l.RemoveAt(3) },
        { typeof(ArgumentOutOfRangeException), l => l.RemoveAt(-1) },
        { typeof(ArgumentOutOfRangeException), l => l.RemoveAtSwapBack(3) },
        { typeof(ArgumentOutOfRangeException), l => l.RemoveRange(-1, 1) },
        { typeof(ArgumentException), l => l.RemoveRange(2, 2) },
        { typeof(ArgumentException), l => l.Reverse(2, 2) },
        { typeof(ArgumentException), l => l.CopyTo(2, new int[9], 0, 2) },
        { typeof(ArgumentOutOfRangeException), l => l.IndexOf(1, 4) },
        { typeof(ArgumentOutOfRangeException), l => l.IndexOf(1, 2, 2) },
        { typeof(ArgumentOutOfRangeException), l => l.LastIndexOf(1, 3) },
        { typeof(ArgumentOutOfRangeException), l => l.LastIndexOf(1, 1, 3) },
        { typeof(IndexOutOfRangeException), l => l.GetItem(3) },
        { typeof(IndexOutOfRangeException), l => l[3] = 0 },
        { typeof(IndexOutOfRangeException), l => _ = l[8] },
        { typeof(ArgumentNullException), l => l.AddRange((int[])null!) },
        { typeof(InvalidOperationException), l => l.GetRange(0, 0) },
    };

    [Theory, MemberData(nameof(Misuse), DisableDiscoveryEnumeration = true)]
    public void Misuse_fails_and_changes_nothing(Type error, Action<ZList<int>> misuse)
    {
        var list = Of(1, 2, 3);
        var walk = list.GetEnumerator();
        Assert.Throws(error, () => misuse(list));
        Assert.True(walk.MoveNext());
        Assert.Equal([1, 2, 3], list);
    }

    [Fact]
    public void Positions_are_found_by_identity_and_content_by_equality()
    {
        var a = new string("same");
        var b = new string("same".ToCharArray());
        var texts = ZList<string?>.Rent();
        texts.AddRange([a, null]);
        Assert.Equal(-1, texts.IndexOf(b));
        Assert.Equal(-1, texts.LastIndexOf(b));
        Assert.Equal(0, texts.IndexOf(a));
        Assert.Contains(b, texts.ToArray());
        Assert.True(texts.Contains(b));
        Assert.True(texts.Contains(null));

        var numbers = ZList<double>.Rent();
        numbers.AddRange([1, double.NaN, 1]);
        Assert.Equal(-1, numbers.IndexOf(double.NaN));
        Assert.True(numbers.Contains(double.NaN));
        Assert.Equal((0, 2, 2, -1), (numbers.IndexOf(1), numbers.IndexOf(1, 1), numbers.LastIndexOf(1), numbers.LastIndexOf(1, 1, 1)));
        Assert.Equal(-1, ZList<double>.Rent().LastIndexOf(1, 5, 5));

        var sorted = Of(10, 20, 30);
        Assert.Equal((1, -3, -4), (sorted.BinarySearch(20), sorted.BinarySearch(25), sorted.BinarySearch(31)));
    }

    [Fact]
    public void Owned_elements_go_back_to_their_pool_when_they_leave()
    {
        Element.Recycled.Clear();
        var list = ZList<Element>.Rent(8, true);
        foreach (var name in "abcdefg")
            list.Add(new(name.ToString()));
        list.Remove(list[1]);
        list.RemoveAtSwapBack(0);
        list.RemoveRange(0, 2);
        Assert.Throws<NotSupportedException>(() => list.CopyTo(new Element[9]));
        ZList.Return(ref list!);
        Assert.Null(list);
        Assert.Equal("bagcfed", string.Concat(Element.Recycled));

        Element.Recycled.Clear();
        var objects = ZList<object>.Rent(8, true);
        objects.Add(new Element("x"));
        objects.ReturnToPool();
        Assert.Empty(Element.Recycled);
    }

    [Fact]
    public void A_clone_owns_its_elements_only_if_it_shares_none()
    {
        Element.Recycled.Clear();
        var list = ZList<Element>.Rent(8, true);
        list.Add(new Cloneable("a"));
        var copy = list.Clone();
        copy.Clear();
        Assert.Equal(["a'"], Element.Recycled);

        list.Add(new("b"));
        copy = list.Clone();
        Assert.Equal(["a'", "b"], copy.Select(e => e.Name));
        Assert.Same(list[1], copy[1]);
        copy.Clear();
        Assert.Equal(["a'"], Element.Recycled);
        list.Clear();
        Assert.Equal(["a'", "b", "a"], Element.Recycled);
    }

    public static TheoryData<bool, Action<ZList<int>>> Changes => new()
    {
        { true, l => l.Add(1) },
        { true, l => l[0] = 1 },
        { true, l => l.Reverse() },
        { true, l => l.RemoveAtSwapBack(2) },
        { true, l => l.AddRange(Lazy()) },
        { true, l => { l.Clear(); l.Clear(); } },
        { false, l => l.AddRange(Array.Empty<int>()) },
        { false, l => l.RemoveRange(1, 0) },
        { false, l => l.SetCapacity(100) },
        { false, l => l.GetItem(1) = 2 },
    };

    [Theory, MemberData(nameof(Changes), DisableDiscoveryEnumeration = true)]
    public void A_walk_notices_changes(bool noticed, Action<ZList<int>> change)
    {
        var list = Of(1, 2, 3);
        var walk = list.GetEnumerator();
        Assert.True(walk.MoveNext());
        change(list);
        if (!noticed)
        {
            Assert.True(walk.MoveNext());
            return;
        }
        Assert.Throws<InvalidOperationException>(() => walk.MoveNext());
        Assert.Throws<InvalidOperationException>(() => walk.Reset());
        Assert.Equal(1, walk.Current);
    }

    [Fact]
    public void Untyped_enumerator_knows_where_it_stands()
    {
        IEnumerator walk = ((IEnumerable)Of(5)).GetEnumerator();
        Assert.Throws<InvalidOperationException>(() => walk.Current);
        Assert.True(walk.MoveNext());
        Assert.Equal(5, walk.Current);
        Assert.False(walk.MoveNext());
        Assert.False(walk.MoveNext());
        Assert.Throws<InvalidOperationException>(() => walk.Current);
        walk.Reset();
        Assert.True(walk.MoveNext());
    }

    [Fact]
    public void Byte_memory_gives_its_whole_array_back()
    {
        var array = new byte[131_072];
        ReadOnlyMemory<byte> memory = array.AsMemory(10, 20);
        memory.ReturnToSharedPool();
        Assert.Equal(20, memory.Length);
        Assert.Same(array, ZArrayPool<byte>.Shared.Rent(131_072));
    }

    [Fact]
    public void Standard_lists_have_the_short_operations_too()
    {
        List<char> list = ['a', 'b', 'c'];
        list.RemoveAtSwapBack(0);
        Assert.Equal(['c', 'b'], list);
        Assert.Throws<ArgumentOutOfRangeException>(() => list.RemoveAtSwapBack(2));
        Assert.Throws<ArgumentOutOfRangeException>(() => new List<int>().RemoveAtSwapBack(0));

        var numbers = new List<int?>();
        numbers.ModifyCount(3, 7);
        Assert.Equal([7, 7, 7], numbers);
        Assert.Equal(8, numbers.Capacity);
        numbers.ModifyCount(10);
        Assert.Equal(15, numbers.Capacity);
        numbers.ModifyCount(2);
        Assert.Equal(10, numbers.Count);
    }
}
