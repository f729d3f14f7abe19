/*
 * Waits for the server's EnterScene notice, leaves the current scene and takes the scene id, the
 * channel and the player's values from the new one. Find goes on with the present player or
 * creates him. The player and the ids in the flow's data have to be ready before
 * PrepareSceneSwitchEvent is published.
 */
using DAraz;
using Orvex.Utility;
using Orvex.WorkFlowFramework;
using Orvex.ZGame;
using Tiderun;
using VeltEngine;
using Zproto;

namespace Orvex;

public sealed class WaitForEnterSceneInfoAndParse : IAsyncActionNode<SceneSwitchData>
{
    public async VeltTask ExecuteAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        var data = context.ContextData;
        data.NotifyQueue.Ignore(SceneSwitchWaitType.NotifyEnterWorld);
        // True takes the notice out of the queue, where the earlier waits had left it.
        var (_, payload) = await data.NotifyQueue.WaitForNotifyAsync(SceneSwitchWaitType.EnterScene, cancelSource.CreateToken(), true, SceneSwitchNotifyQueue.LongestWaitMs);
        var info = (EnterSceneInfo)payload!;
        // From now on another one means that the server began anew.
        data.NotifyQueue.Ignore(SceneSwitchWaitType.EnterScene);

        LeaveCurrentScene.Leave();
        var sceneId = SceneAttributes.Read(info);
        // Another id than the expected one is logged and then accepted, since the server decides
        // where the player is. Only 0 ends the flow.
        if (sceneId != data.SceneId)
            ZDebug.LogError("[SceneSwitch]EAttrType.AttrSceneBasicId={0},ctxData.SceneId={1}, ConnectGuid={2}", sceneId, data.SceneId, info.ConnectGuid);
        if (sceneId == 0)
            throw new LoadSceneException("[SceneSwitch]AttrSceneBasicId is 0.", (int)SceneSwitchExceptionCode.BeginSwitch);
        (data.SceneId, data.ChannelId) = (sceneId, ZWorld.Instance.GetWorldAttr<int>(EAttrType.AttrSceneChannel));

        // Who has been in the scene already keeps what he has.
        var snapshot = info.PlayerEnt;
        // Without a snapshot the player must exist already; with one, Find may create him.
        var player = snapshot == null ? ZEntityMgr.Instance.PlayerEnt! : Find(snapshot);
        GlobalBroker.GetPublisher<PrepareSceneSwitchEvent>().Publish(new(sceneId));
        ZServerTime.Instance.PauseSyncTime = false;
        // Has to come after Find, which has filled the position attribute from the snapshot.
        // Without a snapshot it is the position the player already had.
        player.SetTransToPos(player.PureComponents.Get<AttrPosComponent>().Value);
        if (snapshot != null)
            ZEntityCreator.ParseEntityProto(player, snapshot);
    }

    /// <summary>The player goes on with the values of the new scene, or comes into being.</summary>
    static ZEntity Find(Entity snapshot)
    {
        if (ZEntityMgr.Instance.PlayerEnt is { } player)
        {
            ZWorld.Instance.FireWorldEvent(EEventLocalType.ClearPlayerSkillData);
            // Taken before the new attributes overwrite the old position.
            player.SetTransFromPos(player.GetLocalAttrVirtualPos());
            player.ParseAttrProto(snapshot.Attrs, true);
            return player;
        }
        // When no entity comes back the flow ends here, before anything is added to ZEntityMgr.
        var created = ZEntityCreator.CreateEntity(snapshot.Uuid, EEntityType.EntChar, true, snapshot.Attrs)
            ?? throw new LoadSceneException("[SceneSwitch]the player cannot be made.", (int)SceneSwitchExceptionCode.BeginSwitch);
        ZEntityMgr.Instance.AddEntity(created, EAppearType.EAppearNull, true);
        // Lua hears only of a player who was created, not of one who goes on, and only once
        // ZEntityMgr has him.
        LuaClient.Instance?.CallTableFunc(null, "Z.Game.OnPlayerInited", snapshot.Uuid);
        return created;
    }
}
