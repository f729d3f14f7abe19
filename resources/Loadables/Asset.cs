/*
 * Base of the loaded objects that are shared by reference count. OnLoad queues the asset, and the
 * loading code of a subclass ends in OnLoaded, which registers the object and finishes. Without
 * users the asset waits in LruAssetCache, from which OnUsed fetches it back.
 */
namespace ZResource;

/// <summary>A loaded object of the engine, known to all who use it by its instance id.</summary>
public abstract class Asset : Loadable
{
    int instanceId_;

    /// <summary>Null until it is loaded, and after a failure.</summary>
    public VeltObject? Object { get; private set; }

    /// <summary>The kind that was asked for first.</summary>
    public Type? Type { get; private set; }

    /// <summary>Under what its bundle knows it.</summary>
    public uint RealAssetHash { get; private set; }

    /// <summary>
    /// Needs the Type from Init. AssetKey widens it to the ancestor right below VeltObject, so
    /// related types find the same asset.
    /// </summary>
    internal AssetKey Key => new(Hash, Type!);

    public void Init(in ResourceLocation location, Type type)
    {
        (Hash, DepHash, RealAssetHash) = (location.Hash, location.DepHash, location.RealAssetHash);
        Type = type;
    }

    protected void OnLoaded(VeltObject? target)
    {
        if (!target)
        {
            Finish("asset == null");
            return;
        }
        // Registered and stored before Finish, so that whoever sees the asset done also finds its
        // object.
        ResourceManager.AssetRefToAsset.Add(target!.InstanceId, this);
        (Object, instanceId_) = (target, target.InstanceId);
        Finish();
        if (Type == typeof(SpriteAtlas))
            AtlasManager.Register(Hash, this);
    }

    internal override void Interrupt()
    {
        ResourceManager.LruAssetCache!.Remove(this);
        // Before Unload, which leads to Recycle, while Hash and Type still make up the key.
        ResourceManager.AssetCache.Remove(Key);
        Unload();
    }

    protected override void OnLoad() => ZResLoader.Instance.Add2LoadingQueue(this);

    protected override void OnUsed() => ResourceManager.LruAssetCache!.Remove(this);

    protected override void OnUnused()
    {
        if (ResourceManager.Termination)
            Unload();
        else if (Status == LoadableStatus.FailedToLoad)
            Interrupt();
        else
            ResourceManager.LruAssetCache!.Add(this);
    }

    protected override void OnUnload()
    {
        ResourceManager.AssetRefToAsset.Remove(instanceId_);
        if (Type == typeof(SpriteAtlas))
            AtlasManager.UnRegister(Hash);
        Recycle();
    }

    protected override void Clear()
    {
        base.Clear();
        (Object, Type, instanceId_, RealAssetHash) = (null, null, 0, 0);
    }
}
