using System.Diagnostics;

namespace Benchmarks;

/// <summary>What one measure found: time or size of ours and of the peer for the same work, and what ours allocated per operation.</summary>
public sealed record Result(double Ours, double Peer, double AllocatedPerOperation)
{
    const int Rounds = 9;

    /// <summary>
    /// Runs both sides in turn and keeps the best round of each, in microseconds.
    /// Each side must do the same <paramref name="operations"/> operations in one call, for some milliseconds.
    /// </summary>
    public static Result Compare(Action ours, Action peer, int operations, int rounds = Rounds)
    {
        // Tiered compilation replaces hot code in the background, so warm-up takes time rather than a count.
        for (var warm = Stopwatch.StartNew(); warm.ElapsedMilliseconds < 1500;)
        {
            ours();
            peer();
        }

        double bestOurs = double.MaxValue, bestPeer = double.MaxValue, allocated = double.MaxValue;
        for (var round = 0; round < rounds; round++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            var before = GC.GetTotalAllocatedBytes(true);
            bestOurs = Math.Min(bestOurs, Time(ours));
            allocated = Math.Min(allocated, GC.GetTotalAllocatedBytes(true) - before);
            GC.Collect();
            bestPeer = Math.Min(bestPeer, Time(peer));
        }
        return new(bestOurs, bestPeer, allocated / operations);
    }

    static double Time(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMicroseconds;
    }
}
