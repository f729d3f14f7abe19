/*
 * Takes one set of three items through adding, repeated adding and removal, each step building on
 * what the last one left.
 */
using Halvor.Rendering;

namespace Grade.Tests;

public sealed class InstrusiveSetTests
{
    [Fact]
    public void The_last_item_takes_the_place_of_the_one_that_goes()
    {
        var set = new InstrusiveSet<char>();
        InstrusiveSetItem<char> a = new('a'), b = new('b'), c = new('c');
        foreach (var item in new[] { a, b, c })
            set.Add(item, false);
        // With true a repeated item is let pass but not stored twice, as "cb" below shows; with
        // false it throws.
        set.Add(b, true);
        Assert.Throws<InvalidOperationException>(() => set.Add(b, false));
        set.Remove(a, false);
        Assert.Equal("cb", string.Concat(set.Items.Select(item => item.Value)));
        Assert.Throws<InvalidOperationException>(() => set.Remove(a, false));
        set.Remove(c, false);
        set.Remove(b, false);
        Assert.True(set.IsEmpty && !b.IsInserted());
    }
}
