/*
 * Times a pooled list against List<int> under equal loads: Use fills and reads one list again and
 * again, RentFillReturn takes a new one in each repeat. Both hand Result.Compare our action first,
 * the peer's second and the number of repeats, so a result stands for one repeat of 100 entries.
 * What is read goes into the shared static sum, which gives the loops an effect outside
 * themselves.
 */
using DAraz.Pool.Collections;

namespace Benchmarks;

static class CoreList
{
    const int Entries = 100;
    const int Repeats = 20_000;

    static long sum;

    [Measure("core/list-use")]
    static Result Use()
    {
        var ours = ZList<int>.Rent(Entries);
        // The peer gets room for all entries before the timed action begins, so its adds never
        // have to grow the array.
        var peer = new List<int>(Entries);
        return Result.Compare(
            () =>
            {
                for (var r = 0; r < Repeats; r++)
                {
                    ours.Clear();
                    for (var i = 0; i < Entries; i++)
                        ours.Add(i);
                    for (var i = 0; i < ours.Count; i++)
                        sum += ours[i];
                    foreach (var item in ours)
                        sum += item;
                }
            },
            () =>
            {
                for (var r = 0; r < Repeats; r++)
                {
                    peer.Clear();
                    for (var i = 0; i < Entries; i++)
                        peer.Add(i);
                    for (var i = 0; i < peer.Count; i++)
                        sum += peer[i];
                    foreach (var item in peer)
                        sum += item;
                }
            },
            Repeats);
    }

    [Measure("core/list-rent-fill-return")]
    static Result RentFillReturn() => Result.Compare(
        () =>
        {
            for (var r = 0; r < Repeats; r++)
            {
                var list = ZList<int>.Rent();
                for (var i = 0; i < Entries; i++)
                    list.Add(i);
                sum += list.Count;
                list.ReturnToPool();
            }
        },
        () =>
        {
            for (var r = 0; r < Repeats; r++)
            {
                // Neither side is told a size, so growing from empty to 100 entries is part of the
                // peer's time.
                var list = new List<int>();
                for (var i = 0; i < Entries; i++)
                    list.Add(i);
                sum += list.Count;
            }
        },
        Repeats);
}
