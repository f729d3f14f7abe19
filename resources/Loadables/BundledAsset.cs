/*
 * Loads one asset out of a bundle, one step per OnUpdate. OnLoad takes a reference on the bundle
 * and waits in DependentLoading. Once the bundle and its dependencies are complete, an engine
 * request starts, and its result goes to OnLoaded. OnUnload gives the bundle back.
 */
using System.Globalization;

namespace ZResource;

sealed class BundledAsset : Asset
{
    AssetOperation? request_;
    Bundle? mainBundle_;

    /// <summary>
    /// A running request is polled even when CanUpdateUnderFrameCtrl is false, so a full
    /// AssetRequestCount can still go down.
    /// </summary>
    public override bool IgnoreFrameCtrl => request_ != null;

    public override bool CanUpdateUnderFrameCtrl =>
        !ResourceManager.CurrentFrameForUnloadAssetBundles && ResourceManager.AssetRequestCount < ResourceManager.MaxAssetRequestCount;

    public override void OnUpdate()
    {
        if (Status == LoadableStatus.DependentLoading)
            StartWhenBundleIsReady();
        else if (Status == LoadableStatus.Loading && request_!.IsDone)
        {
            var loaded = request_.Asset;
            request_ = null;
            ResourceManager.AssetRequestCount--;
            ReleaseRef();
            OnLoaded(loaded);
        }
    }

    protected override void OnLoad()
    {
        mainBundle_ = ResourceManager.GetBundle(DepHash, BasePriority, true)!;
        mainBundle_.Acquire();
        Status = LoadableStatus.DependentLoading;
        base.OnLoad();
    }

    void StartWhenBundleIsReady()
    {
        if (!mainBundle_!.CheckDependenciesComplete())
            return;
        if (!mainBundle_.AssetBundle)
        {
            Finish("assetBundle == null");
            return;
        }
        Status = LoadableStatus.Loading;
        request_ = mainBundle_.AssetBundle!.LoadAssetAsync(RealAssetHash.ToString(CultureInfo.InvariantCulture), Type!);
        AdditionPriority = StartedPriority;
        ResourceManager.AssetRequestCount++;
        // Together with the queue's reference this keeps RefCount at 2 when all users let go, so
        // LoadingQueue polls on until the request is done and AssetRequestCount is lowered.
        RetainRef();
    }

    protected override void OnUnload()
    {
        mainBundle_?.Release();
        mainBundle_ = null;
        request_ = null;
        base.OnUnload();
    }

    public override void Recycle() => ZObjectPool<BundledAsset>.Shared.Recycle(this);
}
