/*
 * Loads the meshes and materials that levels use and gives them back when nobody does.
 * StreamingQuarnResourceCache holds the state and the number of users of each asset, and collects
 * in NeedCheckAssetIndex those to look at again. Each frame updateGraphicsRequiredResource takes
 * some of these, and Check starts a load, releases the asset or, for a material, notes a time.
 * ReleaseOldMaterials runs later in the same frame and releases materials whose time is up and
 * that still have no users.
 */
using DAraz;
using Orvex.Streaming.Quarn;
using VeltEngine;
using ZResource;

namespace Orvex.Streaming;

// Meshes and materials, loaded as levels ask for them.
partial class EntityManager
{
    const int LoadPriority = 5000;

    /// <summary>Seconds that a material stays after its last use.</summary>
    const float MaterialStay = 1;

    static readonly ZCancelSource globalSource_ = ZCancelSource.Rent();
    static readonly Dictionary<int, uint> loadingTokens_ = [];
    /// <summary>
    /// Asset index to the RealtimeSinceStartup after which it may go: unused at 12.0 gives 13.0.
    /// </summary>
    static readonly Dictionary<int, float> postReleaseMaterials_ = new(256);
    static readonly List<int> due_ = [];
    static int loadingAssetCount_;

    static void updateGraphicsRequiredResource()
    {
        var changed = StreamingQuarnResourceCache.NeedCheckAssetIndex;
        // Each asset looked at costs one, even if it is only released. With a maximum of 10 and 7
        // loads under way, three are looked at and the others stay in the set for a later frame.
        for (var budget = ResourceManager.MaxAssetRequestCount - loadingAssetCount_; budget > 0 && changed.Count > 0; budget--)
        {
            var asset = First(changed);
            changed.Remove(asset);
            Check(asset);
        }
    }

    static int First(HashSet<int> set)
    {
        foreach (var item in set)
            return item;
        return -1;
    }

    static void Check(int asset)
    {
        var state = StreamingQuarnResourceCache.StateOf(asset);
        if (StreamingQuarnResourceCache.UsersOf(asset) > 0)
        {
            postReleaseMaterials_.Remove(asset);
            if (state == EStreamingResourceState.ENone)
                load(asset).Forget();
        }
        else if (!StreamingQuarnConf.AssetIsMesh[asset] && state == EStreamingResourceState.EComplete)
            // It may well come back into view.
            postReleaseMaterials_[asset] = Time.RealtimeSinceStartup + MaterialStay;
        else if (state != EStreamingResourceState.ENone)
            Release(asset);
    }

    static async VeltTask load(int asset)
    {
        StreamingQuarnResourceCache.BeginLoading(asset);
        var (address, token) = (StreamingQuarnConf.AddressOf(asset), globalSource_.CreateToken());
        // Kept while the load runs, so that Release can cancel it.
        loadingTokens_[asset] = token;
        loadingAssetCount_++;
        try
        {
            VeltObject? loaded = StreamingQuarnConf.AssetIsMesh[asset]
                ? await ZResLoader.Instance.LoadAssetAsync<Mesh>(address, token, LoadPriority)
                : await ZResLoader.Instance.LoadAssetAsync<Material>(address, token, LoadPriority);
            loadingTokens_.Remove(asset);
            StreamingQuarnResourceCache.Put(loaded, asset);
        }
        catch (ZCancelException)
        {
        }
        finally
        {
            // Cancelled and failed loads give their place back here too.
            loadingAssetCount_--;
        }
    }

    static void Release(int asset)
    {
        if (loadingTokens_.Remove(asset, out var token))
            globalSource_.CancelToken(token);
        if (StreamingQuarnResourceCache.Drop(asset) is { } loaded)
            Unload(loaded);
    }

    static void Unload(VeltObject loaded) => ZResLoader.Instance.ReleaseAsset(ref loaded!);

    static void ReleaseOldMaterials()
    {
        if (postReleaseMaterials_.Count == 0)
            return;
        foreach (var (asset, time) in postReleaseMaterials_)
            if (time < Time.RealtimeSinceStartup)
                due_.Add(asset);
        // A second pass, so that the dictionary is not changed while it is read.
        foreach (var asset in due_)
        {
            postReleaseMaterials_.Remove(asset);
            // A level may have taken it again without anybody having looked yet.
            if (StreamingQuarnResourceCache.UsersOf(asset) == 0)
                Release(asset);
        }
        due_.Clear();
    }

    static void ClearResources()
    {
        // loadingAssetCount_ is not reset here, because each load under way still lowers it when
        // it ends.
        globalSource_.CancelAll();
        loadingTokens_.Clear();
        postReleaseMaterials_.Clear();
        StreamingQuarnResourceCache.Clear(Unload);
    }
}
