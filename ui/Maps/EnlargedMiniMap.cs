/*
 * Shows one scene's map or the world map and keeps the player and the marks at their places on it.
 * SwitchSceneMap and SwitchWorldMap start Show, which loads the picture and ends in
 * onSetMapBgImgCallBack; that asks for a new fit and tells scripts. LuaUpdateWhenSlide has to
 * follow: it fits the picture, zooms it and lets the next Update place the marks. Positions are
 * measured from the middle of the picture and grow with Size.
 */
using Halvor;
using Orvex;
using Orvex.ZGame;
using Orvex.ZUi;

/// <summary>The map that fills the screen: of any scene, or of the whole world.</summary>
public sealed class EnlargedMiniMap : MiniMapBase
{
    const float Margin = 10;
    const string WorldMap = "ui/background/map/world_map";

    [SerializeField] int maxTipsDis_ = 50;
    [SerializeField] ZRawImage? mapFullBgImg_;

    RectTransform? playerRectTransform_, parentRect_;
    bool mapSizeInit_, isRefreshFlagPos_;
    int curSceneId_;

    /// <summary>Pictures may arrive in another order than they were asked for.</summary>
    int shown_;
    ZList<long>? aroundList_;

    /// <summary>
    /// Fitted size times zoom: a picture fitted to 600 by 600 and zoomed by 2 gives 1200 by 1200.
    /// </summary>
    Vector2 Size => mapBgSize_ * curMapBgScale_;

    /// <summary>For scripts, which hear of "MapResLoaded" when the picture is there.</summary>
    public void SwitchSceneMap(int sceneId)
    {
        ClearAllMapFlags();
        StopMapMaskAnim();
        curSceneId_ = sceneId;
        Show(sceneId, ++shown_).Forget();
    }

    public void SwitchWorldMap()
    {
        ClearAllMapFlags();
        StopMapMaskAnim();
        Show(0, ++shown_).Forget();
    }

    public void LuaUpdateWhenSlide(float scale)
    {
        // The fit comes first, because updateMapScale multiplies the mapBgSize_ that it sets.
        updateMapTrans();
        updateMapScale(scale);
        isRefreshFlagPos_ = true;
    }

    public Vector2 GetMapPos(float x, float y, float z) => GetFlagPos(new(x, y, z));

    /// <summary>Units on the map for each metre.</summary>
    public Vector2 GetMapScale() => Region is { } region ? new(Size.X / region.RegionSize.X, Size.Y / region.RegionSize.Y) : default;

    /// <summary>All marks near one of them, itself included. The list is that of the next call, too.</summary>
    public ZList<long> GetAroundList(long id)
    {
        // OnInit must have run, since it rents the list. A caller that needs the result after the
        // next call or after OnUnInit has to copy it.
        var around = aroundList_!;
        around.Clear();
        var player = playerUIPos_ - MapSize / 2;
        // An id that no dictionary holds and that is not the player's measures from the middle of
        // the picture.
        var centre = Find(id)?.UIPos ?? (id == ZEntityMgr.Instance.PlayerUuid ? player : default);
        foreach (var flags in (ReadOnlySpan<Dictionary<long, MapFlag>>)[entityFlagDict_, notEntityFlagDict_, customFlagDict_, positionFlagDict_])
            foreach (var flag in flags.Values)
                if ((flag.UIDistance = (flag.UIPos - centre).Length) <= maxTipsDis_)
                    around.Add(flag.Id);
        if ((player - centre).Length <= maxTipsDis_)
            around.Add(ZEntityMgr.Instance.PlayerUuid);
        return around;
    }

    protected override void OnInit()
    {
        base.OnInit();
        (playerRectTransform_, parentRect_) = (playerArrow_?.Transform.Parent as RectTransform, mapBgRectTransform_?.Parent as RectTransform);
        curSceneId_ = SceneMgr.Instance.SceneId;
        aroundList_ = ZList<long>.Rent(8);
        (isRefreshFlagPos_, flagScale_) = (false, Vector2.One);
    }

    /// <summary>
    /// Raising shown_ makes a request that is still loading stale, so Show does not call back after
    /// this.
    /// </summary>
    protected override void OnUnInit()
    {
        (mapSizeInit_, shown_) = (false, shown_ + 1);
        ZList<long>.Return(ref aroundList_);
        StopMapMaskAnim();
        base.OnUnInit();
    }

