/*
 * Loads the new scene. The stage for its subtype is entered first, then Lua is told, and only
 * after SwitchScene has finished is the stage marked as loaded. SceneTableConfig must be set by
 * then, as it is read without a check.
 */
using DAraz;
using Orvex.Core;
using Orvex.WorkFlowFramework;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Orvex;

public sealed class DoLoadNewScene : IAsyncActionNode<SceneSwitchData>
{
    public async VeltTask ExecuteAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        try
        {
            await Load(context.ContextData, cancelSource);
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            // A cancel is not wrapped, so it can still be told from a failure further up.
            throw new LoadSceneException(e, (int)SceneSwitchExceptionCode.SwitchingFailed);
        }
    }

    static async VeltTask Load(SceneSwitchData data, ZCancelSource cancelSource)
    {
        ZDebug.LogProduct("[SceneSwitch][DoLoadNewScene]Begin");
        var type = data.SceneTableConfig!.SceneSubType;
        var stage = StageMgr.Instance.CurrentStage = StageMgr.Instance.Stages[type];
        stage.OnEnterStage(data.SceneId);
        LuaClient.Instance?.CallTableFunc(null, "Z.Game.OnEnterStage", type, data.SceneId, ZWorld.Instance.GetWorldAttr<int>(EAttrType.AttrSceneLevelId));

        var token = cancelSource.CreateToken();
        await SceneMgr.Instance.SwitchScene(data.SceneId, data.TransferParam, token, data.ChangeFlag, cancelSource);
        // Should SwitchScene return after a cancel, this throws before the abandoned scene is
        // marked as loaded.
        ZCancelSource.EnsureNotCanceled(token);
        ZCancelSource.ReleaseToken(token);
        ZDebug.LogProduct($"[SceneSwitch][DoLoadNewScene]Do load scene success, SceneId={data.SceneId}, LineId={data.ChannelId}");

        StageMgr.Instance.SwitchStage = ESwitchState.ESwitchingLoaded;
        SceneMgr.Instance.OnClientEnterScene(data.SceneId);
        // High priority ends with the load and does not wait for BackGroundLoadingPrioritySet.
        GameContext.BackgroundLoadingHighPriority = false;
    }
}
