/*
 * Places the player on his seat and works out the patch of water in front of him. setupSpot reads
 * the seat and the fishing object from the scene, storing position and direction before setupArea
 * uses them to find the water point, rotation and size of the area. Results go into
 * PlayerFishingComponent, where the float and the fish find them. The fishing camera is started on
 * the side and can be called off through cancelSource_.
 */
using DAraz;
using Halvor;
using Orvex.Utility;
using VeltEngine;
using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

// Where the player stands, and where on the water the fish are.
partial class PlayerFishingSystem
{
    /// <returns>false where one can't fish</returns>
    bool setupSpot()
    {
        // Nothing has been written or moved yet when the seat is missing; the later failures leave
        // the player standing at the seat.
        if (!SceneConfigMgr.Instance.TryGetScenePointEntity(Player.GetAttrInteractionSeat(), out var seat, true))
            return false;
        var (place, rotation) = (seat.Position.ToVector3(), Quaternion.Euler(0, seat.Rotation, 0));
        // setupArea reads both values back from the component, so they must be stored before it
        // runs.
        Write((place, rotation * Vector3.Forward), static (ref PlayerFishingComponent spot, (Vector3, Vector3) pose) => (spot.FishingPos, spot.FishingDir) = pose);
        StandAt(Player, place, rotation);
        openFishingCamera().Forget();
        var uuid = Player.PureComponents.Get<PlayerFishingComponent>().FishingObjUuid;
        if (!SceneConfigMgr.Instance.TryGetEntityRowByUuid(uuid, out var row, EEntitySourceType.EntitySourceClient, true))
            return false;
        Write(row.Id, static (ref PlayerFishingComponent spot, int id) => spot.AreaId = id);
        // The object needs a scene row and also a live entity.
        if (ZEntityMgr.Instance.GetEntity(uuid) == null)
        {
            ZDebug.LogError("entity not found, uuid={0}", uuid);
            return false;
        }
        return FishingAreaTableBase.Rows.TryGetValue(row.Id, out var area, false) && setupArea(area);
    }

    bool setupArea(FishingAreaTableBase area)
    {
        var spot = Player.PureComponents.Get<PlayerFishingComponent>();
        // Goes from the seat along the player's view by the area's shift: 3 means three units
        // ahead.
        var above = spot.FishingPos + spot.FishingDir * area.ShiftDistance;
        if (!ZPhysics.TryGetWaterPoint(above, Global.FishingHeight, out var water, MiniMapManager.Instance.PlayerTerrainLayer, false))
        {
            // Without a hit the water is taken to be FishingHeight below that point, so the area
            // still gets a position.
            water = above + Vector3.Down * Global.FishingHeight;
            ZDebug.LogError("fishing point height error, pos={0}", spot.FishingPos);
        }
        (spot.AreaPosition, spot.AreaRotation) = (water, ZMathExtension.LookRotation(spot.FishingDir));
        // Needs width and depth. With fewer numbers the position is still stored, but the ranges
        // stay as they were and the caller gets false.
        var isSound = area.AreaSize.Length > 1;
        if (isSound)
            (spot.AreaRangeX, spot.AreaRangeZ) = (area.AreaSize[0], area.AreaSize[1]);
        else
            ZDebug.LogError("FishingArea AreaSize配置错误, id ={0}", area.SceneObjectId);
        Write(spot, static (ref PlayerFishingComponent component, PlayerFishingComponent value) => component = value);
        return isSound;
    }

    async VeltTask openFishingCamera()
    {
        // Gives up an opening that is still waiting, so that only the latest one goes through.
        ZCancelSource.Return(ref cancelSource_);
        var token = (cancelSource_ = ZCancelSource.Rent()).CreateToken();
        await VeltTask.NextFrame();
        await VeltTask.NextFrame();
        // resetFishing returns the source as well, so a reset within the two frames keeps the
        // camera from switching.
        if (ZCancelSource.IsCanceled(token))
            return;
        cameraManager_.CameraInvoke(ECameraState.Fishing, true, cameraTemplateFishArr_);
        ZCancelSource.Return(ref cancelSource_);
    }

    internal static void StandAt(ZEntity character, Vector3 place, Quaternion rotation)
    {
        if (character.MoveModuleComp?.MoveComp is not { } mover)
            return;
        mover.SimpleMove(place, true, false, 0);
        mover.SimpleMoveGo(true);
        mover.SimpleRot(rotation);
        mover.SimpleRotGo(0);
    }
}
