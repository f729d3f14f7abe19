namespace ZResource;

// An instance belongs to whoever asked for it, until it is given back with ReleaseInstance.
public sealed partial class ZResLoader
{
    /// <param name="asyncCreate">Lets the engine make the instance in a later frame.</param>
    /// <param name="posStay">A new instance stands where the template does; otherwise, and for one that was used before, the caller places it.</param>
    /// <returns>Null when there is no such template or it cannot be loaded.</returns>
    public VeltTask<Scenode?> CreateInstanceAsync(ZResAddress address, uint token, int priority = 0, bool allowFail = false,
        bool asyncCreate = false, Transform? parent = null, bool posStay = true) =>
        CreateInstanceAsync(ResourceManager.GetAddressRealHash(address), token, priority, allowFail, asyncCreate, parent, posStay);

    /// <inheritdoc cref="CreateInstanceAsync(ZResAddress, uint, int, bool, bool, Transform, bool)"/>
    public async VeltTask<Scenode?> CreateInstanceAsync(uint address, uint token, int priority = 0, bool allowFail = false,
        bool asyncCreate = false, Transform? parent = null, bool posStay = true)
    {
        if (address == 0)
            ZDebug.LogError("[ZResLoader] LoadAssetAsync with empty address, please check");
        if (address == 0 || ResourceManager.IsResourceInBlacklist(address))
        {
            ZCancelSource.ReleaseToken(token);
            return null;
        }
        if (ZCancelSource.IsCanceled(token))
            throw new ArgumentException($"[ZResLoader] invaid token on InstantiateAsync, token={token}");

        var pool = GoPool!;
        var container = pool.Get(address, priority);
        container.Acquire();
        Scenode? instance = null;
        var handedOut = false;
        try
        {
            while (!container.IsDone)
                await Wait(token);
            if (container.Status != LoadableStatus.SuccessToLoad)
            {
                if (!allowFail)
                    ZDebug.LogError("[ZResLoader] CreateInstanceAsync realAddress:{0} fail", address);
                return null;
            }
            instance = pool.Fetch(container);
            if (instance)
            {
                instance!.Transform.SetParent(parent, posStay);
                instance.SetActive(true);
            }
            else
            {
                while (MustWaitToInstantiate())
                    await Wait(token);
                instance = asyncCreate && ResourceManager.Priority == EResLoaderPriority.EDefault
                    ? await pool.AsyncCreate(container, parent, posStay)
                    : pool.SyncCreate(container, parent, posStay);
                ZCancelSource.EnsureNotCanceled(token);
            }
            handedOut = instance;
            return instance;
        }
        finally
        {
            ZCancelSource.ReleaseToken(token);
            // From here on the instance holds the reference on the container.
            if (!handedOut && instance)
                pool.ReleaseObj(instance, false, false, true);
            else if (!handedOut)
                container.Release();
        }
    }

    static async VeltTask Wait(uint token)
    {
        await VeltTask.Yield();
        ZCancelSource.EnsureNotCanceled(token);
    }

    static bool MustWaitToInstantiate() =>
        ResourceManager.Priority == EResLoaderPriority.EDefault && ResourceManager.InstantiateCount > ResourceManager.MaxInstantiateCount
        || ResourceManager.InstantiateCount > 0 && ResourceManager.Busy();

    /// <summary>Takes an instance back and clears the caller's reference to it.</summary>
    /// <param name="posStay">Leaves it where it is in the world.</param>
    /// <param name="parentStay">Leaves it below its parent.</param>
    /// <param name="useCache">Keeps it for the next user.</param>
    public bool ReleaseInstance(ref Scenode? instance, bool posStay = false, bool parentStay = false, bool useCache = true)
    {
        if (!instance)
            return false;
        if (ResourceManager.Termination)
            return true;
        GoPool!.ReleaseObj(instance, posStay, parentStay, useCache);
        instance = null;
        return true;
    }

    /// <summary>Whether an object is, or belongs to, an instance that waits for its next use.</summary>
    public bool CheckInPool(VeltObject? instance)
    {
        if (!instance)
            return false;
        if (instance is not Scenode node)
            return ZResGoPool.CheckInPool(instance!.InstanceId);
        for (var at = node.Transform; at is not null; at = at.Parent)
            if (ZResGoPool.CheckInPool(at.Scenode.InstanceId))
                return true;
        return false;
    }

    public VeltTask PreloadObject(ZResAddress address, int count, uint token, Transform? parent = null) =>
        GoHolder!.Hold(ResourceManager.GetAddressRealHash(address), count, token, parent);

    public void ReleasePreloadObject(in ZResAddress address, int count) => GoHolder!.ReleaseHold(address, count);

    /// <summary>Preloads many templates. Cancelling the source ends it quietly; what was asked for stays until it is given back.</summary>
    public async VeltTask PreloadObject(Dictionary<string, int> addresses, ZCancelSource source)
    {
        var tasks = new List<VeltTask>(addresses.Count);
        foreach (var (address, count) in addresses)
            tasks.Add(PreloadObject(address, count, source.CreateToken()));
        try
        {
            await VeltTask.WhenAll([.. tasks]);
        }
        catch (ZCancelException)
        {
        }
    }
}
