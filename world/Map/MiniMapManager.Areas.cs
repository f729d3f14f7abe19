using Halvor;
using Quilmet.ZRpc;
using Zservice;

namespace Orvex.ZGame;

// The area is the room that the player is in, else the zone of the map, else that of the whole scene.
partial class MiniMapManager
{
    const float DELAY_DISTANCE = 10;
    const int IdsPerScene = 10000, IdsPerLayer = 100, Room = 1;

    int curAreaId_, defaultZoneId_, curRoomId_, curAreaLayerIndex_, curZoneIndex_;
    int curMapAttrIndex_, curTerrainAttrHeightIndex_;

    /// <summary>Whose name was shown last.</summary>
    int longStayZoneIndex_;

    float distanceSinceEnterArea_;
    bool isAccumulateDistance_;

    public int PlayerTerrainHeight => curTerrainAttrHeightIndex_;

    /// <summary>There is one layer of grounds so far.</summary>
    public int PlayerTerrainLayer => 0;

    /// <summary>The kind of ground at a place, on the player's storey.</summary>
    public bool TryGetTerrainAttrIndex(Vector3 pos, out TerrainAttrType terrainAttrType, int layerIndex)
    {
        var known = PixelMapUtil.GetTerrainAttrMapBitIndex(pos, out var index, layerIndex, curTerrainAttrHeightIndex_);
        terrainAttrType = known ? (TerrainAttrType)index : TerrainAttrType.EInvalid;
        return known;
    }

    public bool GetWorldMapBitIndex(float xP, float yP, out int bitIndex) => PixelMapUtil.GetWorldMapBitIndex(xP, yP, out bitIndex);

    /// <summary>The server may put the player into a room.</summary>
    public void OnAttrSceneAreaChange(ZEntity entity, int newAreaId)
    {
        if (!entity.IsPlayer || newAreaId == curAreaId_)
            return;
        setRoomIdByServer(newAreaId);
        refreshArea(newAreaId);
    }

    /// <summary>The player is taken away without going through a door.</summary>
    public void LeaveRoom()
    {
        curRoomId_ = 0;
        checkRefreshArea();
    }

    public void Reset()
    {
        (curZoneIndex_, curMapAttrIndex_, curAreaLayerIndex_, curTerrainAttrHeightIndex_) = (0, 0, 0, 0);
        (curAreaId_, defaultZoneId_, curRoomId_, longStayZoneIndex_) = (0, 0, 0, 0);
        (distanceSinceEnterArea_, isAccumulateDistance_, curRegionsIndex_) = (0, false, -1);
    }

    void checkAndUpdateArea()
    {
        SetRegion(getRegion(PlayerPos));
        PixelMapUtil.LoopCheckLayer(PlayerPos);
        PixelMapUtil.LoopCheckSectorLoad(PlayerPos);
        if (PixelMapUtil.GetAreaMapBitIndex(PlayerPos, out var zone, curAreaLayerIndex_))
            OnZoneAreaLayerChange(curAreaLayerIndex_, zone);
        if (PixelMapUtil.GetTerrainAttrMapBitIndex(PlayerPos, out var ground, PlayerTerrainLayer, curTerrainAttrHeightIndex_) && ground != curMapAttrIndex_)
            OnTerrainAttrHeightChange(curTerrainAttrHeightIndex_, ground);
    }

    void checkRefreshArea()
    {
        var id = getCurAreaId();
        if (id == curAreaId_)
            return;
        refreshArea(id);
        ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.SyncSceneArea(id);
    }

    int getCurAreaId() => curRoomId_ != 0 ? curRoomId_
        : curZoneIndex_ != 0 ? SceneMgr.Instance.SceneId * IdsPerScene + curAreaLayerIndex_ * IdsPerLayer + curZoneIndex_ : defaultZoneId_;

    void onRoomChange(bool isEnter, int roomId)
    {
        // Of two rooms side by side the new one may be entered before the old one is left.
        if (isEnter || curRoomId_ == roomId)
            curRoomId_ = isEnter ? roomId : 0;
        checkRefreshArea();
    }

    void setRoomIdByServer(int areaId)
    {
        if (areaId == 0)
            curRoomId_ = 0;
        else if (SceneAreaTableBase.Rows.TryGetValue(areaId, out var area, true) && area.RegionType == Room)
        {
            curRoomId_ = areaId;
            refreshAudioReverbBus(area);
        }
    }

    void OnPixelBitMapLayerChange(bool isEnter, int layerIndex, PixelMapType layerType) =>
        PixelMapUtil.OnPixelBitMapLayerChange(PlayerPos, isEnter, layerIndex, layerType);

    void OnZoneAreaLayerChange(int layerIndex, int zoneIndex)
    {
        (curAreaLayerIndex_, curZoneIndex_) = (layerIndex, zoneIndex);
        checkRefreshArea();
    }

    void OnTerrainAttrHeightChange(int heightIndex, int index)
    {
        curTerrainAttrHeightIndex_ = heightIndex;
        if (index < 0)
            return;
        curMapAttrIndex_ = index;
        HearGround();
    }

    /// <summary>The name of an area shows once the player has gone some way into it.</summary>
    void ShowNameAfter(float step)
    {
        if (!isAccumulateDistance_)
            return;
        if (distanceSinceEnterArea_ < DELAY_DISTANCE)
        {
            distanceSinceEnterArea_ += step;
            return;
        }
        if (longStayZoneIndex_ != curAreaId_)
            CallLuaBridge.DispatchEvent("ShowMapAreaName");
        (longStayZoneIndex_, isAccumulateDistance_) = (curAreaId_, false);
    }
}
