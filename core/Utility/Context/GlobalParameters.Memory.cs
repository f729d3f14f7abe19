namespace Orvex.Core;

partial class GlobalParameters
{
    /// <summary>Collects everything while the game goes on: nobody waits for the memory.</summary>
    public static void ForceCollectGarbage() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
}
