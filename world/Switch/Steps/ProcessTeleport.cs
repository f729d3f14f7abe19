/*
 * Moves the player to the target of a teleport and loads the land there. The main entity is placed
 * before SceneResLoadProcess, and afterwards only if another entity has become the main one
 * meanwhile. StageMgr's state passes through EBeginSwitch and ESwitching while this runs and
 * returns to ENone before SceneResLoadEnd is called.
 */
using DAraz;
using Orvex.WorkFlowFramework;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Orvex;

public sealed class ProcessTeleport : IAsyncActionNode<SceneSwitchData>
{
    /// <summary>
    /// Travels as the ErrorCode of the exception, which SwitchSceneExceptionHandler passes to Lua
    /// with SHOW_TIPS.
    /// </summary>
    const int InvalidTargetTip = 10;

    public async VeltTask ExecuteAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        var data = context.ContextData;
        if (data.InProcessTeleportParams is { } present)
        {
            ZDebug.LogProduct("[Teleport]ProcessTeleport InProcessTeleportParams=" + MessageInspectBridge.GetMessageJsonString(present));
            if (data.CacheTeleportParams is { } next)
                ZDebug.LogProduct("[Teleport]ProcessTeleport CacheTeleportParams=" + MessageInspectBridge.GetMessageJsonString(next));
        }
        // A teleport in process goes before the flow's own TransferParam, which must be set when
        // there is none.
        var target = data.InProcessTeleportParams?.TransferParams ?? data.TransferParam!;
        var point = target.PositionParam.ScenePointInfo;
        // Checked before anything is changed, so a target without a point leaves the player and
        // the stage as they were.
        if (PbContextExtension.IsDefault(in point))
            throw new RequestSwitchSceneException("[SwitchScene][ProcessTeleport]参数不合法，ScenePointInfo或者ScenePointInfo.Position为空", InvalidTargetTip);
        ZDebug.LogProduct($"[SwitchScene][ProcessTeleport]flag={target.ChangeFlag}, x={point.Position.X}, y={point.Position.Y}, z={point.Position.Z}");
        // First, or his mount for two is sent on in his stead, and he stays behind until the land is there.
        ZWorld.Instance.EndLostRide();
        // With TransferTypeNotSetPosition the land is still loaded, but the player is neither
        // placed nor set on the ground.
        var isPlaced = !target.ChangeFlag.Has(ETransferType.TransferTypeNotSetPosition);
        // Kept for the comparison after loading, when the main entity may be another one.
        var leaving = ZEntityMgr.Instance.MainEnt;
        if (isPlaced && leaving != null)
            Place(leaving, point.Position);

        StageMgr.Instance.SwitchStage = ESwitchState.EBeginSwitch;
        StageMgr.Instance.SwitchStage = ESwitchState.ESwitching;
        await SceneMgr.Instance.SceneResLoadProcess(target.SceneId, true, data.SwitchType == SceneSwitchType.ShortTeleport,
            target.ChangeFlag, point.CameraId, cancelSource.CreateToken(), cancelSource);
        ZDebug.LogProduct("[SwitchScene][ProcessTeleport]SceneResLoadProcess End");
        StageMgr.Instance.SwitchStage = ESwitchState.ENone;
        ZWorld.Instance.EndLostRide();
        if (isPlaced)
        {
            // Who steered a mount may have got off meanwhile, where it was.
            if (ZEntityMgr.Instance.MainEnt is { } arriving && arriving != leaving)
            {
                // Reached when the main entity has changed, or when there was none before loading
                // and leaving is null. Whoever was placed already is not placed twice.
                Place(arriving, point.Position);
                ZWorld.Instance.ForceSyncPlayerPos(arriving.GetTransToPos(), false, false);
            }
            ZWorld.Instance.ForcePlayerStickGround();
            // Others would see him run back to where he was going.
            ZEntityMgr.Instance.MainEnt?.MoveModuleComp?.MoveComp.ResetTargetPos();
        }
        SceneMgr.Instance.SceneResLoadEnd(true);
        ZDebug.LogProduct("[SwitchScene][ProcessTeleport]SceneResLoadEnd End");
    }

    /// <summary>
    /// Sets an entity down at a place: the way from the old position to the new one, the position
    /// attribute and the direction. Only Y of the direction is taken from Dir; its other parts
    /// stay.
    /// </summary>
    static void Place(ZEntity entity, Position place)
    {
        var position = new Vector3(place.X, place.Y, place.Z);
        // Read before the position attribute is written below, so that it is still the place the
        // entity leaves.
        entity.SetTransFromPos(entity.GetLocalAttrVirtualPos());
        entity.SetTransToPos(position);
        // The using ends the write to this component before the next one is opened.
        using (var at = entity.PureComponents.Write<AttrPosComponent>())
            at.Value.Value = position;
        using (var looking = entity.PureComponents.Write<AttrDirComponent>())
            looking.Value.Value.Y = place.Dir;
        MiniMapManager.Instance.LeaveRoom();
    }
}
