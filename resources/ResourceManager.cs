namespace ZResource;

/// <summary>
/// Owns everything that is loaded. What nobody uses any more waits here for a while before it goes. There is one for the
/// process, and it belongs to the main thread; <see cref="ZResLoader"/> drives it.
/// </summary>
public static partial class ResourceManager
{
    const int DEFAULT_LRU_CAPACITY = 64;
    const int ASSET_POOL_STAY_COUNT = 0, ASSET_RETIRE_PER_FRAME = 10;
    const int BUNDLE_POOL_STAY_COUNT = 0, BUNDLE_RETIRE_PER_FRAME = 128;
    const float ASSET_POOL_RETIRE_TIME = 5, BUNDLE_POOL_RETIRE_TIME = 2;

    internal static readonly Dictionary<uint, Bundle> BundleCache = new(4096);
    internal static readonly Dictionary<AssetKey, Asset> AssetCache = new(4096);

    /// <summary>Finds the asset by the instance id of its object, or of a sprite that its atlas made.</summary>
    internal static readonly Dictionary<int, Asset> AssetRefToAsset = new(4096);

    internal static ZLruCache<Asset>? LruAssetCache;
    internal static ZLruCache<Bundle>? LruBundleCache;
    internal static IResourceProvider? Provider;

    /// <summary>Unloading of scenes that a new main scene has to wait for.</summary>
    internal static readonly List<AsyncOperation> UnloadSceneAsyncOperations = [];

    public static ResourcePlayMode PlayMode { get; private set; } = ResourcePlayMode.EEditor;

    public static EResLoaderPriority Priority { get; set; }
    public static bool EnableHotUpdate { get; set; }

    /// <summary>The resources lie in packages.</summary>
    public static bool PkgMode { get; set; }

    /// <summary>The packages were downloaded and did not come with the program.</summary>
    public static bool SmallPacket { get; set; }

    /// <summary>The client shuts down: what nobody uses goes at once.</summary>
    public static bool Termination { get; internal set; }

    /// <summary>The system runs short of memory, now or in the last half minute.</summary>
    public static bool OnLowMemory { get; internal set; }

    /// <summary>The device has little memory at all.</summary>
    public static bool IsLowMemory { get; set; }

    /// <summary>The time in seconds that all waiting is measured by, read once a frame.</summary>
    public static float RealtimeSinceStartup { get; private set; }

    /// <summary>Tests turn it themselves.</summary>
    internal static Func<float> Clock { get; set; } = static () => Time.RealtimeSinceStartup;

    public static string BinaryPath => MetaPkgPath + "binary";

    public static string AssetBundlePath => Application.StreamingAssetsPath + "/container/ab";

    public static void Init()
    {
        PlayMode = ResourcePlayMode.EPkg;
        LruAssetCache = ZLruCache<Asset>.Rent(OnRetireAsset, ASSET_POOL_STAY_COUNT, DEFAULT_LRU_CAPACITY, ASSET_POOL_RETIRE_TIME,
            ASSET_RETIRE_PER_FRAME, true, null);
        LruBundleCache = ZLruCache<Bundle>.Rent(OnRetireBundle, BUNDLE_POOL_STAY_COUNT, DEFAULT_LRU_CAPACITY, BUNDLE_POOL_RETIRE_TIME,
            BUNDLE_RETIRE_PER_FRAME, true, OnUnloadBundle);
        pkgSearchPath_.Clear();
        pkgMapping_.Clear();
        (needCheckBundleId_, needCheckBundleIntegrityTriggered_) = (null, false);
        AssetRequestCount = BundleRequestCount = InstantiateCount = 0;
        InjectPreloadingTime.Inject();
    }

    /// <summary>Reads the catalog. Assets can be asked for afterwards.</summary>
    public static VeltTask InitAsync()
    {
        Provider = new AbProvider();
        return Provider.InitAsync();
    }

    /// <summary>First call of a frame: begins its budget.</summary>
    public static void PreUpdate()
    {
        StoreBundleToCheck();
        UpdateAssetBundleUnloadingCount();
        ResetResourceInfoAtFrame();
    }

    /// <summary>Second call of a frame, after the work on the loading queue.</summary>
    public static void Update()
    {
        RealtimeSinceStartup = Clock();
        LruAssetCache!.TryRetire();
        LruBundleCache!.TryRetire();
        UnloadBundlesInTheirFrame();
    }

    public static void TrimCache()
    {
        LruAssetCache!.TryTrim();
        LruBundleCache!.TryTrim();
    }

    public static void TrimUnloadSceneAsyncOperations() => UnloadSceneAsyncOperations.RemoveAll(static operation => operation.IsDone);

    public static void UnInit()
    {
        resourceBlacklist_ = binaryBlacklist_ = null;
        ZLruCache<Asset>.Return(ref LruAssetCache, true);
        ZLruCache<Bundle>.Return(ref LruBundleCache, true);
        abUnloadQueue_.Clear();
        UnloadSceneAsyncOperations.Clear();
        pkgDictionary_ = [];
        Provider = null;
        ClearAll();
    }

    public static void ClearAll()
    {
        Sprite2Atlas = [];
        ConfilictAddressHashes = [];
        AssetCache.Clear();
        AssetRefToAsset.Clear();
        BundleCache.Clear();
        AtlasManager.Clear();
        if (PlayMode != ResourcePlayMode.EEditor)
            AssetBundle.UnloadAll(true);
        ClearHotUpdateFiles();
    }

    static void OnRetireAsset(Asset asset)
    {
        if (AssetCache.Remove(asset.Key))
            asset.Unload();
        else
            ZDebug.LogError("[ZResLoader] Release Asset fail:{0}", asset.Hash);
    }
}
