namespace ZResource;

public static partial class ResourceManager
{
    /// <summary>Holds what every other bundle may refer to, shaders above all.</summary>
    const uint BaseBundle = 0;

    internal static Bundle? GetBundle(uint internalId, int priority, bool createIfNotExist)
    {
        if (BundleCache.TryGetValue(internalId, out var bundle) || !createIfNotExist)
            return bundle;
        bundle = ZObjectPool<Bundle>.Shared.Rent();
        // Registered first: bundles may need each other.
        BundleCache.Add(internalId, bundle);
        bundle.Init(internalId, priority);
        return bundle;
    }

    /// <summary>Lists the bundle that holds an address and all that it needs, each once.</summary>
    public static void GetAssetBundleList(uint address, ZList<uint> bundles)
    {
        if (!Provider!.Catalog.GetLocation(address, typeof(VeltObject), out var location))
            return;
        var visited = ZHashSet<uint>.Rent(64);
        Visit(location.DepHash);
        ZHashSet<uint>.Return(ref visited!);

        void Visit(uint bundle)
        {
            if (!visited.Add(bundle))
                return;
            bundles.Add(bundle);
            if (Provider!.GetDependencyIndex(bundle) is var index and >= 0)
                foreach (var dependency in Provider.ProvideDependencies(index))
                    Visit(dependency);
        }
    }

    /// <summary>Opens a bundle from its hot-update file or its package. Null when neither is known.</summary>
    internal static BundleOperation? LoadAssetBundleInternal(uint hash)
    {
        if (IsHotUpdateBundleExist(hash))
            return AssetBundle.LoadFromFileAsync(ZFileWrapper.HotUpdateFile(hash, ".bundle"));
        if (!GetPkgAbInfo(hash, out var entry))
            return null;
        var package = GetPkgLocationByIndex(entry.Index);
        if (package != "")
            return AssetBundle.LoadFromFileAsync(package, 0, entry.Offset);
        ZDebug.LogError("load bundle:{0} from {1}.pkg failed", hash, entry.Index);
        return null;
    }

    /// <summary>Loads the base bundle, which stays until the end.</summary>
    internal static async VeltTask LoadBaseBundle()
    {
        var request = LoadAssetBundleInternal(BaseBundle) ?? throw new FileNotFoundException("No package holds the base bundle.");
        while (!request.IsDone)
            await VeltTask.Yield();
        var bundle = ZObjectPool<Bundle>.Shared.Rent();
        bundle.Adopt(BaseBundle, request.Bundle ?? throw new InvalidDataException("The base bundle cannot be opened."));
        bundle.RetainRef();
        BundleCache.Add(BaseBundle, bundle);
    }
}
