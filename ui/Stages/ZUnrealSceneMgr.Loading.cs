/*
 * Loads a scene, keeps it by its address and moves the camera to it and back. LoadScene hides the
 * present scene, finds or makes the next one and lets Place put it, still hidden, at the player's
 * position; InitSceneCamera then shows it. Every change of the camera goes through
 * SetUnrealSceneCameraEnable, which runs Enter or Exit only when isEnable_ differs. Scenes that
 * were left stay hidden in scenes_ for reuse until Clear gives them back.
 */
using DAraz;
using Halvor.Rendering;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using VeltEngine;
using ZResource;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZUi;

// Brings scenes onto the stage, and the camera to it and back.
partial class ZUnrealSceneMgr
{
    const string LookAtNode = "lookat", EffectsNode = "effectTransInfo", MirroredNode = "sspr";

    /// <summary>Those of this use by their addresses; the present one and others that are hidden.</summary>
    readonly Dictionary<string, Scenode> scenes_ = [];
    readonly HeldAsset<ZUnrealSceneConfig> config_ = new();
    ZCancelSource? loading_;
    Scenode? scene_;
    Transform? lookAt_, mirrored_;
    ZUnrealSceneGOBinder? binder_;
    ZUnrealModelLookatOffset? lookOffsets_;
    ZUnrealEffectTransInfo? effectPlaces_;
    FarshoreEnvVirtualCom? sky_;
    ZWaterSsprVolume? water_;
    /// <summary>
    /// Follows the switch made by SetUnrealSceneCameraEnable, so that Enter and Exit take turns and
    /// neither runs twice in a row.
    /// </summary>
    bool isEnable_;

    /// <summary>Null while no scene is there.</summary>
    Scenode? Present => scene_ ? scene_ : null;

    public void AsyncLoadUnrealScene(string path, Action? onLoad = null, Action<Exception>? onException = null) => LoadScene(path).Deliver(onLoad, onException);

    /// <param name="onLoad">also called when there is no such configuration, but not after the stage was given up</param>
    public void AsyncLoadUnrealSceneConfig(string? path, Action? onLoad = null, Action<Exception>? onException = null) =>
        LoadConfig(path).Deliver(isWanted =>
        {
            if (isWanted)
                onLoad?.Invoke();
        }, onException);

    async VeltTask<bool> LoadConfig(string? path)
    {
        // DeActive raises use_, so a load that began at 3 and ends at 4 returns false, and onLoad
        // is not called for a screen that has left.
        var use = use_;
        // An empty path loads nothing, leaves config_ with what it held and still counts as
        // success.
        if (!string.IsNullOrEmpty(path))
            await config_.Load(path);
        return use == use_;
    }

    async VeltTask LoadScene(string path)
    {
        // The source of the previous load goes before a new one is rented, so that two loads do
        // not compete for scene_.
        ZCancelSource.Return(ref loading_);
        // It was meant for the sky that is leaving.
        background_.Cancel();
        loading_ = ZCancelSource.Rent();
        Present?.SetActive(false);
        try
        {
            // scene_ changes only when this ends. Until then, and after a cancellation, Present is
            // still the earlier scene, hidden above.
            scene_ = await FindOrMake(path, loading_.CreateToken());
        }
        catch (ZCancelException)
        {
            ZDebug.LogError("Cancel Load UnrealScene");
            // Thrown on so that whoever awaits the load does not take a cancelled one for a
            // finished one.
            throw;
        }
        if (Present is not { } scene)
            return;
        Place(scene);
        binder_ = scene.GetComponent<ZUnrealSceneGOBinder>();
        lookAt_ = scene.Transform.Find(LookAtNode);
        if (lookAt_ is { } look)
        {
            SetLookAt(look);
            lookOffsets_ = look.Scenode.GetComponent<ZUnrealModelLookatOffset>();
        }
        else
            ZDebug.LogError("unrealscene {} don't have camerapos or lookAt_", scene.Name);
        if (scene.Transform.Find(EffectsNode) is { } effects)
            effectPlaces_ = effects.Scenode.GetComponent<ZUnrealEffectTransInfo>();
    }

    async VeltTask<Scenode?> FindOrMake(string path, uint token)
    {
        // A scene of this use is taken again without loading. Its token must be released here,
        // since no loader receives it.
        if (scenes_.TryGetValue(path, out var present))
        {
            ZCancelSource.ReleaseToken(token);
            return present;
        }
        var made = await ZResLoader.Instance.CreateInstanceAsync(path, token);
        if (made)
        {
            made!.Transform.SetParent(root_?.Transform);
            // From here on Clear gives the scene back. Add throws on an address that is already
            // there, which is why the lookup comes first.
            scenes_.Add(path, made);
        }
        return made;
    }

