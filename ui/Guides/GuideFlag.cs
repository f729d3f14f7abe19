/*
 * Places a mark, an arrow and a distance for the goal in curGuideInfo_. SetGoalPosInfo takes the
 * limits from the table and picks a goal in the present scene. UpdateWidget then asks Follow on
 * each call, which finds the place, decides whether a mark is needed, and passes it to
 * ShowDistance and Place. OnOval does the geometry of the rim. Init must have run first, since
 * zComp_ shows whether the flag is in use.
 */
using Halvor;
using Orvex.Hud;
using Orvex.Module;
using Orvex.Utility;
using Orvex.ZUi;
using VeltEngine.EventSystems;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Marks where the player wants to go. What is out of sight is marked at the rim of an oval, with an arrow towards it.</summary>
public sealed class GuideFlag : UIBehaviour, IWidget, IWidgetUpdater
{
    /// <summary>Half axes of the oval as shares of the screen, and how far its middle stands above that.</summary>
    const float Wide = 0.32f, High = 0.32f, Raised = 0.0641f;
    const float ArrowDistance = 50, TextDistance = 44, AboveZone = 1.5f, Percent = 100;

    [SerializeField] RectTransform arrowTrans_ = null!;
    [SerializeField] RectTransform? flagTrans_ = null;
    [SerializeField] ZSdftText text_ = null!;

    ZUIComp? zComp_, arrowComp_;
    GoalPosInfo curGuideInfo_;
    /// <summary>
    /// A startDistance_ of 0 means no limit. A shrinkFrom of -1 means that the mark keeps its size.
    /// </summary>
    float startDistance_, shrinkFrom = -1, shrinkTo, targetScale_ = 1;
    /// <summary>
    /// No distance is negative, so the first one is written in any case.
    /// </summary>
    int displayDistance_ = -1;

    public string DefaultName => nameof(GuideFlag);
    public string ShortName => nameof(GuideFlag);

    Transform Flag => flagTrans_ ? flagTrans_! : Transform;

    public void Init()
    {
        if (zComp_)
            return;
        (zComp_, arrowComp_) = (Flag.Scenode.GetOrAddComponent<ZUIComp>(), arrowTrans_.Scenode.GetOrAddComponent<ZUIComp>());
        // Hidden until UpdateWidget has found something to mark.
        zComp_!.SetVisible(false, true);
        ZUiRoot.Instance.RegisterUpdater(this);
    }

    public void UnInit()
    {
        if (!zComp_)
            return;
        ZUiRoot.Instance.UnregisterUpdater(this);
        (zComp_, arrowComp_, curGuideInfo_) = (null, null, default);
    }

    public void ClearAll() => curGuideInfo_ = default;

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    /// <summary>In another scene, the way there is marked.</summary>
    public void SetGoalPosInfo(GoalPosInfo info)
    {
        // Cleared first, so an unknown source, or a scene without a way there, leaves no old goal
        // standing.
        curGuideInfo_ = default;
        if (!TargetTrackTableBase.Rows.TryGetValue(info.Source, out var row))
            return;
        (startDistance_, shrinkFrom, targetScale_) = (row.StartDistance, -1, 1);
        // The pair is the distance where shrinking begins and the one where it ends. A UiMinScale
        // of 50 becomes 0.5.
        if (row.UiShrinkDistance is { Length: 2 } shrink)
            (shrinkFrom, shrinkTo, targetScale_) = (shrink[0], shrink[1], Math.Max(row.UiMinScale / Percent, 0));
        // ShowDistance leaves the scale alone when nothing shrinks, so what the last goal left
        // must be undone here.
        Flag.LocalScale = Vector3.One;
        var here = SceneMgr.Instance.SceneId;
        if (info.SceneId == here)
            curGuideInfo_ = info;
        else if (GoalGuideMgr.Instance.GetTpZoneUidBetweenScene(here, info.SceneId) is var zone and > 0)
            curGuideInfo_ = new(info.Source, here, zone, EGoalPosType.Zone, 0);
    }

    public bool UpdateWidget(float deltaTime)
    {
        if (!zComp_)
            return true;
        // Decided anew on each call. Without a goal the flag is hidden but the method still
        // returns false, as another goal may be set later.
        var isShown = curGuideInfo_.IsExist && CameraManager.Instance.MainCamera is { } camera && camera && Follow(camera);
        zComp_!.SetVisible(isShown, false);
        return false;
    }

    /// <returns>false for a goal that needs no mark</returns>
    bool Follow(Camera camera)
    {
        var entity = FindEntity();
        // Three places in turn: the point of the entity's HUD, its position raised by its height,
        // and the position of the goal itself, which is raised by 1.5 for a zone. The default
        // vector stands for no HUD point.
        var head = entity?.Model?.GetZModelComp<HudComp>()?.GetHudPos() ?? default;
        var place = head != default ? head : entity != null ? entity.GetLocalAttrVirtualPos() + Vector3.Up * (entity.Model?.GetAttrLogicHeight() ?? 0)
            : curGuideInfo_.Pos + (curGuideInfo_.PosType == EGoalPosType.Zone ? Vector3.Up * AboveZone : default);
        var distance = ZEntityMgr.Instance.PlayerEnt is { } player ? Vector3.Distance(player.GetLocalAttrVirtualPos(), place) : 0;
        // No mark when the goal is too far away, when the player already stands in the zone, or
        // when it belongs to another layer.
        if (startDistance_ > 0 && distance > startDistance_ || curGuideInfo_.PosType == EGoalPosType.Zone && ZoneLogicTrigger.IsPlayerInZone(curGuideInfo_.Uid) || IsInOtherLayer())
            return false;
        var screen = camera.WorldToScreen(place);
        // Its own sign helps only while it can be seen; out of sight the entity gets the mark all
        // the same.
        if (IsOnScreen(screen) && HasOwnSign(entity, distance))
            return false;
        if (!ZTransformUtility.ScreenPointToLocalPointInRectangle((RectTransform)Flag.Parent!, screen, out var local, null))
            return false;
        ShowDistance(distance);
        Place(local, isBehind: screen.Z < 0);
        return true;
    }

