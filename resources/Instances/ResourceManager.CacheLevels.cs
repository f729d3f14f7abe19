using ZResource.Utility;

namespace ZResource;

// How long templates are kept after their last use, in updates of the instance pool.
public static partial class ResourceManager
{
    internal static readonly Dictionary<uint, ECacheLevel> ObjectCacheLevel = [];

    internal static short LowCacheFrame { get; private set; } = 1800;
    internal static short MediumCacheFrame { get; private set; } = 3600;
    internal static short HighCacheFrame { get; private set; } = short.MaxValue;

    /// <summary>The first level that an address gets stays.</summary>
    public static void MarkObjectCacheLevel(uint addr, ECacheLevel level) => ObjectCacheLevel.TryAdd(addr, level);

    public static void UpdateCacheLevelTime(short low, short medium, short high) => (LowCacheFrame, MediumCacheFrame, HighCacheFrame) = (low, medium, high);
}
