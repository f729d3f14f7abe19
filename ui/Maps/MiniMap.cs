/*
 * Keeps the map picture shifted so that the player is in the middle, and places marks on it or at
 * the rim of the circle. At each interval Update moves the picture, then the marks, then the turn
 * of the map or of the sign for the camera. updateSingleFlagPos decides between showing a mark in
 * place, holding it at the rim and hiding it. A new picture is sized in onSetMapBgImgCallBack,
 * which then tells scripts.
 */
using Halvor;
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>The round map beside the fight. The player stays in its middle; marks that must not get lost wait at the rim.</summary>
public sealed class MiniMap : MiniMapBase
{
    /// <summary>Squared: who has come so near needs no mark at the rim any more.</summary>
    const int BORDER_VALUE = 2500;
    const float FlagScale = 0.8f, Nowhere = 0.00001f;

    [SerializeField] RectTransform? maskRectTransform_;
    [SerializeField] float borderArrowRadius_;

    /// <summary>
    /// Kept in a field, so that OnUnInit unregisters the same handler that OnInit registered.
    /// </summary>
    readonly ZEventHandler changeMapEvent_;
    float borderArrowRadiusSq_, preUnitSize_;

    public Vector2 OriginSize = Vector2.One;

    /// <summary>Set by scripts when the picture is there.</summary>
    public Vector2 MapSize = Vector2.One;

    /// <summary>North stays above, and a sign shows where the camera looks. Otherwise the map turns with the camera.</summary>
    public bool isFocusDir_ = true;

    public MiniMap() => changeMapEvent_ = new(ChangeMapTex);

    /// <summary>Units on the map for each metre.</summary>
    public Vector2 GetMapScale()
    {
        var region = MiniMapManager.Instance.GetCurRegionSize();
        // A MapSize of 1000 over a region of 500 gives 2, and 2 / 0.8 = 2.5 with marks scaled to
        // 0.8; without a region it is zero.
        return region.X > 0 && region.Y > 0 ? new(MapSize.X / region.X / flagScale_.X, MapSize.Y / region.Y / flagScale_.Y) : default;
    }

    protected override void OnInit()
    {
        base.OnInit();
        ZWorld.Instance.RegWorldEvent(EEventLocalType.MiniMapChanged, changeMapEvent_);
        borderArrowRadiusSq_ = borderArrowRadius_ * borderArrowRadius_;
        flagScale_ = new(FlagScale, FlagScale);
        (OriginSize, MapSize) = (Vector2.One, Vector2.One);
    }