    /// <summary>
    /// The depth is checked too, because a point behind the camera can also fall within the
    /// picture. At a width of 1920, 0 is inside and 1920 is not.
    /// </summary>
    static bool IsOnScreen(Vector3 screen) => screen.Z > 0 && screen.X >= 0 && screen.X < Screen.Width && screen.Y >= 0 && screen.Y < Screen.Height;

    ZEntity? FindEntity()
    {
        // The pattern binds uuid only when it is not 0; a zone or a zero id has no entity to look
        // for.
        if (curGuideInfo_.PosType == EGoalPosType.Zone || curGuideInfo_.EntUuid is not (not 0 and var uuid))
            return null;
        // Most people are there for this client alone.
        var type = (EEntityType)GoalGuideMgr.PosTypeToEntType(curGuideInfo_.PosType);
        return ZEntityMgr.Instance.GetEntity(uuid) ?? ZEntityMgr.Instance.GetEntity(EntityUuid.OfEntity(type, curGuideInfo_.Uid, isClient: true));
    }

    /// <summary>Near enough, people show over their own heads that they are waited for, and enemies their health.</summary>
    static bool HasOwnSign(ZEntity? entity, float distance) =>
        (entity is MonsterEnt { IsBoss: false } || entity is NpcEnt npc && HudUtility.CheckHudCanDisplay(npc.Model, EHudDisplaySource.ENpcDistance))
        && HudSetting.Instance.NormalConfig.NameFade is var fade && distance < (fade.X + fade.Y) / 2;

    /// <summary>Some are only there in another phase of a story. What is collected is numbered by its area.</summary>
    bool IsInOtherLayer() => curGuideInfo_.PosType != EGoalPosType.Collection
        && SceneConfigMgr.Instance.FindPlaced((EEntityType)GoalGuideMgr.PosTypeToEntType(curGuideInfo_.PosType), curGuideInfo_.Uid, false) is { IgnoreVisualLayer: false } row
        && row.VisualLayerId != ZWorld.Instance.VisualLayer;

    void Place(Vector2 local, bool isBehind)
    {
        // On a canvas of 2000 by 1000 the half axes are 640 and 320, and the middle stands 64.1
        // higher. It is subtracted before OnOval and added again after it, since OnOval reckons
        // from the middle.
        var canvas = ZUiRoot.Instance.CurCanvasSize;
        Vector2 half = new(canvas.X * Wide, canvas.Y * High), middle = new(0, canvas.Y * Raised);
        var (place, isInside) = OnOval(local - middle, half, isBehind);
        Flag.LocalPosition = new(place.X + middle.X, place.Y + middle.Y, 0);
        arrowComp_!.SetVisible(!isInside, false);
        // Above an arrow that points down.
        text_.Transform.LocalPosition = new(0, !isInside && place.Y < 0 ? TextDistance : -TextDistance, 0);
        // The arrow is hidden here, so its place and turn may stay as they were.
        if (isInside)
            return;
        var way = place.Normalized;
        arrowTrans_.LocalPosition = new(way.X * ArrowDistance, way.Y * ArrowDistance, 0);
        // The arrow points down when it is not turned: straight down Atan2 gives -90 degrees, and
        // 90 more make 0.
        arrowTrans_.LocalRotation = Quaternion.Euler(0, 0, MathF.Atan2(way.Y, way.X) * Mathf.Rad2Deg + 90);
    }

    /// <summary>What lies outside comes to the rim, in its own direction.</summary>
    internal static (Vector2 Place, bool IsInside) OnOval(Vector2 local, Vector2 half, bool isBehind)
    {
        // Divided by the half axes the oval becomes a circle of radius 1. With half axes of 640
        // and 320, a point at (1280, 0) gives 2, and dividing by that puts it on the rim at (640,
        // 0).
        var from = new Vector2(local.X / half.X, local.Y / half.Y).Length;
        if (!isBehind && from <= 1)
            return (local, true);
        // Only a goal behind and exactly in the middle gets here. It has no direction and would
        // divide by zero, so it goes to the bottom.
        if (from == 0)
            return (new(0, -half.Y), false);
        var rim = local / from;
        // Left is right then, and one turns round for it, however high it lies.
        return (isBehind ? new(-rim.X, -MathF.Abs(rim.Y)) : rim, false);
    }

    void ShowDistance(float distance)
    {
        // The text is built only when the whole number changes; 12.9 and 12.1 both show 12.
        if ((int)distance != displayDistance_)
            text_.text = (displayDistance_ = (int)distance) + StringPoolManager.Lang("GoTargetDistance");
        if (shrinkFrom < 1 || shrinkTo <= 0)
            return;
        // Shrinking from 20 to 5 with a least scale of 0.5, a distance of 12.5 lies halfway and
        // gives 0.75. The clamp holds the scale at its ends beyond that.
        var scale = Mathf.Lerp(targetScale_, 1, Mathf.Clamp01((distance - shrinkTo) / (shrinkFrom - shrinkTo)));
        Flag.LocalScale = new(scale, scale, scale);
    }
}
