using DAraz;
using Halvor.Rendering;
using Orvex.Core;
using Orvex.Physx;
using Orvex.Streaming;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using VeltEngine;
using ZResource;

namespace Orvex;

/// <summary>Brings in what a scene consists of, and what lies around the player's new place in it.</summary>
public sealed class SceneLoader
{
    const string EmptyScene = "scenes/empty";
    const int LeastFrameRate = 60, FirstOfAll = 100, FramesBetweenPhysicsChecks = 5;

    /// <summary>Not 0 while the file of a scene is not there yet, also after a load that was cancelled.</summary>
    int loadingNewSceneId;

    public ESceneLoaderState State { get; private set; }

    /// <param name="isShortTp">The new place can be seen from the old one: nearly everything is there already.</param>
    public async VeltTask ForceLoad(int sceneId, bool isSameScene, bool isShortTp, ZCancelSource source)
    {
        State = ESceneLoaderState.ENone;
        var (isSlow, priority) = (Application.TargetFrameRate is not -1 and < LeastFrameRate, GameContext.BackgroundLoadingHighPriority);
        LoadingProgress.Report(LoadingProgress.PROGRESS_BEGIN_LOADSCENE);
        if (isSlow)
            Application.TargetFrameRate = LeastFrameRate;
        GameContext.BackgroundLoadingHighPriority = true;
        try
        {
            await Load(sceneId, isSameScene, isShortTp, source);
            LoadEnd();
        }
        finally
        {
            // The next one may be short and rely on what is there.
            StreamingManager.Instance.CanUpdate = true;
            GameContext.BackgroundLoadingHighPriority = priority;
            // The player may have come back from a rest meanwhile.
            if (isSlow)
                QualityGradeSetting.ApplyCurrentFrameRate();
        }
        LoadingProgress.Report(LoadingProgress.PROGRESS_ALL_SCENE_COMPLETE);
    }

    async VeltTask Load(int sceneId, bool isSameScene, bool isShortTp, ZCancelSource source)
    {
        // Nothing is streamed round a place that is being left.
        if (!isShortTp)
            StreamingManager.Instance.CanUpdate = false;
        if (!isSameScene)
            TerrainsMgr.Instance.UnloadTerrain();
        if (!isSameScene || loadingNewSceneId != 0)
        {
            loadingNewSceneId = sceneId;
            await LoadNewSceneFile(sceneId, source);
            LoadingProgress.Report(LoadingProgress.PROGRESS_SCENE_COMPLETE);
            await LoadVegetation(source);
            LoadingProgress.Report(LoadingProgress.PROGRESS_VEGETATION_COMPLETE);
            loadingNewSceneId = 0;
        }
        await LoadPlayer(source);
        LoadingProgress.Report(LoadingProgress.PROGRESS_PLAYER_COMPLETE);
        var startPos = GetStartPosition();
        await LoadTerrain(startPos, sceneId, source);
        LoadingProgress.Report(LoadingProgress.PROGRESS_TERRAIN_COMPLETE);
        await LoadPhysics(startPos, source);
        LoadingProgress.Report(LoadingProgress.PROGRESS_STREAMING_PHYSICS_COMPLETE);
        await WaitForPhysicsLoaded(startPos, source);
        LoadingProgress.Report(LoadingProgress.PROGRESS_ALL_PHYSICS_COMPLETE);
        if (isShortTp)
            return;
        await LoadStreaming(source);
        LoadingProgress.Report(LoadingProgress.PROGRESS_STREAMING_COMPLETE);
        await ZResLoader.Instance.Trim();
        EnsureGoesOn(source);
        ZShadowCachePass.Instance?.forceUpdateAll = true;
        GlobalParameters.ForceCollectGarbage();
    }

    async VeltTask LoadNewSceneFile(int sceneId, ZCancelSource source)
    {
        // The old scene is gone before the new one needs its room.
        await ZResLoader.Instance.LoadSceneAsync(EmptyScene, source.CreateToken(), LoadSceneMode.Single, priority: FirstOfAll);
        await GlobalParameters.TrimResources();
        EnsureGoesOn(source);
        var file = SceneMgr.GetSceneFile(sceneId, out _);
        if (await ZResLoader.Instance.LoadSceneAsync(file, source.CreateToken(), LoadSceneMode.Single, priority: FirstOfAll) < 0)
            throw new FileNotFoundException($"The scene {sceneId} cannot be loaded from {file}");
        SceneBlockMgr.Instance.InitSceneBlock();
        if (SceneDimensionMgr.Instance.Mono is { } dimensions)
        {
            dimensions.SetSceneFile(file);
            await dimensions.InitSceneDimension();
            EnsureGoesOn(source);
        }
    }

    async VeltTask LoadVegetation(ZCancelSource source)
    {
        State = ESceneLoaderState.EVegetation;
        await ZVegetationMgr.Instance.Preload(ZResLoader.Instance.GetMainSceneName(), source.CreateToken());
        EnsureGoesOn(source);
    }

    /// <summary>A body that cannot be loaded holds nobody up.</summary>
    VeltTask LoadPlayer(ZCancelSource source)
    {
        State = ESceneLoaderState.EPlayer;
        return ZTaskUtils.WaitUntil(static () => ZEntityMgr.Instance.PlayerEnt?.Model is not { Loaded: false, LoadErr: false }, source.CreateToken(), 1);
    }

    /// <summary>The ground as it is seen, with its plants.</summary>
    async VeltTask LoadTerrain(Vector3 startPos, int sceneId, ZCancelSource source)
    {
        if (ZEntityMgr.Instance.MainEnt != null && Camera.Main is { } camera)
            camera.Transform.Position = startPos;
        ZVegetationMgr.Instance.GrowAround(startPos);
        State = ESceneLoaderState.ETerrain;
        await TerrainsMgr.Instance.PreLoad(startPos, sceneId);
        EnsureGoesOn(source);
    }

    /// <summary>The ground as it carries the player.</summary>
    async VeltTask LoadPhysics(Vector3 startPos, ZCancelSource source)
    {
        State = ESceneLoaderState.EPhysics;
        await GamePhysics.Instance.EnsureLoadedAsync(startPos);
        EnsureGoesOn(source);
    }

    static VeltTask WaitForPhysicsLoaded(Vector3 startPos, ZCancelSource source) =>
        ZTaskUtils.WaitUntil(() => GamePhysics.Instance.IsLoaded(startPos), source.CreateToken(), FramesBetweenPhysicsChecks);

    VeltTask LoadStreaming(ZCancelSource source)
    {
        State = ESceneLoaderState.EStreaming;
        StreamingManager.Instance.CanUpdate = true;
        return ZTaskUtils.WaitUntil(static () => StreamingManager.Instance.Ready && ZVegetationMgr.Instance.IsGrown, source.CreateToken(), 1);
    }

    static Vector3 GetStartPosition() => ZEntityMgr.Instance.MainEnt?.GetLocalAttrVirtualPos() ?? default;

    void LoadEnd() => State = ESceneLoaderState.ELoadEnd;

    static void EnsureGoesOn(ZCancelSource source)
    {
        if (source.IsClosed)
            throw ZCancelSource.CancelException;
    }
}
