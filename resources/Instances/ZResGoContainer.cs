using ZResource.Utility;

namespace ZResource;

/// <summary>
/// A template and the instances that wait to be used again. Every instance in use holds a reference on it, and so does every
/// one that was asked for ahead of use.
/// </summary>
sealed class ZResGoContainer : Loadable
{
    /// <summary>Out of everybody's sight.</summary>
    static readonly Vector3 Parking = new(0, -5000, 0);

    // The one that came back last is used first.
    readonly Stack<Scenode> pool_ = [];

    Asset? asset_;
    ECacheLevel cacheLevel_;
    int cacheFrame_;
    bool hasAppendExternalRef_;

    /// <summary>Instances that exist, in use or idle.</summary>
    public int TotalCount { get; private set; }

    /// <summary>How many instances preloading asked to keep.</summary>
    public int DynamicRefCount { get; private set; }

    public float LastAccessTime { get; private set; }

    public int FreeCount => pool_.Count == 0 ? 0 : pool_.Count - DynamicRefCount;

    public static ZResGoContainer Rent(uint address, int priority)
    {
        var container = ZObjectPool<ZResGoContainer>.Shared.Rent();
        (container.Hash, container.BasePriority) = (address, priority);
        container.cacheLevel_ = ResourceManager.ObjectCacheLevel.GetValueOrDefault(address, ECacheLevel.ENone);
        return container;
    }

    public override void OnUpdate()
    {
        if (Status != LoadableStatus.Loading)
            return;
        if (asset_ == null)
            LoadTemplate();
        else if (asset_.IsDone)
            Finish(asset_.Status == LoadableStatus.SuccessToLoad ? null : asset_.ErrorMsg);
    }

    void LoadTemplate()
    {
        var key = new AssetKey(Hash, typeof(Scenode));
        if (!ResourceManager.AssetCache.TryGetValue(key, out asset_))
        {
            asset_ = ResourceManager.Provider!.Provide(Hash, Hash, typeof(Scenode));
            if (asset_ == null)
            {
                Finish("asset not exist");
                return;
            }
            asset_.BasePriority = Priority + 100;
            ResourceManager.AssetCache.Add(key, asset_);
        }
        asset_.Acquire();
    }

    /// <summary>An idle instance, if there is one.</summary>
    public Scenode? TryGet()
    {
        LastAccessTime = ResourceManager.RealtimeSinceStartup;
        while (pool_.TryPop(out var instance))
        {
            ZResGoPool.MarkObjInPool(instance, false);
            if (instance)
                return instance;
            // It went with the scene that it was parked in.
            TotalCount--;
        }
        return null;
    }

    /// <param name="posStay">Keeps the place that the template has; otherwise the caller gives it one.</param>
    public Scenode? Create(Transform? parent, bool posStay) => asset_?.Object is not Scenode template ? null
        : Count(posStay ? VeltObject.Instantiate(template, parent) : VeltObject.Instantiate(template, Parking, Quaternion.Identity, parent), parent);

    /// <inheritdoc cref="Create"/>
    public async VeltTask<Scenode?> CreateAsync(Transform? parent, bool posStay)
    {
        if (asset_?.Object is not Scenode template)
            return null;
        var operation = posStay ? VeltObject.InstantiateAsync(template, parent) : VeltObject.InstantiateAsync(template, parent, Parking, Quaternion.Identity);
        ResourceManager.InstantiateCount++;
        try
        {
            while (!operation.IsDone)
                if (ResourceManager.Priority != EResLoaderPriority.EDefault)
                    operation.Finish();
                else
                    await VeltTask.Yield();
        }
        finally
        {
            ResourceManager.InstantiateCount--;
        }
        return operation.Result is { } instance ? Count(instance, parent) : null;
    }

    Scenode Count(Scenode instance, Transform? parent)
    {
        if (parent == null)
            VeltObject.DontDestroyOnLoad(instance);
        TotalCount++;
        return instance;
    }

