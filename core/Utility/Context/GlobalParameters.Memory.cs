namespace Orvex.Core;

partial class GlobalParameters
{
    /// <summary>Less than this has no need of a collection of its own: the collector itself lets as much come together.</summary>
    const long FewBytes = 64 << 20;

    /// <summary>Collects everything while the game goes on: nobody waits for the memory. Right after a collection there is nothing to do.</summary>
    public static void ForceCollectGarbage()
    {
        var (blocking, background) = (GC.GetGCMemoryInfo(GCKind.FullBlocking), GC.GetGCMemoryInfo(GCKind.Background));
        var last = blocking.Index > background.Index ? blocking : background;
        if (GC.GetTotalMemory(forceFullCollection: false) - last.HeapSizeBytes > FewBytes)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }
}
