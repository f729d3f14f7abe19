using System.Diagnostics;

namespace ZResource;

public static partial class ResourceManager
{
    // Ticks of 100 nanoseconds.
    const long DEFAULT_BUSY_TIME = 30_000, HIGH_PRIOR_BUSY_TIME = 600_000, LeastBusyTime = 5_000;
    const int DEFAULT_BUSY_FETCH_COUNT_PER_FRAME = 600, HIGH_PRIOR_BUSY_FETCH_COUNT_PER_FRAME = 12_000;
    const int DEFAULT_MAX_CREATE_ASSET_REQ_COUNT_PER_FRAME = 60, DEFAULT_MAX_CREATE_AB_REQ_COUNT_PER_FRAME = 200;
    const int HIGH_PRIOR_CREATE_ASSET_REQ_COUNT_PER_FRAME = 200;
    const int DEFAULT_INSTANTIATE_COUNT_PER_FRAME = 5, HIGH_PRIOR_INSTANTIATE_COUNT_PER_FRAME = 200;
    const int UNLOAD_INTERVAL_FRAME = 3;

    internal static readonly Stopwatch Watch = new();

    static long currentFrameMaxTicks_;
    static int fetchWatchTicksCount_;
    static int frameCount_;

    // What the engine works on now, and how much of it this frame allows.
    internal static int AssetRequestCount, BundleRequestCount, InstantiateCount;
    public static int MaxAssetRequestCount { get; private set; }
    internal static int MaxBundleRequestCount { get; private set; }
    internal static int MaxInstantiateCount { get; private set; }

    /// <summary>This frame unloads bundles, and no loading begins in it.</summary>
    internal static bool CurrentFrameForUnloadAssetBundles { get; private set; }

    /// <summary>Whether the frame has done enough of loading. Each question counts, unless it is to ignore that.</summary>
    internal static bool Busy(bool ignoreFetch = false)
    {
        if (Priority == EResLoaderPriority.EHigh)
            return false;
        return !ignoreFetch && --fetchWatchTicksCount_ < 0 || !EngineHost.WaitsForLoads && Watch.Elapsed.Ticks >= currentFrameMaxTicks_;
    }

    internal static void ResetResourceInfoAtFrame()
    {
        Watch.Restart();
        if (Priority == EResLoaderPriority.EHigh)
        {
            (currentFrameMaxTicks_, fetchWatchTicksCount_) = (HIGH_PRIOR_BUSY_TIME, HIGH_PRIOR_BUSY_FETCH_COUNT_PER_FRAME);
            MaxAssetRequestCount = MaxBundleRequestCount = HIGH_PRIOR_CREATE_ASSET_REQ_COUNT_PER_FRAME;
            MaxInstantiateCount = HIGH_PRIOR_INSTANTIATE_COUNT_PER_FRAME;
        }
        else
        {
            // Without any time only the most urgent would be asked, which may wait for the others.
            (currentFrameMaxTicks_, fetchWatchTicksCount_) = (Math.Max(LeastBusyTime, DEFAULT_BUSY_TIME - InjectPreloadingTime.TakeTicks()), DEFAULT_BUSY_FETCH_COUNT_PER_FRAME);
            (MaxAssetRequestCount, MaxBundleRequestCount, MaxInstantiateCount) = unLoadingRequestCount_ > 0 ? (0, 0, 0)
                : (DEFAULT_MAX_CREATE_ASSET_REQ_COUNT_PER_FRAME, DEFAULT_MAX_CREATE_AB_REQ_COUNT_PER_FRAME, DEFAULT_INSTANTIATE_COUNT_PER_FRAME);
        }
        ChooseUnloadFrame();
    }

    static void ChooseUnloadFrame()
    {
        if (!CurrentFrameForUnloadAssetBundles)
            CurrentFrameForUnloadAssetBundles = ++frameCount_ >= UNLOAD_INTERVAL_FRAME && AssetRequestCount <= 0;
        else if (unLoadingRequestCount_ <= 0)
            (CurrentFrameForUnloadAssetBundles, frameCount_) = (false, 0);
    }

    static void UnloadBundlesInTheirFrame()
    {
        if (!CurrentFrameForUnloadAssetBundles)
            return;
        // Something is loading all the same: the next quiet frame takes its turn.
        if (AssetRequestCount > 0 || InstantiateCount > 0 || Texture.StreamingLoading > 0)
            (CurrentFrameForUnloadAssetBundles, frameCount_) = (false, UNLOAD_INTERVAL_FRAME);
        else if (unLoadingRequestCount_ < 1)
            HandleUnusedAssetBundles();
    }
}
