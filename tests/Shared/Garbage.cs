namespace Shared;

/// <summary>What code leaves for the collector once it is warm.</summary>
static class Garbage
{
    const int Rounds = 100, Pause = 100;

    /// <returns>Bytes of the best round: now and then a pool grows, and code that has not been compiled to its end yet boxes numbers.</returns>
    public static long Of(Action round)
    {
        var least = long.MaxValue;
        for (var i = 0; i < Rounds && least > 0; i++)
        {
            if (i > 0)
                Thread.Sleep(Pause);
            var before = GC.GetAllocatedBytesForCurrentThread();
            round();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
