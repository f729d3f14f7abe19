namespace Orvex.Core;

partial class GlobalParameters
{
    /// <summary>What one collection frees of finalizable and pooled objects, the next can return.</summary>
    const int ForcedCollections = 8;

    public static void ForceCollectGarbage()
    {
        for (var i = 0; i < ForcedCollections; i++)
            GC.Collect();
    }
}
