using DAraz.Pool.Collections;

namespace Core.Tests;

public class HashSetTests
{
    [Fact]
    public void It_agrees_with_the_platforms_set()
    {
        var random = new Random(2);
        var expected = new HashSet<string?>();
        var set = ZHashSet<string?>.Rent();
        for (var step = 0; step < 20_000; step++)
        {
            var item = random.Next(400) is var n && n == 0 ? null : n.ToString();
            switch (random.Next(5))
            {
                case 0 or 1: Assert.Equal(expected.Add(item), set.Add(item)); break;
                case 2 or 3: Assert.Equal(expected.Remove(item), set.Remove(item)); break;
                case 4:
                    Assert.Equal(expected.Contains(item), set.Contains(item));
                    if (random.Next(100) == 0)
                        set.TrimExcess();
                    break;
            }
            Assert.Equal(expected.Count, set.Count);
        }
        Assert.True(expected.SetEquals(set));
        Assert.True(expected.SetEquals(set.Clone()));
    }

    [Theory]
    [InlineData("+1 +2 +3 -2 +4", "1 4 3")]
    [InlineData("+1 +2 -1 -2 +5 +6", "5 6")]   // an emptied set begins anew
    public void Enumeration_follows_the_places_of_the_items(string changes, string order)
    {
        var set = ZHashSet<int>.Rent();
        foreach (var change in changes.Split(' ').Select(int.Parse))
            if (change > 0)
                set.Add(change);
            else
                set.Remove(-change);
        set.TrimExcess();

        var items = order.Split(' ').Select(int.Parse).ToArray();
        Assert.Equal(items, set);
        var copied = new int[2];
        set.CopyTo(copied, 0, 2);
        Assert.Equal(items[..2], copied);
        set.CopyTo(copied, 2, 0);
        Assert.Throws<ArgumentException>(() => set.CopyTo(copied, 1, 2));
    }

    [Fact]
    public void An_emptied_set_without_storage_takes_items_again()
    {
        var set = ZHashSet<string>.Rent(10);
        var walk = set.GetEnumerator();
        set.Clear();
        Assert.Throws<InvalidOperationException>(() => walk.MoveNext());
        set.TrimExcess();
        Assert.False(set.Contains("a"));
        Assert.False(set.Remove("a"));
        var stored = new string('a', 1);
        set.Add(stored);
        Assert.True(set.TryGetValue("a", out var found));
        Assert.Same(stored, found);
        ZHashSet<string>.Return(ref set!);
        Assert.Null(set);
    }
}