    /// <summary>At the player's place, where the world's levels of detail and streams already are.</summary>
    void Place(Scenode scene)
    {
        // Hidden while it is moved; InitSceneCamera shows it when the camera is ready.
        scene.SetActive(false);
        mirrored_ = scene.Transform.Find(MirroredNode);
        mirrored_?.Scenode.SetActive(false);
        // Without a player or model the stage stands at the origin. Set this before anything
        // counts from it: the water and fog heights and SetModelRot all add it.
        INIT_SCENE_POS = ZEntityMgr.Instance.PlayerEnt?.Model?.GetAttrGoPosition() ?? default;
        scene.Transform.Position = INIT_SCENE_POS;
    }

    /// <param name="resetCameraConfig">the camera forgets how it was moved, and looks as the scene's configuration says</param>
    public void InitSceneCamera(bool resetCameraConfig)
    {
        if (Present is not { } scene)
            return;
        SetUnrealSceneCameraEnable(true);
        // While another one was seen it stayed hidden, and so did its sky.
        scene.SetActive(true);
        // Must follow SetActive, because FindVolume does not ask for inactive objects and would
        // miss the volume and sky of a hidden scene.
        InitEnv();
        if (resetCameraConfig)
        {
            CameraManager.Instance.StateMachineContext?.RemoveAllConfig();
            SetUnrealConfig(config_.Value);
        }
    }

    public void SetVisible(bool visible)
    {
        // Does nothing until a configuration is loaded. It compares with IsUnrealSceneState, which
        // Enter and Exit set.
        if (config_.Value != null && visible != IsUnrealSceneState)
            SetUnrealSceneCameraEnable(visible);
    }

    public void ClearTarget()
    {
        CameraManager.Instance.SetUnrealSceneTarget(null);
        CameraManager.Instance.InitUnrealScene(default, Quaternion.Identity);
    }

    void SetLookAt(Transform lookAt)
    {
        CameraManager.Instance.InitUnrealScene(default, Quaternion.Identity);
        CameraManager.Instance.SetUnrealSceneTarget(lookAt);
    }

    void SetUnrealSceneCameraEnable(bool enable)
    {
        if (enable == isEnable_)
            return;
        // The scene is switched before Enter or Exit runs, so Exit finds it inactive.
        Present?.SetActive(enable);
        if (!enable)
            Exit();
        else if ((lookAt_ ??= Present?.Transform.Find(LookAtNode)) is { } look)
        {
            SetLookAt(look);
            Enter();
        }
        else
        {
            ZDebug.LogError("unrealscene don't have lookAt_");
            // isEnable_ stays false here, so the next call tries again instead of taking the stage
            // for entered.
            return;
        }
        isEnable_ = enable;
    }

    void Enter()
    {
        IsUnrealSceneState = true;
        var cameras = CameraManager.Instance;
        cameras.CameraInvoke(ECameraState.UnrealScene, true, isForce: true);
        cameras.SwitchVolume(false);
        cameras.MainCamera!.OcclusionCulling = false;
        ZScriptableRenderer.Instance?.IsVirtualScene = true;
        SetEnvironmentColor.IsAway = true;
        QualityGradeSetting.UseExtendRenderScale = true;
        // Mirrors of the world have nothing to show here.
        ZPlanarReflectionsRenderPass.IsRuntimeActive = mirrors_;
    }

    void Exit()
    {
        QualityGradeSetting.UseExtendRenderScale = false;
        ZPlanarReflectionsRenderPass.IsRuntimeActive = QualityGradeSetting.EnableSsr;
        // Needs the scene still in scene_. DeActive therefore switches the camera off first and
        // calls Clear, which empties the fields, afterwards.
        RestoreWater();
        ClearTarget();
        var cameras = CameraManager.Instance;
        // Somebody else may have called it away since.
        if (cameras.CurrentState == ECameraState.UnrealScene)
            cameras.CameraInvoke(ECameraState.UnrealScene, false, isForce: true);
        cameras.SwitchVolume(true);
        ZScriptableRenderer.Instance?.IsVirtualScene = false;
        SetEnvironmentColor.IsAway = false;
        // The camera may be gone by now. Culling returns only if SceneDimensionMgr has its Mono;
        // otherwise it stays off, as Enter left it.
        if (cameras.MainCamera is { } camera && camera)
            camera.OcclusionCulling = SceneDimensionMgr.Instance.Mono != null;
        IsUnrealSceneState = false;
    }
}