    protected override void OnUnInit()
    {
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.MiniMapChanged, changeMapEvent_);
        base.OnUnInit();
    }

    protected override void Update()
    {
        base.Update();
        // Time adds up until it reaches updateFrequency_, which is thus a span in seconds and not
        // a rate.
        if (!initDirty_ || (curUpdateTime_ += Time.DeltaTime) < updateFrequency_)
            return;
        curUpdateTime_ = 0;
        // The picture moves first, as updateSingleFlagPos measures from its AnchoredPosition.
        updatePlayerPos();
        updatePlayerRot();
        updateAllFlag();
        updateDir();
    }

    protected override void setUpdateFlags(MiniMapEntityInfo info)
    {
        if (!MiniMapManager.Instance.IsPlayer(info.Id) && entityFlagDict_.TryGetValue(info.Id, out var flag))
            flag.WorldPos = info.pos;
    }

    protected override void updatePlayerPos()
    {
        if (mapBgRectTransform_ is not { } picture)
            return;
        playerUIPos_ = MiniMapManager.Instance.GetImgPos(MiniMapManager.Instance.PlayerPos, picture.Rect.Size);
        // The picture moves against the player: with a width of 1000 and the player at 700, 500 -
        // 700 = -200 brings that point to the middle.
        picture.AnchoredPosition = picture.Rect.Size / 2 - playerUIPos_;
    }

    protected override Vector2 GetFlagPos(Vector3 worldPos) => MiniMapManager.Instance.GetImgPos(worldPos, MapSize) - MapSize * (curMapBgScale_ / 2);

    protected override Vector2 GetPosWithMap(Vector2 worldPos) =>
        new((worldPos.X - 0.5f) * MapSize.X * curMapBgScale_, (worldPos.Y - 0.5f) * MapSize.Y * curMapBgScale_);

    protected override void updateSingleFlagPos(MapFlag flag)
    {
        if (flag.MapFlagType == MapFlagTypeEnum.AreaName)
        {
            base.updateSingleFlagPos(flag);
            return;
        }
        // In rooms there is no map.
        if (MiniMapManager.Instance.GetCurRegionSize() == default)
        {
            flag.UpdateVisible(false);
            return;
        }
        var place = flag.MapFlagType == MapFlagTypeEnum.Custom ? GetCustomFlagPos(new(flag.WorldPos.X, flag.WorldPos.Y)) : GetFlagPos(flag.WorldPos);
        var middle = mapBgRectTransform_?.AnchoredPosition ?? default;
        // Must run before IsBorderLimit is read, because it clears that for a mark that has come
        // near.
        var isOut = isOutRange(place + middle, flag);
        var waits = isOut && flag.IsBorderLimit;
        flag.UpdateVisible(!isOut || waits);
        flag.SetMaskAble(!waits);
        // The rim is measured from the middle of the circle, the mark from that of the picture:
        // with a radius of 100, place 500 and middle -200, the offset 300 becomes 100 and is
        // stored as 300.
        if (waits)
            flag.UpdateFlag(AtRim(place + middle) - middle);
        else if (!isOut)
            flag.UpdateFlag(place);
    }

    protected override void onSetMapBgImgCallBack()
    {
        CancelLoadMask();
        // If any of these is missing, the size stays as it was and scripts get no event.
        if (maskRectTransform_ is not { } mask || mapBgRectTransform_ is not { } picture
            || !MapInfoTableBase.Rows.TryGetValue(SceneMgr.Instance.SceneId, out var map, false) || map.MiniMapSizeScale <= 0)
            return;
        preUnitSize_ = mask.Rect.Width / map.MiniMapSizeScale;
        picture.Pivot = new(0.5f, 0.5f);
        var size = MiniMapManager.Instance.GetImgSize(preUnitSize_);
        // OriginSize is set before the event, so scripts can read it when they hear of the
        // picture.
        picture.SizeDelta = OriginSize = new(size.X, size.Y);
        CallLuaBridge.DispatchEvent(LuaEventDefine.MapResLoaded, true);
    }

    /// <param name="offset">from the middle of the circle</param>
    bool isOutRange(Vector2 offset, MapFlag flag)
    {
        var far = offset.SquaredLength;
        var isOut = far >= borderArrowRadiusSq_;
        if (isOut != flag.IsOutMiniMap)
        {
            flag.IsOutMiniMap = isOut;
            CallLuaBridge.DispatchEvent(LuaEventDefine.MapOutRangeChange, flag.Id);
        }
        // Within 50 units the mark loses its right to the rim, and going away again does not bring
        // it back here.
        flag.IsBorderLimit &= far > BORDER_VALUE;
        return isOut;
    }

    /// <summary>
    /// An offset of almost no length has no direction, and dividing by it would blow up, so it
    /// gives the middle.
    /// </summary>
    Vector2 AtRim(Vector2 offset) => offset.Length is var length and > Nowhere ? offset * (borderArrowRadius_ / length) : default;

    void updateDir()
    {
        if (CameraManager.Instance.MainCamTrans is not { } camera)
            return;
        var yaw = camera.Rotation.EulerAngles.Y;
        // Both turns are written in either mode, so switching isFocusDir_ leaves no old angle
        // behind.
        if (mapBgRectTransform_?.Parent is { } map)
            map.LocalRotation = isFocusDir_ ? Quaternion.Identity : Quaternion.AngleAxis(yaw, Vector3.Forward);
        if (lenDirRectTransform_ is { } look)
            look.LocalRotation = isFocusDir_ ? Quaternion.AngleAxis(-yaw, Vector3.Forward) : Quaternion.Identity;
    }
}
