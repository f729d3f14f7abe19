/*
 * Places a pointer for one alerted monster and shows its alert level as a fill out of 100.
 * EnemyPosPointerController calls UpdatePointerByUuid at intervals. When the level is full, or has
 * sunk to 0 and is not rising, the pointer fires AlertPosStateChange with false, and the
 * controller takes it away.
 */
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>Leads to a monster that begins to notice the player, and shows how far it has.</summary>
public sealed class EnemyAlertPosPointer : VeltBehaviour, IWidget
{
    const float Noticed = 100;

    CanvasGroup? group_, warningGroup_, lightGroup_;
    ZImage? warningImg_;
    /// <summary>
    /// True once Init has looked up the parts, so that Awake and a later Init do not do it twice.
    /// </summary>
    bool initDirty_;

    public string DefaultName => nameof(EnemyPosPointer);
    public string ShortName => nameof(EnemyPosPointer);

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        var warning = Transform.Find("img_base/img_warning");
        (group_, warningImg_, warningGroup_) = (GetComponent<CanvasGroup>(), warning?.GetComponent<ZImage>(), warning?.GetComponent<CanvasGroup>());
        lightGroup_ = Transform.Find("img_base/img_light")?.GetComponent<CanvasGroup>();
        Transform.LocalScale = Vector3.One;
    }

    public void UnInit() => initDirty_ = false;

    public void ClearAll() { }

    public void SetVisible(bool isShow) => SetAlpha(group_, isShow);

    public void UpdatePointerByUuid(long uuid)
    {
        if (ZEntityMgr.Instance.GetEntity(uuid) is not { } monster)
        {
            SetVisible(false);
            return;
        }
        var place = monster.GetLocalAttrVirtualPos();
        SetVisible(place != default && ScreenEdge.TryLead((RectTransform)Transform, place));
        // Needs a monster with an AlertComponent, which the controller checks before it makes a
        // pointer. A level of 60 shows the warning filled to 0.6; from 100 on the light replaces
        // it. The event below comes last, as its handler hides this pointer again.
        var level = monster.PureComponents.Get<AlertComponent>().Value;
        SetAlpha(warningGroup_, level < Noticed);
        SetAlpha(lightGroup_, level >= Noticed);
        warningImg_.Fill(level / Noticed);
        // It begins at 0, and ends there when the monster has forgotten.
        if (level >= Noticed || level <= 0 && monster.PureComponents.Get<ServerAlertComponent>().AttrAlertSpeed <= 0)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.AlertPosStateChange, false, uuid);
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    static void SetAlpha(CanvasGroup? group, bool isShown)
    {
        if (group)
            group!.Alpha = isShown ? 1 : 0;
    }
}
