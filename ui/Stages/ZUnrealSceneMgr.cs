using DAraz;
using DAraz.Interface;
using Halvor.Rendering;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using VeltEngine;
using ZResource;

namespace Orvex.ZUi;

/// <summary>
/// The stage behind a screen: a small scene with characters, things and effects to look at closely. A screen has it from
/// <see cref="Active"/> to <see cref="DeActive"/>. It stands where the player stands, and is seen by a camera state of its own.
/// </summary>
public sealed partial class ZUnrealSceneMgr : ZSingleton<ZUnrealSceneMgr>, ILifecycle, ILateUpdate, ILoginLogout
{
    const string Root = "UnrealSceneRoot";

    readonly Dictionary<int, ZUnrealSceneGoPosAttr> positions_ = [];
    Scenode? root_;
    bool isInUse_;
    /// <summary>Tells whether a load that took its time is still for the screen that asked.</summary>
    int use_;

    /// <summary>The camera looks at the stage.</summary>
    public bool IsUnrealSceneState { get; set; }

    /// <summary>Where the stage stands in the world.</summary>
    public Vector3 INIT_SCENE_POS { get; set; }

    public void Init()
    {
        root_ = new Scenode(Root);
        VeltObject.DontDestroyOnLoad(root_);
    }

    public void UnInit()
    {
        DeActive();
        ZModelManager.Instance.ReturnModel(ref cachePlayerModel_);
        if (root_)
            VeltObject.Destroy(root_!);
        root_ = null;
    }

    public void OnLogin() { }

    public void OnLogout() => ZModelManager.Instance.ReturnModel(ref cachePlayerModel_);

    public void LateUpdate(float deltaTime)
    {
        if (IsUnrealSceneState && isLookFollowingZoom_)
            FollowZoom();
    }

    /// <summary>What the stage changes of the picture is noted once, until it is put back.</summary>
    public void Active()
    {
        if (isInUse_)
            return;
        isInUse_ = true;
        rimLight_ = ZCompositionAfterLightingPass.Instance?.RimLight;
        QualityGradeSetting.ClearAAHistory();
    }

    public void DeActive()
    {
        if (!isInUse_)
            return;
        isInUse_ = false;
        use_++;
        CameraManager.Instance.SetContextMember(EContextMember.LookAtPosXExtra, 0);
        CameraManager.Instance.SetContextMember(EContextMember.LookAtPosYExtra, 0);
        CameraManager.Instance.SetContextMember(EContextMember.LookAtPosZExtra, 0);
        SetUnrealSceneCameraEnable(false);
        Clear();
        (limitLookAt, canOffsetLook_, isLookFollowingZoom_, OpenCustomShader, mirrors_, zoomIndex_) = (false, false, false, true, false, 0);
        config_.Release();
        ZPlanarReflectionsRenderPass.IsRuntimeActive = QualityGradeSetting.EnableSsr;
        // There is much to collect now, and no time to wait for it.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    /// <summary>Others use the same objects again: whatever was hung on them or changed goes first.</summary>
    void Clear()
    {
        ZCancelSource.Return(ref loading_);
        ClearEffects();
        ClearModels();
        HideCachePlayerModel();
        ClearLoadTmplet();
        ForgetTextures();
        foreach (var scene in scenes_.Values)
            GiveBack(scene);
        scenes_.Clear();
        (scene_, lookAt_, binder_, effectPlaces_, lookOffsets_, mirrored_, sky_, water_) = (null, null, null, null, null, null, null, null);
        background_.Release();
    }

    static void GiveBack(Scenode? instance)
    {
        if (!instance)
            return;
        instance!.GetComponentsInChildren(true, moving);
        foreach (var part in moving)
            part.StopMoving();
        moving.Clear();
        ZResLoader.Instance.ReleaseInstance(ref instance);
    }
    static readonly List<ZUnrealSceneMoving> moving = [];

    /// <summary>Tells of a position now, if there is one, and of each later one.</summary>
    public void RegisterUnrealSceneGoPosChangeAction(int id, Action<Vector3>? callback) => PositionOf(id).RegisterAction(callback);

    public void UnRegisterUnrealSceneGoPosChangeAction(int id, Action<Vector3>? callback) => positions_.GetValueOrDefault(id)?.UnRegisterAction(callback);

    public void SetUnrealSceneGoPos(int id, Vector3 pos) => PositionOf(id).SetPos(pos);

    ZUnrealSceneGoPosAttr PositionOf(int id)
    {
        if (!positions_.TryGetValue(id, out var position))
            positions_.Add(id, position = new());
        return position;
    }
}