    public void BackToPool(Scenode instance, bool posStay, bool parentStay)
    {
        instance.SetActive(false);
        // Components look this up when their parent changes.
        ZResGoPool.MarkObjInPool(instance, true);
        if (!parentStay)
            ZResGoPool.SetToPoolRoot(instance, posStay);
        if (!posStay)
            instance.Transform.Position = Parking;
        pool_.Push(instance);
    }

    public void Destroy(Scenode instance)
    {
        ZResGoPool.MarkObjInPool(instance, false);
        VeltObject.Destroy(instance);
        TotalCount--;
    }

    public void DestroyOneInstance()
    {
        if (pool_.TryPop(out var instance))
            Destroy(instance);
    }

    /// <summary>Destroys idle instances that nobody asked to keep. Templates with a cache level keep theirs.</summary>
    public void Trim()
    {
        while (cacheLevel_ == ECacheLevel.ENone && pool_.Count > DynamicRefCount)
            DestroyOneInstance();
    }

    /// <summary>Changes how many instances are kept ahead of use.</summary>
    public void DynamicDilatation(int count)
    {
        DynamicRefCount += count;
        if (DynamicRefCount < 0)
        {
            ZDebug.LogError("[ZResGoPool]DynamicDilatation error, DynamicRefCount:{0}", DynamicRefCount);
            DynamicRefCount = 0;
        }
        for (; count > 0; count--)
            Acquire();
        for (; count < 0; count++)
            Release();
    }

    /// <summary>Makes the instances that are to be kept, once the template is loaded.</summary>
    public async VeltTask EnsurePreload(uint token, Transform? parent)
    {
        while (!Unused && !IsDone && !ZCancelSource.IsCanceled(token))
            await VeltTask.Yield();
        ZCancelSource.EnsureNotCanceled(token);
        ZCancelSource.ReleaseToken(token);
        while (!Unused && TotalCount < DynamicRefCount && Create(parent, false) is { } instance)
        {
            instance.SetActive(false);
            ZResGoPool.MarkObjInPool(instance, true);
            pool_.Push(instance);
        }
    }

    /// <summary>A template with a cache level is kept for some time after its last user.</summary>
    public void IncreaseExternalRefIfNeeded()
    {
        if (RefCount != 1 || cacheLevel_ == ECacheLevel.ENone || hasAppendExternalRef_)
            return;
        hasAppendExternalRef_ = true;
        RetainRef();
        cacheFrame_ = cacheLevel_ switch
        {
            ECacheLevel.ELow => ResourceManager.LowCacheFrame,
            ECacheLevel.EMiddle => ResourceManager.MediumCacheFrame,
            _ => ResourceManager.HighCacheFrame,
        };
    }

    public void UpdateExternalRefForCache()
    {
        if (!hasAppendExternalRef_ || RefCount != 1 || cacheFrame_-- > 0)
            return;
        hasAppendExternalRef_ = false;
        Release();
    }

    internal override void Interrupt()
    {
        ZResLoader.Instance.GoPool!.Forget(Hash);
        Unload();
    }

    protected override void OnLoad()
    {
        Status = LoadableStatus.Loading;
        ZResLoader.Instance.Add2LoadingQueue(this);
    }

    protected override void OnUsed() => ZResLoader.Instance.GoPool?.GoLruCache?.Remove(Hash);

    /// <summary>One that failed is tried anew by the next who asks.</summary>
    protected override void OnUnused()
    {
        if (Status == LoadableStatus.FailedToLoad)
            Interrupt();
        else
            ZResLoader.Instance.GoPool?.GoLruCache?.Add(Hash);
    }

    protected override void Clear()
    {
        while (pool_.Count > 0)
            DestroyOneInstance();
        asset_?.Release();
        asset_ = null;
        (TotalCount, DynamicRefCount, LastAccessTime) = (0, 0, 0);
        (cacheLevel_, cacheFrame_, hasAppendExternalRef_) = (ECacheLevel.ENone, 0, false);
        base.Clear();
    }

    public override void Recycle() => ZObjectPool<ZResGoContainer>.Shared.Recycle(this);
}
