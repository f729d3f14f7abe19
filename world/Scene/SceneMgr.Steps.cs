/*
 * Holds the stages of a scene change as separate methods, to be called in the order in which they
 * stand. Each one sets up or clears the managers concerned; several also inform Listeners, and
 * most call the Lua function of their own name in Z.Game. Player input is switched off in
 * OnLeaveScene and comes back at the end of OnEnterScene, so a change that stops in between leaves
 * it off.
 */
using Halvor;
using Orvex.Scene.Interactive;
using Orvex.Streaming;
using Orvex.ZAdare;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZGame.Timeline;
using Zproto;

namespace Orvex;

// The way from one scene into the next, in this order.
partial class SceneMgr
{
    const string Stone = "Stone";

    public void OnPrepareSwitchScene(int sceneId)
    {
        // Only the target is noted here. SceneId is left alone, since OnLeaveScene still needs it.
        ToSceneId = sceneId;
        ZAdareMgr.Instance.HandleSceneAudioBank(sceneId);
        ZAdareMgr.Instance.UnprepareSound();
        CallScript("OnPrepareSwitchScene", sceneId);
    }

    public void OnLeaveScene()
    {
        // SceneId must still name the scene being left, or the wrong ambience would be faded out.
        EndSound(SceneId);
        PlayerInputController.Instance.OnStageChange(false);
        EPFlowManager.Instance.StopAllFlows();
        CutsceneManager.Instance.StopAllCutscenes();
        SceneInteractiveMgr.Instance.Clear();
        StreamingManager.Instance.CloseParkourState();
        StreamingManager.Instance.CloseAllStoryState();
        SceneObjectCtrlManager.Clear();
        LuaClient.Instance?.CallTableFunc(null, "Z.Game.OnLeaveScene");
        Listeners?.OnLeaveScene();
    }

    /// <summary>The new scene is loaded.</summary>
    public void OnClientEnterScene(int sceneId)
    {
        Listeners?.OnClientEnterScene(sceneId);
        StartSound(sceneId);
        ZEntityMgr.Instance.PlayerEnt?.FireEvent(EEventLocalType.TerrainAudioTagChange, Stone);
    }

    public void OnEnterScene(int sceneId, int toSceneLine)
    {
        // Without a row for the scene the former SceneSubType stays.
        if (SceneTableBase.Rows.TryGetValue(sceneId, out var scene, true))
            SceneSubType = (ESceneSubType)scene.SceneSubType;
        ZWorld.Instance.OnWatcherCreate();
        Listeners?.OnEnterScene(sceneId);
        CallScript("OnEnterScene", sceneId);
        // Follows the script's own OnEnterScene, so Lua hears of the scene before the first level
        // event for its layer.
        OnVisualLayerInit();
        PlayerInputController.Instance.OnStageChange(true);
    }

    public void OnAfterEnterScene(int sceneId)
    {
        ZWorld.Instance.ForceRefreshAttrs();
        ZEntityMgr.Instance.OnFirstAppear();
        Listeners?.OnAfterEnterScene(sceneId);
    }

    public void OnEndSwitchScene(int sceneId)
    {
        SceneResLoadEnd(false);
        Listeners?.OnEndSwitchScene();
        CallScript("OnEndSwitchScene", sceneId);
    }

    public void OnSceneSwitchComplete(int sceneId) => CallScript("OnSceneSwitchComplete", sceneId);

    /// <summary>
    /// "OnEnterScene" calls Z.Game.OnEnterScene with the scene's id. While there is no Lua client
    /// the call is skipped silently.
    /// </summary>
    static void CallScript(string function, int sceneId) => LuaClient.Instance?.CallTableFunc(null, "Z.Game." + function, sceneId);
}