    protected override void Update()
    {
        base.Update();
        if (!initDirty_)
            return;
        updatePlayerPos();
        updatePlayerRot();
        if (lenDirRectTransform_ is { } look && Camera.Main is { } camera)
            look.LocalRotation = Quaternion.AngleAxis(-camera.Transform.Rotation.EulerAngles.Y, Vector3.Forward);
        if (!isRefreshFlagPos_)
            return;
        // Lowered before the work, so that a request made during it is kept for the next frame.
        isRefreshFlagPos_ = false;
        updateAllFlag();
    }

    protected override void updatePlayerPos()
    {
        playerUIPos_ = MiniMapManager.Instance.GetImgPos(MiniMapManager.Instance.PlayerPos, MapSize);
        if (playerRectTransform_ is { } player)
            player.AnchoredPosition = playerUIPos_ - MapSize / 2;
    }

    protected override void setUpdateFlags(MiniMapEntityInfo info)
    {
        if (entityFlagDict_.TryGetValue(info.Id, out var flag))
            flag.WorldPos = info.pos;
    }

    /// <summary>
    /// The manager's own conversion serves while there is no region data for curSceneId_. Taking
    /// off half of Size moves the zero point to the middle.
    /// </summary>
    protected override Vector2 GetFlagPos(Vector3 worldPos) =>
        (Region is { } region ? region.GetImgPos(worldPos, Size) : MiniMapManager.Instance.GetImgPos(worldPos, Size)) - Size / 2;

    /// <summary>
    /// Takes shares of the picture: with a Size of 800, 0.75 gives 600 - 400 = 200, and 0.5 gives
    /// the middle.
    /// </summary>
    protected override Vector2 GetPosWithMap(Vector2 worldPos) => new(worldPos.X * Size.X - Size.X / 2, worldPos.Y * Size.Y - Size.Y / 2);

    protected override void onSetMapBgImgCallBack()
    {
        CancelLoadMask();
        // The new picture may have other proportions, so the next updateMapTrans must fit it
        // again.
        mapSizeInit_ = false;
        CallLuaBridge.DispatchEvent(LuaEventDefine.MapResLoaded, false);
    }

    ZMapRegionData? Region => MiniMapManager.Instance.RegionDataDict.GetValueOrDefault(curSceneId_);

    Vector2 MapSize => mapBgRectTransform_ is { } map ? new(map.Rect.Width, map.Rect.Height) : default;

    MapFlag? Find(long id) => entityFlagDict_.GetValueOrDefault(id) ?? notEntityFlagDict_.GetValueOrDefault(id) ?? customFlagDict_.GetValueOrDefault(id) ?? positionFlagDict_.GetValueOrDefault(id);

    /// <param name="sceneId">0 for the whole world</param>
    async VeltTask Show(int sceneId, int request)
    {
        // The old land does not stay under the marks of the new one.
        mapBgImg_!.Texture = null;
        if (sceneId == 0)
            await mapBgImg_.AsyncSetImage(WorldMap);
        else if (MiniMapManager.Instance.GetSceneMapAddress(sceneId) is { Length: > 0 } address && MapInfoTableBase.Rows.TryGetValue(sceneId, out var map, true))
        {
            if (mapFullBgImg_ is { } background)
                background.SetImage(map.MapBgPath);
            // Started before the picture and awaited after it, so both load side by side and the
            // callback comes after both.
            var region = MiniMapManager.Instance.LoadMapRegionData(sceneId);
            await mapBgImg_.AsyncSetImage(address);
            await region;
        }
        // Only the last one that was asked for tells.
        if (request == shown_)
            onSetMapBgImgCallBack();
    }

    /// <summary>Once for each picture: as large as the view holds.</summary>
    void updateMapTrans()
    {
        // While the parent has no width or the picture is missing, mapSizeInit_ stays false and
        // the next slide tries again.
        if (mapSizeInit_ || parentRect_ is not { Rect.Width: >= 1 } parent || mapBgRectTransform_ is not { } map || mapBgImg_?.Texture is not { } picture)
            return;
        map.Pivot = new(0.5f, 0.5f);
        // The smaller ratio wins, so that neither side sticks out: a parent of 810 by 610 and a
        // picture of 1000 by 1000 give min(0.8, 0.6), thus 600 by 600.
        var share = MathF.Min((parent.Rect.Width - Margin) / picture.Width, (parent.Rect.Height - Margin) / picture.Height);
        map.SizeDelta = mapBgSize_ = new(picture.Width * share, picture.Height * share);
        mapSizeInit_ = true;
    }

    void updateMapScale(float scale)
    {
        curMapBgScale_ = scale;
        mapBgRectTransform_!.SizeDelta = Size;
        if (cloudRectTransform_ is { } clouds)
            clouds.LocalScale = new(scale, scale, 1);
    }
}
