using Orvex.ZGame.Timeline;
using DAraz;
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using Orvex.Streaming;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using VeltEngine;
using Zproto;

namespace Orvex;

/// <summary>Knows the scene that the client is in, loads scenes, and tells everybody how far a change of scene is.</summary>
public sealed partial class SceneMgr : ZSingleton<SceneMgr>, ILifecycle, ICurrentScene
{
    readonly SceneLoader loader_ = new();

    /// <summary>All managers of the game that want to hear of scenes.</summary>
    public ISceneLifecycle? Listeners { get; set; }

    public int SceneId { get; internal set; }

    /// <summary>Where a change under way leads to, or 0.</summary>
    public int ToSceneId { get; private set; }

    public ESceneSubType SceneSubType { get; private set; }

    int ICurrentScene.VisualLayer => ZWorld.Instance.VisualLayer;

    public void Init() => SceneId = 0;

    public void UnInit() { }

    /// <returns>Empty for a scene that no table knows.</returns>
    public static string GetSceneFile(int sceneId, out string? subScene)
    {
        subScene = null;
        if (!SceneTableBase.Rows.TryGetValue(sceneId, out var scene, true))
            return "";
        subScene = scene.SubScene;
        return SceneResourceTableBase.Rows.TryGetValue(scene.SceneResourceId, out var resource, true) ? resource.SceneFile : "";
    }

    public async VeltTask SwitchScene(int toSceneId, TransferParam? transferParam, uint token, long changeFlag, ZCancelSource cancelSource)
    {
        if (GetSceneFile(toSceneId, out var subScene).Length == 0)
            throw new FileNotFoundException($"No scene file found with id={toSceneId}");
        SceneConfigMgr.Instance.LoadSceneTableCs(toSceneId);
        await SceneResLoadProcess(toSceneId, false, false, changeFlag, GetCameraId(transferParam), token, cancelSource);
        await MiniMapManager.Instance.LoadMapZoneData(toSceneId, token);
        if (SceneTableBase.Rows.TryGetValue(toSceneId, out var scene, true))
        {
            await CutsceneManager.Instance.Preload(scene.PreloadCutscenes, cancelSource);
            await EPFlowManager.Instance.PreloadFlows(scene.PreloadEPFlows, cancelSource);
        }
        if (string.IsNullOrEmpty(subScene))
            return;
        await StreamingManager.Instance.OpenParkourState(ZCancelSource.NeverCancelToken, subScene);
        if (ZCancelSource.IsCanceled(token))
            StreamingManager.Instance.CloseParkourState();
    }

    /// <summary>Loads what the player's new place needs: in another scene or, for a teleport, in the same one.</summary>
    public async VeltTask SceneResLoadProcess(int sceneId, bool isSameScene, bool isShortTp, long changeFlag, int cameraId, uint processToken, ZCancelSource cancelSource)
    {
        if (ZEntityMgr.Instance.MainEnt is { } entity && !changeFlag.Has(ETransferType.TransferTypeNotSetPosition))
        {
            ZWorld.Instance.ForceSyncPlayerPos(entity.GetTransToPos(), false, false);
            ZWorld.Instance.ForceSyncPlayerState(false);
            CameraManager.Instance.FollowAtOnce();
        }
        if (ZEntityMgr.Instance.MainEnt != null && !changeFlag.Has(ETransferType.TransferTypeNotSetCamera))
            await TurnCamera(cameraId != 0 ? cameraId : ZGlobalMgr<Global>.Instance.TransferDefaultCameraId, processToken);
        await loader_.ForceLoad(sceneId, isSameScene, isShortTp, cancelSource);
        OnSceneResLoadFinish(sceneId);
    }

    void OnSceneResLoadFinish(int sceneId)
    {
        (SceneId, ToSceneId) = (sceneId, 0);
        if (!StageMgr.Instance.IsClient)
        {
            ZWorld.Instance.ForceInvokeAttrChanged();
            ZWorld.Instance.ForcePlayerAnim();
            SceneBlockMgr.Instance.TryChangeBlock(null);
        }
        CallScript("OnSceneResLoadFinish", sceneId);
        Listeners?.OnEndSwitchScene();
    }

    /// <summary>Bodies and the camera stand where they belong before the new place is seen.</summary>
    public void SceneResLoadEnd(bool isTeleport)
    {
        if (isTeleport)
            foreach (var entity in ZEntityMgr.Instance.EntityDict.Values)
                entity.MoveModuleComp?.MoveComp.SimpleMoveGo(true);
        else
            ZEntityMgr.Instance.PlayerEnt?.MoveModuleComp?.MoveComp.SimpleMoveGo(true);
        CameraManager.Instance.FollowAtOnce();
    }

    /// <summary>From the next frame on the camera knows where the player is.</summary>
    static async VeltTask TurnCamera(int cameraId, uint token)
    {
        if (cameraId == 0)
            return;
        await VeltTask.NextFrame();
        ZCancelSource.EnsureNotCanceled(token);
        CameraManager.Instance.SetCameraId(cameraId);
    }

    /// <summary>The place that the player comes to may have a camera of its own.</summary>
    static int GetCameraId(TransferParam? target)
    {
        if (target == null)
            return 0;
        var pointId = target.PositionParam.ScenePosInfo.ScenePosId;
        if (target.TransferType == EUserTransferType.EUserTransferTypePivot)
            pointId = TransferTableBase.Rows.TryGetValue(pointId, out var transfer, true) ? transfer.ScenePoint : 0;
        else if (target.TransferType != EUserTransferType.EUserTransferTypeScenePosId)
            pointId = 0;
        return pointId != 0 && SceneConfigMgr.Instance.TryGetScenePointEntity(pointId, out var point, true) ? point.CameraId : target.PositionParam.ScenePointInfo.CameraId;
    }
}
