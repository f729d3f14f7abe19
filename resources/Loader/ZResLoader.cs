using DAraz.Timer;

namespace ZResource;

/// <summary>
/// The way to all resources: assets, instances of templates, scenes, material copies and files. Every request takes a token of
/// its own, which ends with it, and is answered on the main thread.
/// </summary>
public sealed partial class ZResLoader : ZSingleton<ZResLoader>, ILifecycle, IInitAsync, IUpdate, IResLoader, IResPreloader
{
    const ulong LowMemoryTime = 30_000;

    readonly LoadingQueue loadingQueue_ = new();
    ulong lowMemoryToken_;
    int lastLowMemoryFrame_ = -1;

    // These live from InitAsync to UnInit.
    internal ZResGoPool? GoPool { get; private set; }
    internal ZAssetHolder? AssetHolder { get; private set; }
    internal ZGoHolder? GoHolder { get; private set; }
    internal MaterialPool? MaterialPool { get; set; }

    /// <summary>The start succeeded.</summary>
    public bool IsInitialized { get; private set; }

    public void Init()
    {
        ResourceManager.Init();
        ZFileWrapper.InitWrapper();
        ZFileWrapper.SetupPlayMode((int)ResourceManager.PlayMode, true, ZPath.GetHotUpdatePath());
    }

    public async VeltTask InitAsync()
    {
        try
        {
            ResourceManager.Termination = false;
            if (ResourceManager.PkgMode)
            {
                ZFileWrapper.SetupPkg(ResourceManager.MetaPkgPath);
                ResourceManager.InitPkg();
            }
            await ResourceManager.InitAsync();
            GoPool = new();
            GoPool.Init();
            AssetHolder = new(this);
            GoHolder = new(GoPool);
            MaterialPool = new();
            ResourceManager.SetupBlacklist();
            VeltEngine.Application.LowMemory += OnLowMemory;
            IsInitialized = true;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "[ZResLoader]InitAsync fail");
            throw;
        }
    }

    public void Update(float deltaTime)
    {
        if (!IsInitialized)
            return;
        ResourceManager.TrimUnloadSceneAsyncOperations();
        ResourceManager.PreUpdate();
        loadingQueue_.Advance();
        ResourceManager.Update();
        if (!ResourceManager.Busy())
            GoPool!.Update(deltaTime);
    }

    public void UnInit()
    {
        ZFileWrapper.UnInitWrapper();
        VeltEngine.Application.LowMemory -= OnLowMemory;
        ResourceManager.Termination = true;
        IsInitialized = false;
        foreach (var scene in sceneTokenDict_.Values)
            scene.Release();
        sceneTokenDict_.Clear();
        // What still loads gets no more frames.
        prepareSceneLoading_ = false;
        GoPool?.UnInit();
        (AssetHolder, GoHolder, GoPool, MaterialPool) = (null, null, null, null);
        loadingQueue_.Clear();
        ResourceManager.UnInit();
    }

    internal void Add2LoadingQueue(Loadable loadable) => loadingQueue_.Add(loadable);

    /// <summary>The system warns: whatever can go, goes now and for the next half minute.</summary>
    public void OnLowMemory()
    {
        if (lastLowMemoryFrame_ == Time.FrameCount)
            return;
        lastLowMemoryFrame_ = Time.FrameCount;
        ResourceManager.OnLowMemory = true;
        VeltEngine.Assets.UnloadUnused();
        GC.Collect();
        ZTimer.GloabalTimer.Cancel(ref lowMemoryToken_);
        lowMemoryToken_ = ZTimer.GloabalTimer.Schedule(() => ResourceManager.OnLowMemory = false, LowMemoryTime);
    }

    /// <summary>Unloads all that nobody uses and waits until it is gone.</summary>
    public async VeltTask Trim()
    {
        await VeltTask.NextFrame();
        TrimCache();
        await ResourceManager.WaitingUnloadingTasks();
    }

    public void TrimCache()
    {
        GoPool?.TrimCache();
        ResourceManager.TrimCache();
    }

    public Material CreateMaterialInstance(Material source) => MaterialPool!.Get(source);

    /// <returns>Whether no other copy of the same material is in use.</returns>
    public bool ReleaseMaterialInstance(ref Material? material)
    {
        if (material is not { } copy || MaterialPool == null)
            return true;
        material = null;
        MaterialPool.Release(copy, out var poolNotExist);
        return poolNotExist;
    }
}
