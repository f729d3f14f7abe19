/*
 * Fetches the base info of a home and dresses the scene with it, for community and homeland stages
 * only. ExecuteAsync picks the stages and sorts the errors, Load asks the world server and stores
 * the answer on the player, and Decorate applies the outer or inner look. SceneTableConfig must be
 * set before this step.
 */
using DAraz;
using Halvor;
using Orvex.Streaming;
using Orvex.WorkFlowFramework;
using Orvex.ZGame;
using Orvex.ZGame.Home;
using Quilmet.ZRpc;
using Tiderun;
using VeltEngine;
using Zproto;
using Zservice;

namespace Orvex;

/// <summary>Who enters a garden or rooms learns whose they are and what they are like.</summary>
public sealed class LoadHomeSubScene : IAsyncActionNode<SceneSwitchData>
{
    public async VeltTask ExecuteAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        if ((EStageType)context.ContextData.SceneTableConfig!.SceneSubType is not (EStageType.CommunityDungeon or EStageType.HomelandDungeon))
            return;
        try
        {
            await Load((EStageType)context.ContextData.SceneTableConfig.SceneSubType, cancelSource);
        }
        catch (ZCancelException)
        {
            // The cancel goes on as it is, but the stage must not be left in the middle of a
            // switch.
            StageMgr.Instance.SwitchStage = ESwitchState.ENone;
            throw;
        }
        catch (Exception e)
        {
            throw new LoadSceneException(e, (int)SceneSwitchExceptionCode.SwitchEndFailed);
        }
    }

    static async VeltTask Load(EStageType stage, ZCancelSource cancelSource)
    {
        // With no server proxy or no player the step ends quietly, and the change goes on without
        // home data.
        if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } server || ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        var request = CommunityGetHomeLandBaseInfoRequest.Rent();
        (request.CommunityId, request.HomelandId) = (player.GetCommunityId(), player.GetHomeId());
        var reply = await server.CommunityGetHomeLandBaseInfo(request, cancelSource.CreateToken());
        try
        {
            // A refusal shows a tip and is no failure: nothing is thrown, and the flow can
            // continue.
            if (reply!.ErrCode != EErrorCode.ErrSuccess)
            {
                CallLuaBridge.ShowTips((int)reply.ErrCode);
                return;
            }
            player.SetHomelandBaseInfo(reply.HomelandBaseInfo);
            // Detached, so that returning the reply below leaves alone the info just handed to the
            // player.
            reply.HomelandBaseInfo = null;
        }
        finally
        {
            // Reached after a refusal too, so the reply goes back either way.
            CommunityGetHomeLandBaseInfoReply.Return(ref reply);
        }
        GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeHomeAreaUnlock, 0));
        if (player.GetHomelandBaseInfo() is { } home)
            await Decorate(stage, home, cancelSource);
    }

    /// <summary>Walls and windows of rooms are a scene of their own.</summary>
    static async VeltTask Decorate(EStageType stage, HomelandBaseInfo home, ZCancelSource cancelSource)
    {
        var decoration = HouseRenderMgr.Instance;
        // A garden needs only its outer decoration and opens no further scene.
        if (stage == EStageType.CommunityDungeon)
        {
            decoration.InitHomelandDecorationInfo(home.OuterDecorationInfo);
            decoration.ChangeEnvTmplet();
            return;
        }
        decoration.InitHomelandDecorationInfo(home.InnerDecorationInfo);
        // A housing type below 1 counts as 1, so 0 reads row 1 while 3 reads row 3. Without a row
        // or a path, the inner decoration set above is all that happens.
        if (!HousingTypeBase.Rows.TryGetValue(Math.Max(home.HousingType, 1), out var type, true) || string.IsNullOrEmpty(type.StoryPath))
            return;
        // Environment and materials are set only once the rooms' own scene has been opened.
        await StreamingManager.Instance.OpenStoryState(cancelSource.CreateToken(), type.StoryPath);
        decoration.UpdateEnvParam();
        await decoration.AsyncInitMaterials();
    }
}
