namespace ZResource;

// An object that was handed out is shared and carries one reference, which its user gives back with ReleaseAsset.
public sealed partial class ZResLoader
{
    const uint HighestPriority = (uint)LoadingPriority.EMax;

    /// <summary>Spreads requests of equal urgency, always in the same way.</summary>
    internal static int SpreadPriority(int priority, uint address) => priority + (int)address % 431;

    /// <param name="priority">From 0 to <see cref="LoadingPriority.EMax"/>, more is sooner.</param>
    /// <param name="allowFail">A missing asset is no error.</param>
    /// <returns>Null when there is no such asset or it cannot be loaded.</returns>
    public VeltTask<T?> LoadAssetAsync<T>(ZResAddress address, uint token, int priority = 0, bool allowFail = false) where T : VeltObject =>
        LoadAssetAsync<T>(ResourceManager.GetAddressRealHash(address), token, priority, allowFail, address);

    /// <inheritdoc cref="LoadAssetAsync{T}(ZResAddress, uint, int, bool)"/>
    public VeltTask<T?> LoadAssetAsync<T>(uint address, uint token, int priority = 0, bool allowFail = false) where T : VeltObject =>
        LoadAssetAsync<T>(address, token, priority, allowFail, default);

    VeltTask<T?> LoadAssetAsync<T>(uint address, uint token, int priority, bool allowFail, ZResAddress debugAddress) where T : VeltObject
    {
        if (ZCancelSource.IsCanceled(token))
            return VeltTask<T?>.FromException(new ArgumentException($"[ZResLoader] invaid token on LoadAssetAsync, token={token}"));
        if ((uint)priority > HighestPriority)
        {
            ZCancelSource.ReleaseToken(token);
            return VeltTask<T?>.FromException(new ArgumentException($"[ZResLoader] priority not legal priority:{priority}"));
        }
        if (Find(address, typeof(T), priority, allowFail, debugAddress) is not { } asset)
        {
            ZCancelSource.ReleaseToken(token);
            return default;
        }
        asset.Acquire();
        if (!asset.IsDone)
            return Wait<T>(asset, address, token);
        ZCancelSource.ReleaseToken(token);
        return VeltTask<T?>.FromResult(Take<T>(asset, address));
    }

    /// <summary>The asset as it is registered, or a new one. For a sprite that lies in an atlas it is the atlas.</summary>
    static Asset? Find(uint address, Type type, int priority, bool allowFail, in ZResAddress debugAddress)
    {
        if (address == 0)
        {
            ZDebug.LogError("[ZResLoader] LoadAssetAsync with empty address, please check");
            return null;
        }
        if (ResourceManager.IsResourceInBlacklist(address))
            return null;
        var mainAddress = address;
        if (type == typeof(Sprite))
        {
            if (ResourceManager.Sprite2Atlas.TryGetValue(address, out var inAtlas))
                (mainAddress, address, type) = (inAtlas.Atlas, inAtlas.Atlas, typeof(SpriteAtlas));
            else
                address = ResourceManager.GetSubAssetAddressHash(address, type);
        }
        var key = new AssetKey(address, type);
        if (ResourceManager.AssetCache.TryGetValue(key, out var asset))
            return asset;
        asset = ResourceManager.Provider!.Provide(mainAddress, address, type);
        if (asset != null)
        {
            asset.BasePriority = SpreadPriority(priority, address);
            ResourceManager.AssetCache.Add(key, asset);
        }
        else if (!allowFail)
            ZDebug.LogError("[ZResLoader] LoadAssetAsync debugAddress:{0} realAddress:{1} fail, asset not exist", debugAddress.ToString(), address);
        return asset;
    }

    static async VeltTask<T?> Wait<T>(Asset asset, uint address, uint token) where T : VeltObject
    {
        while (!asset.IsDone && !ZCancelSource.IsCanceled(token))
            await VeltTask.Yield();
        if (ZCancelSource.IsCanceled(token))
        {
            asset.Release();
            throw ZCancelSource.CancelException;
        }
        ZCancelSource.ReleaseToken(token);
        return Take<T>(asset, address);
    }

    /// <summary>What was asked for by an address, from its loaded asset. With it goes the caller's reference.</summary>
    static T? Take<T>(Asset asset, uint address) where T : VeltObject
    {
        var loaded = asset.Type == typeof(SpriteAtlas) && typeof(T) == typeof(Sprite)
            ? AtlasManager.GetSprite(asset.Hash, ResourceManager.Sprite2Atlas[address].Name) : asset.Object;
        if (loaded is T wanted && wanted)
            return wanted;
        var reason = asset.ErrorMsg ?? $"it has no {typeof(T).Name}";
        ZDebug.LogError("[ZResLoader] LoadAssetAsync realAddress:{0} fail, reason:{1}", asset.Hash, reason);
        asset.Release();
        return null;
    }

    /// <summary>Gives an object back and clears the caller's reference to it.</summary>
    public bool ReleaseAsset<T>(ref T? asset) where T : VeltObject
    {
        if (!asset)
            return false;
        if (ResourceManager.Termination)
            return true;
        var known = ResourceManager.AssetRefToAsset.TryGetValue(asset!.InstanceId, out var owner);
        if (known)
            owner!.Release();
        else
            ZDebug.LogError("[ZResLoader] ReleaseAsset fail, asset not in record {0}", asset);
        asset = null;
        return known;
    }

    /// <summary>Loads nothing.</summary>
    public bool ExistAsset<T>(in ZResAddress address) where T : VeltObject =>
        ResourceManager.Provider!.Exist(ResourceManager.GetAddressRealHash(address), typeof(T));

    /// <summary>Keeps an asset loaded until <see cref="UnHoldAsset(in ZResAddress)"/>.</summary>
    public VeltTask HoldAsset<T>(ZResAddress address, uint token) where T : VeltObject =>
        HoldAsset<T>(ResourceManager.GetAddressRealHash(address), token);

    /// <inheritdoc cref="HoldAsset{T}(ZResAddress, uint)"/>
    public VeltTask HoldAsset<T>(uint address, uint token) where T : VeltObject => AssetHolder!.Hold<T>(address, token);

    public void UnHoldAsset(in ZResAddress address) => UnHoldAsset(ResourceManager.GetAddressRealHash(address));

    public void UnHoldAsset(uint address)
    {
        if (!ResourceManager.Termination)
            AssetHolder!.UnHold(address);
    }

    /// <summary>A sprite of an atlas that is loaded already.</summary>
    public Sprite? LoadSpriteDirect(uint address)
    {
        if (!ResourceManager.Sprite2Atlas.TryGetValue(address, out var inAtlas))
        {
            ZDebug.LogError("[ZResLoader] LoadAssetAsync with error address, please check SpriteAddress:{0}", address);
            return null;
        }
        if (!ResourceManager.AssetCache.TryGetValue(new(inAtlas.Atlas, typeof(SpriteAtlas)), out var atlas) || atlas.Status != LoadableStatus.SuccessToLoad)
            throw new ArgumentException($"[ZResLoader] LoadSprite failed, atlas not loaded at all  {address}");
        atlas.Acquire();
        return Take<Sprite>(atlas, address);
    }
}
