using Halvor;
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>A picture of the land with the player and marks on it. How places become positions on it is for those who derive from it.</summary>
public abstract partial class MiniMapBase : VeltBehaviour
{
    protected const float WholeTurn = 360;

    [SerializeField] protected float updateFrequency_ = 0.05f;
    [SerializeField] protected RectTransform? playerArrow_;
    [SerializeField] protected ZRawImage? mapBgImg_;

    /// <summary>Lies over the picture where the land is still hidden.</summary>
    [SerializeField] ZRawImage? mapBgImgMask_;
    [SerializeField] UIMistUnlockMapClass? uIMistUnlockMapClass;
    [SerializeField] CombineRegion? combineRegion;

    /// <summary>Where the camera looks.</summary>
    [SerializeField] protected RectTransform? lenDirRectTransform_;
    [SerializeField] protected RectTransform? cloudRectTransform_;

    protected RectTransform? mapBgRectTransform_;
    protected float curUpdateTime_;

    /// <summary>On the picture, from its lower left corner.</summary>
    protected Vector2 playerUIPos_;
    protected Vector2 mapBgSize_ = new(2048, 2048), flagScale_ = Vector2.One;
    protected float curMapBgScale_ = 1;
    protected bool initDirty_;

    readonly ZEventHandler<MiniMapEntityInfo, MiniMapEventType> miniMapFlagEvent_;

    protected MiniMapBase() => miniMapFlagEvent_ = new(onMiniMapFlagEvent);

    public void Init()
    {
        const float rarest = 0.1f;
        if (initDirty_)
            return;
        initDirty_ = true;
        ZWorld.Instance.RegWorldEvent(EEventLocalType.MiniMapFlagChanged, miniMapFlagEvent_);
        mapBgRectTransform_ = mapBgImg_?.RectTransform;
        if (!(updateFrequency_ > 0))
            updateFrequency_ = rarest;
        combineRegion?.Init();
        OnInit();
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        OnUnInit();
        ClearAllMapFlags();
        waitAddFlagSet_.Clear();
        waitDeleteFlagSet_.Clear();
        HideFog();
        combineRegion?.UnInit();
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.MiniMapFlagChanged, miniMapFlagEvent_);
    }

    protected virtual void OnInit() { }

    protected virtual void OnUnInit() { }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    protected override void Update() => ApplyWaiting();

    protected virtual void updatePlayerPos() { }

    protected virtual void updatePlayerRot()
    {
        if (playerArrow_ is { } arrow)
            arrow.LocalRotation = Quaternion.AngleAxis(WholeTurn - MiniMapManager.Instance.PlayerRot.EulerAngles.Y, Vector3.Forward);
    }

    protected virtual void setUpdateFlags(MiniMapEntityInfo info) { }

    /// <summary>Shows the region that the player is in.</summary>
    public virtual void ChangeMapTex()
    {
        if (mapBgImg_ is not { } picture)
            return;
        if (!MapInfoTableBase.Rows.TryGetValue(SceneMgr.Instance.SceneId, out var map, false) || !map.IsShowMiniMap)
        {
            picture.Enabled = false;
            HideFog();
        }
        else if (MiniMapManager.Instance.GetCurRegionMapAddress() is { Length: > 0 } address)
            picture.SetImageWithCallback(address, onSetMapBgImgCallBack);
    }

    protected virtual void onSetMapBgImgCallBack() { }

    /// <summary>Where a place of the world lies on the picture, from its middle.</summary>
    protected virtual Vector2 GetFlagPos(Vector3 worldPos) => default;

    /// <summary>The same for a share of the picture.</summary>
    protected virtual Vector2 GetPosWithMap(Vector2 worldPos) => default;

    protected virtual Vector2 GetCustomFlagPos(Vector2 percentPos) =>
        mapBgRectTransform_ is { } map ? new(percentPos.X * map.Rect.Width, percentPos.Y * map.Rect.Height) : default;

    /// <summary>Marks stay upright on a map that turns.</summary>
    protected float GetRotAngle() => mapBgImg_?.Transform.Parent is { } parent ? -parent.LocalRotation.EulerAngles.Z : 0;

    void onMiniMapFlagEvent(MiniMapEntityInfo info, MiniMapEventType flagType)
    {
        if (flagType == MiniMapEventType.Update)
            setUpdateFlags(info);
    }
}
