/*
 * Fixes the string hash that starts at 5381 and computes hash * 33 + character, and checks that id
 * generators wrap and that ids made in parallel differ.
 */
using DAraz;

namespace Core.Tests;

public class IdTests
{
    [Theory]
    [InlineData(null, 5381u)]
    [InlineData("", 5381u)]
    [InlineData("abc", 193485963u)]
    [InlineData("ABC", 193450027u)]
    public void Hash33_matches_the_native_file_library(string? text, uint expected)
    {
        Assert.Equal(expected, ZMisc.Hash33(text));
        Assert.Equal(expected, ZMisc.Hash33(text.AsSpan()));
    }

    [Fact]
    public void Hash33_goes_on_ignores_case_and_stops_at_zero()
    {
        // 5863208 is the hash of "ab", so appending "c" gives 5863208 * 33 + 99 = 193485963, the
        // same as hashing "abc" at once.
        Assert.Equal(ZMisc.Hash33("abc"), ZMisc.AppendHash(5863208, "c"));
        Assert.Equal(ZMisc.Hash33("abc"), ZMisc.Hash33Lower("ABC"));
        Assert.Equal(ZMisc.Hash33("abc"), ZMisc.Hash33Unsafe("abc\0def"));
    }

    [Fact]
    public void Generators_wrap_at_the_end_of_their_width()
    {
        var ids = new ZUniqueIdIntGenerator(int.MaxValue);
        // The start value is itself the first id, and the counter then overflows to the smallest
        // int without throwing.
        Assert.Equal([int.MaxValue, int.MinValue], [ids.GenerateId(), ids.GenerateId()]);
        ids.ResetCounter(5);
        Assert.Equal([5, 6], [ids.GenerateId(), ids.GenerateId()]);

        var longIds = new ZUniqueIdGenerator(ulong.MaxValue);
        Assert.Equal([ulong.MaxValue, 0ul], [longIds.GenerateId(), longIds.GenerateId()]);
    }

    [Fact]
    public void Uuids_of_many_threads_differ_in_their_upper_half()
    {
        var ids = new long[4000];
        Parallel.For(0, ids.Length, i => ids[i] = ZMisc.CreateUuid());
        // Each iteration writes its own slot, so no lock is needed. Comparing the upper 32 bits
        // alone is stricter than comparing whole ids.
        Assert.Equal(ids.Length, ids.Select(id => id >> 32).Distinct().Count());
    }
}
