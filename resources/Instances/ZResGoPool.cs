/*
 * Lends out instances of templates and takes them back, with one ZResGoContainer per address. An
 * instance comes from Fetch, SyncCreate or AsyncCreate, is tied to its container by MarkObj, and
 * returns through ReleaseObj, which also drops the reference held for it. Update thins out idle
 * instances little by little and lets GoLruCache retire containers without users. Retiring ends in
 * OnRetire, which unloads the container.
 */
namespace ZResource;

/// <summary>The templates that instances were asked of, and the instances themselves. Unused templates wait before they go.</summary>
sealed class ZResGoPool : ILifecycle, IUpdate
{
    /// <summary>So many idle instances of a template are left alone.</summary>
    const int MAX_STAY_COUNT = 8;

    /// <summary>
    /// Counted per container, so several templates can each lose this many in one update.
    /// </summary>
    const int DestroyedPerUpdate = 3;
    const float IdleTime = 30;
    const int LruCapacity = 64, RetirePerFrame = 10;
    const float RetireTime = 30, LowMemoryRetireTime = 10;

    readonly Dictionary<uint, ZResGoContainer> containers_ = new(1024);
    /// <summary>
    /// Leads from the id of an instance in use to its container. ReleaseObj takes the entry out, so
    /// idle instances have none.
    /// </summary>
    readonly Dictionary<int, ZResGoContainer> instanceId2Address_ = new(8419);
    /// <summary>
    /// Ids of the idle instances, kept by MarkObjInPool and asked by CheckInPool.
    /// </summary>
    readonly HashSet<int> pooledObjects_ = new(512);

    internal ZLruCache<uint>? GoLruCache;

    /// <summary>
    /// The retire time is chosen here once; a later change of IsLowMemory does not alter it.
    /// </summary>
    public void Init() => GoLruCache = ZLruCache<uint>.Rent(OnRetire, 0, LruCapacity,
        ResourceManager.IsLowMemory ? LowMemoryRetireTime : RetireTime, RetirePerFrame, true, null);

    public void UnInit()
    {
        ZLruCache<uint>.Return(ref GoLruCache, false);
        containers_.Clear();
        instanceId2Address_.Clear();
    }

    public void Update(float deltaTime)
    {
        foreach (var container in containers_.Values)
        {
            // A cached template holds one reference on itself, and its countdown runs only while
            // that is the last one. From 1800 it is released in the 1801st such update.
            container.UpdateExternalRefForCache();
            if (!DestroyIdle(container))
                break;
        }
        if (ResourceManager.OnLowMemory)
            TryTrim();
        GoLruCache!.TryRetire();
    }

    /// <returns>False when the frame has done enough.</returns>
    static bool DestroyIdle(ZResGoContainer container)
    {
        // Unused containers are left to GoLruCache. The idle time counts from the last attempt to
        // fetch an instance, not from the last return.
        if (container.Unused || container.FreeCount <= MAX_STAY_COUNT || ResourceManager.RealtimeSinceStartup - container.LastAccessTime <= IdleTime)
            return true;
        // With 14 idle instances and 2 kept for preloading, FreeCount is 12: one update destroys
        // 3, the next 1, and 8 stay.
        for (var destroyed = 0; destroyed < DestroyedPerUpdate && container.FreeCount > MAX_STAY_COUNT; destroyed++)
        {
            container.DestroyOneInstance();
            if (ResourceManager.Busy())
                return false;
        }
        return true;
    }

    /// <summary>
    /// Goes further than DestroyIdle: neither the idle time, MAX_STAY_COUNT nor the frame's load
    /// holds it back.
    /// </summary>
    public void TryTrim()
    {
        foreach (var container in containers_.Values)
            if (container.IsDone)
                container.Trim();
    }

    public void TrimCache()
    {
        TryTrim();
        GoLruCache!.TryTrim();
    }

    /// <summary>
    /// The priority counts only for a new container. No reference is added here; that is up to the
    /// caller.
    /// </summary>
    public ZResGoContainer Get(uint address, int priority)
    {
        if (!containers_.TryGetValue(address, out var container))
            containers_.Add(address, container = ZResGoContainer.Rent(address, ZResLoader.SpreadPriority(priority, address)));
        return container;
    }

    public ZResGoContainer? TryGetObjContainer(uint address) => containers_.GetValueOrDefault(address);

    /// <summary>An idle instance, if there is one.</summary>
    public Scenode? Fetch(ZResGoContainer container) => MarkObj(container.TryGet(), container);

    /// <summary>
    /// Null as long as the template is not loaded, and after it failed.
    /// </summary>
    public Scenode? SyncCreate(ZResGoContainer container, Transform? parent, bool posStay) => MarkObj(container.Create(parent, posStay), container);

    public async VeltTask<Scenode?> AsyncCreate(ZResGoContainer container, Transform? parent, bool posStay) =>
        MarkObj(await container.CreateAsync(parent, posStay), container);

    /// <summary>
    /// The user's reference must be held by now: IncreaseExternalRefIfNeeded adds the one for
    /// caching only at a RefCount of exactly 1.
    /// </summary>
    Scenode? MarkObj(Scenode? instance, ZResGoContainer container)
    {
        if (!instance)
            return null;
        instanceId2Address_[instance!.InstanceId] = container;
        container.IncreaseExternalRefIfNeeded();
        return instance;
    }

    /// <summary>Takes an instance back. One that the pool does not know stays as it is: it may be parked already.</summary>
    public void ReleaseObj(Scenode? instance, bool posStay, bool parentStay, bool useCache)
    {
        if (!instance)
        {
            ZDebug.LogError("[ZResGoPool]ReleaseObj obj is null");
            return;
        }
        // Removing the entry also stops a second return of the same instance, which would
        // otherwise release the container twice.
        if (!instanceId2Address_.Remove(instance!.InstanceId, out var container))
        {
            ZDebug.LogError("[ZResGoPool]GetObjAddress container not found, scenode={0} instanceId={1}", instance, instance.InstanceId);
            return;
        }
        if (useCache)
            container.BackToPool(instance, posStay, parentStay);
        else
            container.Destroy(instance);
        // Last, because it may be the final reference, and the container must have dealt with the
        // instance before it counts as unused.
        container.Release();
    }

    internal static void SetToPoolRoot(Scenode instance, bool worldPosStay)
    {
        instance.Transform.SetParent(null);
        if (worldPosStay)
            return;
        instance.Transform.LocalScale = Vector3.One;
        instance.Transform.SetLocalPositionAndRotation(default, Quaternion.Identity);
    }

    internal static void MarkObjInPool(Scenode instance, bool inPool)
    {
        if (ZResLoader.Instance.GoPool is not { } pool)
            return;
        if (inPool)
            pool.pooledObjects_.Add(instance.InstanceId);
        else
            pool.pooledObjects_.Remove(instance.InstanceId);
    }

    public static bool CheckInPool(int instanceId) => ZResLoader.Instance.GoPool?.pooledObjects_.Contains(instanceId) == true;

    /// <summary>
    /// Unloads nothing; the container that calls it does so itself. Leaving GoLruCache as well
    /// keeps OnRetire from being called for an address that is gone.
    /// </summary>
    internal void Forget(uint address)
    {
        GoLruCache!.Remove(address);
        containers_.Remove(address);
    }

    void OnRetire(uint address)
    {
        // Taken out before it is unloaded, so the next Get rents a new container.
        if (containers_.Remove(address, out var container))
            container.Unload();
        else
            ZDebug.LogError("GOPool OnRetire cannot find {0}", address);
    }
}
