using Halvor;
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>The stick that walks and runs. Let go over its upper end, the character runs on by itself.</summary>
public sealed partial class ZJoystick : VeltBehaviour, IWidget, IPointerDownHandler, IDragHandler, IPointerUpHandler
{
    const string Plain = "#FFFFFF", Chosen = "#85FFFF";

    [SerializeField] float minMovingArea_ = 3;

    /// <summary>How far the handles stand from the middle: the walking and the running one.</summary>
    [SerializeField] Vector2 handleRange_;
    [SerializeField] float moveToWalkHoldTime_ = 1.5f, triggerOnlyWalkMinHoldTime_ = 2;
    [SerializeField] RectTransform? background_, outMoving_, outHandle_, innerWalking_, innerHandle_, hold_, imgParent_, autoRunRect_;
    [SerializeField] CanvasGroup? outMovingCanvasGroup_, outHandleCanvasGroup_, innerWalkingCanvasGroup_, innerHandleCanvasGroup_, holdCanvasGroup_, imgParentCanvasGroup_, autoRunCanvasGroup_;
    [SerializeField] ZImage? autoRunImg_;

    readonly ZEventHandler<bool> onChangeJoystickEvent_;
    bool initDirty_;
    int curPointId_ = StickFrame.NoPointer;
    Vector2 touchPos_;

    public ZJoystick() => onChangeJoystickEvent_ = new(isShow => imgParentCanvasGroup_.Show(isShow));

    public string DefaultName => "ZJoystick";
    public string ShortName => "Joy";

    public bool IsDraging => curPointId_ != StickFrame.NoPointer;

    /// <summary>For scripts; each reset clears it.</summary>
    public bool IsHold { get; set; }

    static CustomPadDevice Pad => ZTouchManager.Instance.TouchController;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        Find(ref outMovingCanvasGroup_, outMoving_);
        Find(ref outHandleCanvasGroup_, outHandle_);
        Find(ref innerWalkingCanvasGroup_, innerWalking_);
        Find(ref innerHandleCanvasGroup_, innerHandle_);
        Find(ref holdCanvasGroup_, hold_);
        Find(ref imgParentCanvasGroup_, imgParent_);
        Find(ref autoRunCanvasGroup_, autoRunRect_);
        autoRunImg_ = autoRunImg_ ? autoRunImg_ : autoRunRect_?.GetComponent<ZImage>();
        innerRange_ = (innerWalking_?.SizeDelta.X ?? 0) / 2;
        ResetJoystick();
        ZWorld.Instance.RegWorldEvent(EEventLocalType.ChangeJoystickState, onChangeJoystickEvent_);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ResetJoystick();
        if (ZWorld.IsCreated)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.ChangeJoystickState, onChangeJoystickEvent_);
    }

    public void ClearAll() => ResetJoystick();

    public void ResetJoystick()
    {
        Steer(default, false);
        foreach (var group in (ReadOnlySpan<CanvasGroup?>)[outMovingCanvasGroup_, innerWalkingCanvasGroup_, holdCanvasGroup_, innerHandleCanvasGroup_, imgParentCanvasGroup_, outHandleCanvasGroup_, autoRunCanvasGroup_])
            group.Show(false);
        autoRunImg_?.SetColorByHex(Plain);
        (isOnlyWalk_, canTriggerOnlyWalk_, lastTouchInOutRectTime_, curPointId_, IsHold) = (false, true, 0, StickFrame.NoPointer, false);
    }

    public void OnPointerDown(PointerEventData d)
    {
        if (IsDraging)
            return;
        ResetJoystick();
        (curPointId_, touchPos_, startTouchTime_) = (d.PointerId, d.Position, Time.RealtimeSinceStartup);
        StopAutoRun();
    }

    public void OnDrag(PointerEventData d)
    {
        if (d.PointerId != curPointId_)
            return;
        touchPos_ = d.Position;
        autoRunImg_?.SetColorByHex(StickFrame.IsOver(d, autoRunRect_) ? Chosen : Plain);
    }

    public void OnPointerUp(PointerEventData d)
    {
        if (d.PointerId != curPointId_)
            return;
        if (StickFrame.IsOver(d, autoRunRect_))
        {
            RunOn();
            return;
        }
        ResetJoystick();
        StopAutoRun();
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    protected override void OnDisable() => ResetJoystick();

    protected override void OnApplicationPause(bool paused) => ResetJoystick();

    static void Find(ref CanvasGroup? group, RectTransform? of) => group = group ? group : of?.GetComponent<CanvasGroup>();

    /// <summary>The last direction stays where it is.</summary>
    void RunOn()
    {
        autoRunImg_?.SetColorByHex(Chosen);
        ZEntityMgr.Instance.PlayerEnt?.SetAutoRun(true);
        autoRunCanvasGroup_.Show(true);
        curPointId_ = StickFrame.NoPointer;
        if (curHandleRect_ is { } handle)
            (handle.AnchoredPosition, handle.LocalRotation) = (new(0, handleRange_.Y), Quaternion.Identity);
    }

    void StopAutoRun()
    {
        if (ZEntityMgr.IsCreated)
            ZEntityMgr.Instance.PlayerEnt?.SetAutoRun(false);
        autoRunImg_?.SetColorByHex(Plain);
        autoRunCanvasGroup_.Show(false);
    }

    static void Steer(Vector2 direction, bool isWalking)
    {
        if (!ZTouchManager.IsCreated)
            return;
        Pad.TrySetButton((int)CustomPadElement.Button1, isWalking);
        Pad.TrySetAxis((int)CustomPadElement.MoveX, direction.X);
        Pad.TrySetAxis((int)CustomPadElement.MoveY, direction.Y);
    }
}
