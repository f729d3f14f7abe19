/*
 * Covers BetterList and Deque, two growing collections that do not come from the pool. The list
 * tests look at its public buffer as well as its contents, because what stays in storage after a
 * removal or a clear is part of the behaviour they fix. The deque tests drive its ring storage
 * past the end of the array and through growth, then check order, copying, enumeration and the
 * errors on misuse. Of and Text turn lists into short strings and back, with an underscore
 * standing for null.
 */
using System.Collections;

namespace Core.Tests;

public class UnpooledCollectionTests
{
    static BetterList<string?> Of(string items)
    {
        var list = new BetterList<string?>();
        foreach (var c in items)
            list.Add(c == '_' ? null : c.ToString());
        return list;
    }

    static string Text(BetterList<string?> list)
    {
        var text = "";
        foreach (var item in list)
            text += item ?? "_";
        return text;
    }

    [Fact]
    public void Better_list_grows_from_32_and_keeps_storage_until_released()
    {
        var list = new BetterList<int>();
        // An empty list answers with defaults instead of throwing, and its ToArray gives null, not
        // an empty array.
        Assert.Equal((0, false, null), (list.Pop(), list.Contains(0), list.ToArray()));
        for (var i = 0; i < 33; i++)
            list.Add(i);
        Assert.Equal(64, list.buffer!.Length);
        list.Clear();
        // Clear resets the size but leaves the elements, and the indexer does not check against
        // the size, so the old value is still readable.
        Assert.Equal(5, list[5]);
        list.ClearAnSetNull();
        list.Add(1);
        var array = list.ToArray();
        Assert.Equal([1], array!);
        // ToArray cuts the buffer down to the size and hands out that same array, so writing to
        // the result changes the list.
        Assert.Same(array, list.buffer);
        list.Release();
        list.PreAllocate(-5);
        Assert.Empty(list.buffer!);
        list.PreAllocate(10);
        Assert.Equal(10, list.buffer!.Length);
        list.Add(1);
        // Five elements fit into the ten that are there, so the size goes to zero and the buffer
        // is kept.
        list.CleanPreWrite(5);
        Assert.Equal((0, 10), (list.size, list.buffer.Length));
    }

    [Fact]
    public void Better_list_edits_in_place()
    {
        var list = Of("abc");
        list.Insert(1, "x");
        // An index past the end appends instead of throwing.
        list.Insert(9, "y");
        Assert.Equal("axbcy", Text(list));
        Assert.True(list.Remove("b"));
        Assert.False(list.Remove("b"));
        Assert.True(list.SetItemNull("c"));
        Assert.Equal("ax_y", Text(list));
        Assert.True(list.Contains("y"));
        Assert.True(list.Contains(null));
        list.ClearNullItem();
        list.Reverse();
        Assert.Equal("yxa", Text(list));
        // The count is cut to the two elements that are left after index 1, and the index 7 on the
        // next line is ignored.
        list.RemoveAt(1, 10);
        list.RemoveAt(7);
        Assert.Equal("y", Text(list));
        // Removed slots must be set to null, or the buffer would keep the removed objects alive.
        Assert.All(list.buffer![1..], Assert.Null);
        Assert.Equal("y", list.Pop());
        Assert.Equal(0, list.size);
    }

    [Theory]
    [InlineData("", "", false)]
    [InlineData("a", "a", false)]
    [InlineData("abc", "abc", false)]
    [InlineData("cBabA", "aAbBc", true)]   // A stays behind a as it was behind it, b before B is a swap
    public void Better_list_sorts_and_tells_whether_anything_moved(string items, string expected, bool moved)
    {
        var list = Of(items);
        // Lower before upper case, so that every order is a total one.
        static int Compare(string? a, string? b) =>
            string.Compare(a, b, StringComparison.OrdinalIgnoreCase) is var c and not 0 ? c : string.CompareOrdinal(b, a);
        Assert.Equal(moved, list.Sort(Compare));
        Assert.Equal(expected, Text(list));
        // The overload with a sign passes its last argument through to the comparer. The list is
        // already sorted, so nothing moves and the result is false.
        Assert.False(list.Sort((a, b, sign) => sign * Compare(a, b), 1));
    }

