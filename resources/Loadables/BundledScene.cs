/*
 * Loads a scene from its bundle, one step per OnUpdate. OnLoad takes a reference on the bundle;
 * when that and its dependencies are complete, the engine's scene operation starts, and Enter runs
 * once it is done. A missing bundle or operation ends loading as a failure through Finish.
 */
using System.Globalization;

namespace ZResource;

sealed class BundledScene : Scene
{
    Bundle? mainBundle_;

    public override void OnUpdate()
    {
        if (Status == LoadableStatus.DependentLoading)
            StartWhenBundleIsReady();
        else if (Status == LoadableStatus.Loading && Op!.IsDone)
            Enter();
    }

    protected override void OnLoad()
    {
        mainBundle_ = ResourceManager.GetBundle(DepHash, BasePriority, true)!;
        mainBundle_.Acquire();
        Status = LoadableStatus.DependentLoading;
    }

    void StartWhenBundleIsReady()
    {
        if (!mainBundle_!.CheckDependenciesComplete())
            return;
        if (!mainBundle_.AssetBundle)
            Finish("assetBundle == null");
        else if ((Op = SceneManager.LoadSceneAsync(Hash.ToString(CultureInfo.InvariantCulture), LoadMode)) == null)
            Finish("operation == null");
        else
        {
            Op.Priority = Priority;
            Status = LoadableStatus.Loading;
        }
    }

    void Enter()
    {
        RawScene = Op!.Scene;
        // The operation also ends when the scene's content is damaged.
        Finish(RawScene.IsValid ? null : "scene == null");
        if (RawScene.IsValid && LoadMode == LoadSceneMode.Additive && ActivateOnLoad)
            SceneManager.SetActiveScene(RawScene);
    }

    protected override void OnUnload()
    {
        Op?.Cancel();
        // Must come before the base call, which unloads the scene through Op and then recycles
        // this object. Clear does not reset mainBundle_, so the field would otherwise go into the
        // pool still set.
        mainBundle_?.Release();
        mainBundle_ = null;
        base.OnUnload();
    }

    public override void Recycle() => ZObjectPool<BundledScene>.Shared.Recycle(this);
}
