namespace Shared;

/// <summary>What code leaves for the collector once it is warm.</summary>
static class Garbage
{
    const int Rounds = 5;

    /// <returns>Bytes of the best round: now and then a pool grows, or code is compiled anew.</returns>
    public static long Of(Action round)
    {
        var least = long.MaxValue;
        for (var i = 0; i < Rounds && least > 0; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            round();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
