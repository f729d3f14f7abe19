using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Core.Tests;

public class RingListTests
{
    sealed class Element(string name) : IObjPooled
    {
        public static readonly List<string> Recycled = [];
        public void OnRent() { }
        public void OnRecycle() { }
        public void Recycle() => Recycled.Add(name);
    }

    sealed class Member(string name) : ZRingListSlim<Member>.Node
    {
        public string Name => name;
    }

    [Fact]
    public void Nodes_find_their_elements_and_neighbours()
    {
        var list = ZRingList<string>.Rent(false);
        Assert.Null(list.Front());
        Assert.Null(list.Back());
        var a = list.AddHead("a");
        var b = list.AddHead("b");
        var c = list.AddTail("c");
        Assert.Equal(["b", "a", "c"], list);
        Assert.Same(b, list.Front());
        Assert.Same(c, list.Back());
        Assert.Same(a, list.Next(b));
        Assert.Same(a, list.Prev(c));
        Assert.Null(list.Next(c));
        Assert.Null(list.Prev(b));
        Assert.Null(list.Next(null));

        a.data = "x";
        var stale = a;
        Assert.Equal(["b", "x", "c"], list);
        list.Delete(ref a!);
        Assert.Null(a);
        list.Delete(ref a);
        stale.data = "y";
        Assert.Null(stale.data);
        Assert.Equal(["b", "c"], list);
        Assert.Equal(2, list.Count);

        list.Clear();
        Assert.Empty(list);
        list.AddTail("d");
        ZRingList<string>.Return(ref list!);
        Assert.Empty(ZRingList<string>.Rent(false));
    }

    [Fact]
    public void Owned_elements_go_back_to_their_pool()
    {
        var list = ZRingList<Element>.Rent(true);
        var a = list.AddTail(new("a"));
        foreach (var name in "bcd")
            list.AddTail(new(name.ToString()));
        list.Delete(ref a!);
        list.Clear();
        list.AddTail(new("e"));
        list.ReturnToPool();
        Assert.Equal("abcde", string.Concat(Element.Recycled));

        var lent = ZRingList<Element>.Rent(false);
        lent.AddTail(new("f"));
        lent.ReturnToPool();
        Assert.Equal(5, Element.Recycled.Count);
    }

    [Fact]
    public void A_walk_follows_the_live_links()
    {
        var list = ZRingList<int>.Rent(false);
        var one = list.AddTail(1);
        var walk = list.GetEnumerator();
        Assert.True(walk.MoveNext());
        list.AddTail(2);
        Assert.True(walk.MoveNext());
        Assert.Equal(2, walk.Current);
        Assert.False(walk.MoveNext());
        Assert.True(walk.MoveNext());
        Assert.Equal(1, walk.Current);
        list.Delete(ref one!);
        Assert.False(walk.MoveNext());
        walk.Reset();
        Assert.False(walk.MoveNext());
    }

    [Fact]
    public void Members_of_a_slim_list_leave_by_themselves()
    {
        var list = new ZRingListSlim<Member>();
        Assert.True(list.IsEmpty);
        Assert.Null(list.First);
        Member a = new("a"), b = new("b"), c = new("c");
        list.AddLast(a);
        list.AddLast(b);
        list.AddFirst(c);
        Assert.Equal("cab", Names(list));
        Assert.Same(c, list.First);
        Assert.Same(b, list.Last);

        list.Remove(a);
        list.Remove(a);
        a.UnlinkIfLinked();
        Assert.Equal("cb", Names(list));
        foreach (var member in list)
            member.Unlink();
        Assert.Equal("b", Names(list));

        list.AddLast(a);
        list.Clear();
        Assert.True(list.IsEmpty);
        list.AddFirst(a);
        list.AddFirst(b);
        Assert.Equal("ba", Names(list));
    }

    static string Names(ZRingListSlim<Member> list)
    {
        var names = "";
        foreach (var member in list)
            names += member.Name;
        return names;
    }
}
