using DAraz;
using DAraz.Interface;
using DAraz.Pool;
using Orvex.Core;
using Orvex.Utility.Quality;
using VeltEngine;

namespace Orvex.Streaming;

/// <summary>Streams the content of the scene that the player is in.</summary>
public sealed class StreamingManager : ZSingleton<StreamingManager>, ILifecycle, IUpdate, IInitAsync, ILateUpdate
{
    Scene? activeScene_;

    /// <summary>A change of scene holds streaming until player and ground are there.</summary>
    public bool CanUpdate;

    /// <summary>Enough is loaded to show the scene. Each reading counts as a test, so one a frame at most.</summary>
    public bool Ready => EntityManager.PrepareFinish;

    public Scene? ActiveScene => activeScene_;

    public void Init() => QualityListeners.SceneDetail += Follow;

    public VeltTask InitAsync()
    {
        EntityManager.Init();
        return VeltTask.Completed;
    }

    public void Register(StreamingBinder binder, bool init)
    {
        activeScene_?.Recycle();
        activeScene_ = null;
        if (!init)
            return;
        activeScene_ = ZObjectPool<Scene>.Shared.Rent();
        activeScene_.Setup(binder.ScatteredObjData);
    }

    public void UpdateAdditiveScene(StreamingBinder binder, bool init)
    {
        if (activeScene_ != null)
            EntityManager.UpdateAdditiveScene(binder.LayerType, binder.ScatteredObjData, binder.InternalToken, init);
    }

    public void Update(float deltaTime)
    {
        if (CanUpdate)
            activeScene_?.Update(deltaTime);
    }

    public void LateUpdate(float deltaTime) => EntityManager.LateUpdate();

    public VeltTask OpenParkourState(uint token, string parkourSceneFile) => EntityManager.OpenParkour(token, parkourSceneFile);
    public void OpenParkourStateForLua(string parkourSceneFile) => OpenParkourState(ZCancelSource.NeverCancelToken, parkourSceneFile).Forget();
    public void CloseParkourState() => EntityManager.CloseParkour();

    public VeltTask OpenStoryState(uint token, string storySceneFile) => EntityManager.OpenStoryScene(token, storySceneFile);
    public void OpenStoryStateForLua(string storySceneFile) => OpenStoryState(ZCancelSource.NeverCancelToken, storySceneFile).Forget();
    public void CloseStoryState(string storySceneFile) => EntityManager.CloseStoryScene(storySceneFile);
    public void CloseAllStoryState() => EntityManager.CloseAllStoryScene();

    /// <summary>The next scene is streamed as it looks during the festival, if it has such a look.</summary>
    public void OpenFestivalById(int festivalId) => GlobalParameters.FestivalId = festivalId;
    public void CloseFestival() => GlobalParameters.FestivalId = 0;

    /// <summary>Shows or hides a single thing of the scene.</summary>
    public void RefreshSceneObjState(ushort sceneObjectUuid, bool visible)
    {
        if (!GlobalParameters.SceneObjInfo.TryGetValue(sceneObjectUuid, out var uuid))
        {
            SceneObjectCtrlManager.RefreshState(sceneObjectUuid, visible);
            return;
        }
        GlobalParameters.CompleteCullingDependency();
        if (visible)
            GlobalParameters.ForceHideSceneObjectUuids!.TryRemove(uuid, out _);
        else
            GlobalParameters.ForceHideSceneObjectUuids!.TryAdd(uuid, 0);
        GlobalParameters.ForceHideVersion++;
    }

    /// <summary>Textures that come from now on keep to the memory of the grade.</summary>
    static void Follow(QualitySceneDetail detail)
    {
        RenderQuality.MipStreaming = detail.enableStreamingMipmap && GraphicsDevice.SupportsMipStreaming;
        (QualityGradeSetting.MipmapStreamingBudgetSize, QualityGradeSetting.MipmapStreamingMaxReduction) = (detail.memoryBudget, detail.maxLevelReduction);
    }

    public void UnInit()
    {
        QualityListeners.SceneDetail -= Follow;
        activeScene_?.Recycle();
        activeScene_ = null;
        EntityManager.UnInit();
    }
}