    [Fact]
    public void Better_list_sort_is_stable()
    {
        var list = Of("bBaAbB");
        Assert.True(list.Sort((a, b) => string.Compare(a, b, StringComparison.OrdinalIgnoreCase)));
        Assert.Equal("aAbBbB", Text(list));
    }

    [Fact]
    public void Deque_keeps_its_order_while_it_wraps_and_grows()
    {
        var deque = new Deque<char>("abcd", true);
        Assert.Equal(4, deque.Capacity);
        Assert.Equal(('a', 'b'), (deque.RemoveHead(), deque.RemoveHead()));
        // Both heads have left, so e and f go into the freed slots at the start of the array while
        // c and d stay at its end.
        deque.AddTail('e');
        deque.AddTail('f');
        Assert.Equal("cdef", string.Concat(deque));
        // The fifth element does not fit into four slots. Growing must copy in logical order, from
        // c to f, not in array order.
        deque.AddTail('g');
        Assert.Equal(10, deque.Capacity);
        deque.AddHead('b');
        Assert.Equal("bcdefg", string.Concat(deque));
        Assert.Equal(('b', 'g'), (deque.GetHead(), deque.GetTail()));
        Assert.Equal('g', deque.RemoveTail());

        var target = new char[6];
        deque.CopyTo(target, 1);
        Assert.Equal("\0bcdef", new string(target));
        // Five elements from index 2 would need seven places, and the target has six.
        Assert.Throws<ArgumentException>(() => deque.CopyTo(target, 2));
        Assert.Throws<ArgumentException>(() => ((ICollection)deque).CopyTo(new string[9], 0));

        deque.Clear();
        // Looking at an empty deque gives the default, while removing from it throws.
        Assert.Equal((0, '\0', '\0'), (deque.Count, deque.GetHead(), deque.GetTail()));
        Assert.Equal("Empty Queue", Assert.ThrowsAny<Exception>(() => deque.RemoveHead()).Message);
        Assert.Equal("Empty Queue", Assert.ThrowsAny<Exception>(() => deque.RemoveTail()).Message);
        // With false, each element is added at the head, which reverses the source.
        Assert.Equal("cba", string.Concat(new Deque<char>("abc", false)));
        Assert.Equal(0, new Deque<char>(0).Capacity);
    }

    [Fact]
    public void Deque_enumerator_tells_its_state()
    {
        var deque = new Deque<int>();
        deque.AddTail(1);
        var walk = deque.GetEnumerator();
        Assert.Equal("enumerator not started", Assert.Throws<InvalidOperationException>(() => walk.Current).Message);
        Assert.True(walk.MoveNext());
        Assert.False(walk.MoveNext());
        Assert.False(walk.MoveNext());
        Assert.Equal("enumerator has ended", Assert.Throws<InvalidOperationException>(() => walk.Current).Message);
        deque.AddHead(0);
        // A change is noticed even after the walk has ended, so the exception takes the place of
        // another false.
        Assert.Equal("do not change deque when enumerating", Assert.Throws<InvalidOperationException>(() => walk.MoveNext()).Message);
    }

    [Fact]
    public void Deque_shows_its_storage()
    {
        var deque = new Deque<int>(4);
        // The head steps back from slot 0 to the last slot, 3, and the tail then fills slot 0.
        // Each slot prints with a line end, hence the empty last piece after the split.
        deque.AddHead(7);
        deque.AddTail(9);
        Assert.Equal(["0 : 9 (Tail)", "1 : 0", "2 : 0", "3 : 7 (Head)", ""], deque.ToString().Split(Environment.NewLine));
    }
}
