/*
 * Loads an asset bundle and keeps its dependencies referenced for as long as it lives. Init
 * acquires the dependencies, OnLoad queues the bundle, and OnUpdate then goes from Start through
 * the running request to OnLoaded. Without users it is retired to LruBundleCache with its content
 * intact, and OnUnload finally releases the dependencies. BundleRequestCount is shared by all
 * bundles and limits how many load at once.
 */
namespace ZResource;

/// <summary>A bundle of the packages or of a hot update. It holds the bundles that its assets refer to.</summary>
public sealed class Bundle : Loadable
{
    const int BUNDLE_ADDITIONAL_PRIORITY = 500;

    /// <summary>
    /// Set only while the engine is loading. Together with setup_ it tells OnUpdate which step is
    /// next.
    /// </summary>
    BundleOperation? loadRequest_;
    int dependenciesIndex_ = -1;
    bool setup_;

    /// <summary>Null until it is loaded, and after a failure.</summary>
    public AssetBundle? AssetBundle { get; private set; }

    public override bool IgnoreFrameCtrl => loadRequest_ != null;

    /// <summary>
    /// Holds back new requests while bundles are being unloaded or the limit is reached.
    /// </summary>
    public override bool CanUpdateUnderFrameCtrl =>
        !ResourceManager.CurrentFrameForUnloadAssetBundles && ResourceManager.BundleRequestCount < ResourceManager.MaxBundleRequestCount;

    /// <summary>
    /// Empty for an adopted bundle, whose index stays -1, and when there is no Provider.
    /// </summary>
    ReadOnlySpan<uint> Dependencies => dependenciesIndex_ < 0 || ResourceManager.Provider == null ? default
        : ResourceManager.Provider.ProvideDependencies(dependenciesIndex_);

    public void Init(uint hash, int priority)
    {
        (Hash, BasePriority, AdditionPriority) = (hash, priority, BUNDLE_ADDITIONAL_PRIORITY);
        // Must come before the loop, since Dependencies reads the index.
        dependenciesIndex_ = ResourceManager.Provider!.GetDependencyIndex(hash);
        foreach (var dependency in Dependencies)
            ResourceManager.GetBundle(dependency, priority, true)!.Acquire();
    }

    /// <summary>Takes over a bundle that the engine has loaded already.</summary>
    internal void Adopt(uint hash, AssetBundle loaded)
    {
        Hash = hash;
        setup_ = true;
        OnLoaded(loaded);
    }

    /// <summary>Whether the bundle and those that it names itself are done. One that failed is done too.</summary>
    public bool CheckDependenciesComplete()
    {
        if (!IsDone)
            return false;
        // Looks one level deep only: dependencies of dependencies are not asked.
        foreach (var dependency in Dependencies)
            if (!ResourceManager.GetBundle(dependency, BasePriority, true)!.IsDone)
                return false;
        return true;
    }

    public override void OnUpdate()
    {
        if (Status != LoadableStatus.Loading)
            return;
        if (!setup_)
            Start();
        else if (loadRequest_ == null)
            OnLoaded(null);
        else if (loadRequest_.IsDone)
        {
            var loaded = loadRequest_.Bundle;
            loadRequest_ = null;
            // Pairs with the increment in Start. A missed one would use up a place under
            // MaxBundleRequestCount for good.
            ResourceManager.BundleRequestCount--;
            ReleaseRef();
            OnLoaded(loaded);
        }
    }

    void Start()
    {
        // While this says true, setup_ stays false and the next update asks again. A bundle handed
        // out in waiting is used without a request.
        if (ResourceManager.TryStealBundle(Hash, out var waiting))
            return;
        setup_ = true;
        if (waiting)
            OnLoaded(waiting);
        else if ((loadRequest_ = ResourceManager.LoadAssetBundleInternal(Hash)) == null)
            ZDebug.LogError("[Bundle] 没有找到ab {0}", Hash);
        else
        {
            AdditionPriority = BUNDLE_ADDITIONAL_PRIORITY + StartedPriority;
            ResourceManager.BundleRequestCount++;
            // Keeps the bundle referenced while the engine loads, even if its last user leaves
            // meanwhile. OnUpdate gives this reference back.
            RetainRef();
        }
    }

    void OnLoaded(AssetBundle? loaded)
    {
        AssetBundle = loaded;
        if (loaded)
            Finish();
        else
        {
            ResourceManager.MarkBundleToCheck(Hash);
            Finish("assetBundle == null");
        }
    }

    protected override void OnLoad()
    {
        Status = LoadableStatus.Loading;
        // After Retire the content is still there, so a bundle that is wanted again finishes
        // without a second load.
        if (AssetBundle)
            Finish();
        else
            ZResLoader.Instance.Add2LoadingQueue(this);
    }

    protected override void OnUsed() => ResourceManager.LruBundleCache!.Remove(this);

    protected override void OnUnused()
    {
        if (ResourceManager.Termination)
            Unload();
        else
            Retire(false);
    }

    internal override void Interrupt() => Retire(true);

    void Retire(bool soon)
    {
        ResourceManager.LruBundleCache!.Add(this, soon);
        // No longer counts as loaded, though AssetBundle stays set until Clear.
        Status = LoadableStatus.Unloading;
    }

    protected override void OnUnload()
    {
        // Gives back what Init acquired. It has to come before Recycle, as Clear resets the index
        // that Dependencies needs; a dependency that is not found is passed over.
        foreach (var dependency in Dependencies)
            ResourceManager.GetBundle(dependency, 0, false)?.Release();
        ResourceManager.BundleCache.Remove(Hash);
        Recycle();
    }

    protected override void Clear()
    {
        base.Clear();
        (AssetBundle, loadRequest_, dependenciesIndex_) = (null, null, -1);
        setup_ = false;
    }

    public override void Recycle() => ZObjectPool<Bundle>.Shared.Recycle(this);
}
