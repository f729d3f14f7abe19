/*
 * Runs the sorting helpers over pooled lists, standard lists and array ranges, with LINQ's
 * ordering as the reference. Besides the result, the tests bound the number of comparisons, check
 * stability on a short input, and make sure that bad comparers never cost an element. Random
 * inputs use fixed seeds, so a failure repeats.
 */
using DAraz.Pool.Collections;
using Orvex.Utility;

namespace Core.Tests;

public class SortTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(16)]
    [InlineData(17)]
    [InlineData(40)]
    [InlineData(5000)]
    public void Every_shape_of_input_is_sorted(int count)
    {
        var random = new Random(count);
        // Ascending, descending, constant, few distinct values, random, and rising then falling:
        // shapes on which a poor choice of pivot turns quadratic.
        Func<int, int>[] shapes = [i => i, i => -i, _ => 3, i => i % 7, _ => random.Next(), i => Math.Min(i, count - i)];
        foreach (var shape in shapes)
        {
            var items = Enumerable.Range(0, count).Select(shape).ToArray();
            var sorted = items.Order().ToArray();
            var pooled = ZList<int>.Rent();
            pooled.AddRange(items);
            var standard = items.ToList();
            var compared = 0L;
            ZSortUtils.Sort(pooled, (a, b) => { compared++; return a.CompareTo(b); });
            ZSortUtils.Sort(standard, (a, b) => a.CompareTo(b));
            Assert.Equal(sorted, pooled);
            Assert.Equal(sorted, standard);
            // For 5000 elements this allows about 492,000 comparisons, while a quadratic sort
            // would need millions. The 200 leaves room for tiny inputs, where the second term is
            // near zero.
            Assert.True(compared <= 200 + 8 * count * Math.Log2(count + 1), $"{compared} comparisons for {count}");
        }
    }

    [Fact]
    public void Short_inputs_keep_the_order_of_equal_elements()
    {
        // The keys repeat 0, 1, 2, so each has five or six elements whose index i reveals their
        // order. OrderBy is stable and gives the expected result.
        var items = Enumerable.Range(0, 16).Select(i => (Key: i * 7 % 3, i)).ToList();
        var expected = items.OrderBy(i => i.Key).ToList();
        ZSortUtils.Sort(items, (a, b) => a.Key - b.Key);
        Assert.Equal(expected, items);
    }

    [Fact]
    public void Contradicting_or_failing_comparisons_lose_no_element()
    {
        var random = new Random(1);
        foreach (var count in (int[])[12, 300])
        {
            var items = Enumerable.Range(0, count).ToArray();
            ZSortUtils.SortArray<int>(items, count, (_, _) => random.Next(-1, 2));
            Assert.Equal(Enumerable.Range(0, count), items.Order());
            var calls = 0;
            // The 41st comparison throws in the middle of the sort. The exception must arrive
            // unwrapped, and an element held aside at that moment must be back in the array.
            Assert.Throws<FormatException>(() => ZSortUtils.SortArray<int>(items, count, (a, b) => ++calls > 40 ? throw new FormatException() : b - a));
            Assert.Equal(Enumerable.Range(0, count), items.Order());
        }
    }

    [Fact]
    public void Only_the_given_range_is_sorted()
    {
        var items = Enumerable.Range(0, 20).Reverse().ToArray();
        ZSortUtils.SortArray<int>(items, 5, 10, (a, b) => a - b);
        Assert.Equal([19, 18, 17, 16, 15, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 4, 3, 2, 1, 0], items);
        // A negative length is accepted and does nothing, whereas 15 + 6 exceeds the 20 elements
        // and throws.
        ZSortUtils.SortArray<int>(items, 3, -2, (a, b) => a - b);
        Assert.Throws<ArgumentOutOfRangeException>(() => ZSortUtils.SortArray<int>(items, 15, 6, (a, b) => a - b));
        Assert.Throws<ArgumentOutOfRangeException>(() => ZSortUtils.SortArray<int>(items, -1, 6, (a, b) => a - b));
        Assert.Throws<ArgumentNullException>("arr", () => ZSortUtils.SortArray<int>(default, 0, (a, b) => a - b));
        Assert.Throws<ArgumentNullException>("list", () => ZSortUtils.Sort((List<int>)null!, (a, b) => a - b));
    }
}
