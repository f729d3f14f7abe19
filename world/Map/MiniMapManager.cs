/*
 * Keeps the marks that maps show and the player's last place, and drives the area checks from his
 * moves. Init hooks this manager into the world events and into PixelMapUtil, and UnInit takes it
 * out again. Within a scene UpdateEntityPosAndRot is the main path: it stores the new place in the
 * mark, tells listeners and, for the player, checks the area again. Entering a scene sets its
 * defaults and the first area, while leaving it switches to area 0 before the state is reset.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Halvor;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Knows what maps show of the scene, and which area the player is in.</summary>
public sealed partial class MiniMapManager : ZSingleton<MiniMapManager>, ILifecycle, ISceneLifecycle
{
    /// <summary>
    /// Both handlers are kept because UnInit has to unregister the same objects that Init
    /// registered.
    /// </summary>
    ZEventHandler<bool, int, PixelMapType>? zoneChangeEventHandler_;
    ZEventHandler<bool, int>? roomChangeEventHandler_;

    public ZDictionary<long, MiniMapEntityInfo> MapEntities { get; } = ZDictionary<long, MiniMapEntityInfo>.Rent(128, true);

    /// <summary>Marks that follow nobody.</summary>
    public ZDictionary<long, MiniMapEntityInfo> MapNotEntities { get; } = ZDictionary<long, MiniMapEntityInfo>.Rent(128, true);

    public Vector3 PlayerPos { get; set; }
    public Quaternion PlayerRot { get; set; }

    /// <summary>
    /// Null before the entity manager exists as well as when it has no player, so callers test for
    /// it each time.
    /// </summary>
    static ZEntity? Player => ZEntityMgr.IsCreated ? ZEntityMgr.Instance.PlayerEnt : null;

    public void Init()
    {
        ZWorld.Instance.RegWorldEvent(EEventLocalType.PixelBitMapLayerChanged, zoneChangeEventHandler_ = new(OnPixelBitMapLayerChange));
        ZWorld.Instance.RegWorldEvent(EEventLocalType.StaticZoneTrigger, roomChangeEventHandler_ = new(onRoomChange));
        // The callbacks are in place before PixelMapUtil.Init runs.
        PixelMapUtil.GetZoneDataLoadPath = GetZoneDataLoadPath;
        (PixelMapUtil.GetCurRegionCenter, PixelMapUtil.GetCurRegionSize) = (GetCurRegionCenter, GetCurRegionSize);
        (PixelMapUtil.OnTerrainAttrHeightChange, PixelMapUtil.OnZoneAreaLayerChange) = (OnTerrainAttrHeightChange, OnZoneAreaLayerChange);
        PixelMapUtil.ChunkInfoParser = MapChunkInfo.Parse;
        PixelMapUtil.Init();
        Reset();
    }

    public void UnInit()
    {
        MapEntities.Clear();
        MapNotEntities.Clear();
        UnLoadMapRegionData();
        sceneMapRegions_.Clear();
        // The world may be gone by now, and then there is nothing to unregister from.
        if (ZWorld.IsCreated)
        {
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.PixelBitMapLayerChanged, zoneChangeEventHandler_!);
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.StaticZoneTrigger, roomChangeEventHandler_!);
        }
        PixelMapUtil.UnInit();
        // Comes after PixelMapUtil.UnInit, so that these callbacks are still set while it runs.
        PixelMapUtil.GetZoneDataLoadPath = null;
        (PixelMapUtil.GetCurRegionCenter, PixelMapUtil.GetCurRegionSize, PixelMapUtil.ChunkInfoParser) = (null, null, null);
    }

    /// <summary>A scene's maps. The player may stand in it already.</summary>
    public async VeltTask LoadMapZoneData(int sceneId, uint cancelToken)
    {
        // The place is taken before the load because both the region and the maps to load are
        // chosen by it. Without a player it is the zero point. The area can be checked only once
        // the awaited maps are there.
        PlayerPos = Player?.GetLocalAttrVirtualPos() ?? default;
        curRegionsIndex_ = getRegion(PlayerPos);
        await PixelMapUtil.LoadMapZoneData(PlayerPos, sceneId, cancelToken);
        checkAndUpdateArea();
    }

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId)
    {
        // A scene without a row leaves the default zone and the echo as they were.
        if (SceneTableBase.Rows.TryGetValue(sceneId, out var scene, true))
            (defaultZoneId_, sceneEcho_) = (scene.DefaultSceneArea, scene.ReverEvent);
        if (Player is { } player)
        {
            (PlayerPos, PlayerRot) = (player.GetLocalAttrVirtualPos(), player.GetLocalAttrVirtualRot());
            setRoomIdByServer(player.GetAttrSceneAreaId());
            checkAndUpdateArea();
            checkRefreshArea();
            // The scene has put its own sounds over those that were set while it loaded.
            HearAgain();
        }
        // No name shows for the area that the player arrives in.
        (longStayZoneIndex_, isAccumulateDistance_) = (curZoneIndex_, false);
        // Fired with or without a player, after the area has been settled.
        ZWorld.Instance.FireWorldEvent(EEventLocalType.MiniMapChanged);
    }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnLeaveScene()
    {
        UnLoadMapRegionData();
        // Emptied before refreshArea, which would otherwise fall back to the echo of the scene
        // being left.
        sceneEcho_ = "";
        // Has to come before Reset and while the player still exists: it reads curAreaId_ to find
        // which ambience to stop and which buffs to take away.
        refreshArea(0);
        PixelMapUtil.LeaveLayers();
        Reset();
    }

    public void OnEndSwitchScene() { }

    public void AddEntity(ZEntity entity)
    {
        // Adding the same entity twice keeps the first mark and fires no second event.
        if (MapEntities.ContainsKey(entity.Uuid))
            return;
        var info = ZObjectPool<MiniMapEntityInfo>.Shared.Rent();
        (info.Id, info.IsEntity) = (entity.Uuid, true);
        // Stored before it is told, so a listener can already find the mark by its id.
        // RemoveEntity tells first and removes afterwards for the same reason.
        MapEntities.Add(entity.Uuid, info);
        Tell(info, MiniMapEventType.Add);
    }

    public void RemoveEntity(long uuid)
    {
        if (GetMapEntityInfo(uuid) is not { } info)
            return;
        Tell(info, MiniMapEventType.Remove);
        MapEntities.Remove(uuid);
    }

    /// <summary>Null for who is not on the map.</summary>
    public MiniMapEntityInfo? GetMapEntityInfo(long id) => MapEntities.TryGetValue(id, out var info) ? info : null;

    public void UpdateEntityPosAndRot(long uuid, Vector3 pos, Quaternion rot)
    {
        // An entity without a mark is ignored, even the player: his place and area follow his
        // moves only after AddEntity.
        if (GetMapEntityInfo(uuid) is not { } info)
            return;
        (info.pos, info.rot) = (pos, rot);
        Tell(info, MiniMapEventType.Update);
        if (!IsPlayer(uuid))
            return;
        // The step is measured against the old PlayerPos, so this must precede the assignment. A
        // move from (0, 0, 0) to (3, 0, 4) counts as 5.
        ShowNameAfter((pos - PlayerPos).Length);
        (PlayerPos, PlayerRot) = (pos, rot);
        checkAndUpdateArea();
    }

    /// <summary>
    /// Takes the same path as an ordinary move, so it also fires the event and checks the area.
    /// </summary>
    public void ForceUpdatePlayerPosAndRot()
    {
        if (Player is { } player)
            UpdateEntityPosAndRot(player.Uuid, player.GetLocalAttrVirtualPos(), player.GetLocalAttrVirtualRot());
    }

    public bool IsPlayer(long uuid) => ZEntityMgr.Instance.PlayerUuid == uuid;

    static void Tell(MiniMapEntityInfo info, MiniMapEventType change)
    {
        ZWorld.Instance.FireWorldEvent(EEventLocalType.MiniMapFlagChanged, info, change);
        // Scripts hear of marks that come (true) and go (false), but not of moves.
        if (change != MiniMapEventType.Update)
            CallLuaBridge.DispatchEvent("MAP_ENTITY_CHANGED", info.Id, change == MiniMapEventType.Add);
    }
}
