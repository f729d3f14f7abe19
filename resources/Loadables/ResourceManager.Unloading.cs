namespace ZResource;

// Unloading a bundle is dear and stops all loading, so it waits for a frame of its own. Until then the bundle can be taken back.
public static partial class ResourceManager
{
    const int MAX_UNLOAD_ASSETBUNDLE_PER_FRAME = 20;
    const int LongestStreamingWait = 180;

    // By bundle hash; the entry added first is the oldest.
    static readonly OrderedDictionary<uint, DelayHandleAssetBundleRequest> abUnloadQueue_ = new(512);
    static int unLoadingRequestCount_;

    /// <summary>How many bundles wait to be unloaded or are being unloaded.</summary>
    internal static int UnloadQueueLength => abUnloadQueue_.Count;

    static void OnRetireBundle(Bundle bundle)
    {
        if (!BundleCache.ContainsKey(bundle.Hash))
        {
            ZDebug.LogError("[ZResLoader] Release Bundle fail:{0} ", bundle.Hash);
            return;
        }
        if (bundle.AssetBundle)
            abUnloadQueue_[bundle.Hash] = new(bundle.AssetBundle!);
        bundle.Unload();
    }

    static void OnUnloadBundle(Bundle bundle) => bundle.Unload();

    /// <summary>Takes back a bundle that was not unloaded yet.</summary>
    /// <returns>True when it is being unloaded, and whoever wants it has to wait.</returns>
    internal static bool TryStealBundle(uint hash, out AssetBundle? bundle)
    {
        bundle = null;
        if (!abUnloadQueue_.TryGetValue(hash, out var request))
            return false;
        if (request.Operation != null)
            return true;
        bundle = request.Bundle;
        abUnloadQueue_.Remove(hash);
        return false;
    }

    /// <summary>Unloads all that waits and ends when the engine is through with it.</summary>
    public static async VeltTask WaitingUnloadingTasks()
    {
        await VeltTask.NextFrame();
        for (var frames = 0; abUnloadQueue_.Count > 0 && Texture.StreamingLoading > 0 && frames < LongestStreamingWait; frames++)
            await VeltTask.NextFrame();
        for (var i = 0; i < abUnloadQueue_.Count; i++)
            StartUnloading(i);
        await VeltTask.DelayFrame(3);
    }

    static void UpdateAssetBundleUnloadingCount()
    {
        unLoadingRequestCount_ = 0;
        for (var i = abUnloadQueue_.Count - 1; i >= 0; i--)
            if (abUnloadQueue_.GetAt(i).Value.Operation is { } operation)
            {
                if (operation.IsDone)
                    abUnloadQueue_.RemoveAt(i);
                else
                    unLoadingRequestCount_++;
            }
    }

    static void HandleUnusedAssetBundles()
    {
        for (var i = 0; i < abUnloadQueue_.Count; i++)
        {
            StartUnloading(i);
            if (unLoadingRequestCount_ > MAX_UNLOAD_ASSETBUNDLE_PER_FRAME || Busy())
                return;
        }
    }

    static void StartUnloading(int index)
    {
        var request = abUnloadQueue_.GetAt(index).Value;
        if (request.Operation != null)
            return;
        var operation = request.Bundle.UnloadAsync(true);
        operation.Priority = -1;
        abUnloadQueue_.SetAt(index, request with { Operation = operation });
        unLoadingRequestCount_++;
    }
}
