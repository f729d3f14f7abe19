/*
 * Looks up address hashes in the catalog and turns the locations found into assets and scenes.
 * Where the catalog has no entry the result is null; otherwise an object is rented from the shared
 * pool and initialised with the location. InitAsync has to finish first, since the catalog's
 * tables start empty.
 */
namespace ZResource;

/// <summary>Makes assets and scenes that lie in the bundles of the catalog.</summary>
sealed class AbProvider : IResourceProvider
{
    public ICatalog Catalog { get; } = new ContentCatalogData();

    public VeltTask InitAsync() => Catalog.InitAsync();

    public bool Exist(uint address, Type type)
    {
        ResourceManager.TransferSubAssetTypeToMainAssetType(type, out var mainType);
        return Catalog.GetLocation(address, mainType, out _);
    }

    public Asset? Provide(uint address, uint subAddress, Type type)
    {
        var isSub = ResourceManager.TransferSubAssetTypeToMainAssetType(type, out var mainType);
        if (!Catalog.GetLocation(address, mainType, out var location))
            return null;
        var asset = ZObjectPool<BundledAsset>.Shared.Rent();
        // A sub-asset is located by its main asset's address, and then carries its own hash with
        // the main asset's bundle.
        asset.Init(isSub ? location with { Hash = subAddress } : location, type);
        return asset;
    }

    public Scene? ProvideScene(string address, LoadSceneMode loadMode, bool activateOnLoad, int priority, byte externalFlag)
    {
        if (!Catalog.GetLocation(ResourceManager.GetAddressRealHash(address), typeof(VeltEngine.Scene), out var location))
            return null;
        var scene = ZObjectPool<BundledScene>.Shared.Rent();
        // The lookup knows only hashes, so the scene's address is added as text here.
        scene.Init(location with { InternalId = address }, loadMode, activateOnLoad, priority, externalFlag);
        return scene;
    }

    /// <summary>
    /// Gives -1 for a bundle without dependencies, which must not be passed to ProvideDependencies.
    /// </summary>
    public int GetDependencyIndex(uint key) => Catalog.GetDependency(key);

    public ReadOnlySpan<uint> ProvideDependencies(int index) => Catalog.GetDependencies(index);
}
