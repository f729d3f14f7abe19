using Halvor;
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>A stick that goes to the left and to the right alone.</summary>
public sealed class ZJoystickTransverse : VeltBehaviour, IPointerDownHandler, IDragHandler, IPointerUpHandler
{
    [SerializeField] RectTransform? background_, outHandle_, imgParent_;

    /// <summary>The second number is how far the handle goes.</summary>
    [SerializeField] Vector2 handleRange_;
    [SerializeField] CanvasGroup? innerHandleCanvasGroup_, imgParentCanvasGroup_;

    readonly ZEventHandler<bool> onChangeJoystickEvent_;
    bool initDirty_;
    int curPointId_ = StickFrame.NoPointer;
    Vector2 touchPos_;

    public ZJoystickTransverse() => onChangeJoystickEvent_ = new(isShow => imgParentCanvasGroup_.Show(isShow));

    public string DefaultName => "ZJoystickTransverse";
    public string ShortName => "JoyTransverse";

    public bool IsDraging => curPointId_ != StickFrame.NoPointer;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        imgParentCanvasGroup_ = imgParentCanvasGroup_ ? imgParentCanvasGroup_ : imgParent_?.GetComponent<CanvasGroup>();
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
        Steer(0);
        if (ZTouchManager.IsCreated)
            ZTouchManager.Instance.TouchController.TrySetAxis((int)CustomPadElement.MoveY, 0);
        if (PlayerInputController.IsCreated)
            PlayerInputController.Instance.ResetInput();
        innerHandleCanvasGroup_.Show(false);
        imgParentCanvasGroup_.Show(false);
        if (outHandle_ is { } handle)
            (handle.LocalRotation, handle.LocalPosition) = (Quaternion.Identity, default);
        curPointId_ = StickFrame.NoPointer;
    }

    public void OnPointerDown(PointerEventData d)
    {
        if (IsDraging)
            return;
        ResetJoystick();
        (curPointId_, touchPos_) = (d.PointerId, d.Position);
    }

    public void OnDrag(PointerEventData d)
    {
        if (d.PointerId == curPointId_)
            touchPos_ = d.Position;
    }

    public void OnPointerUp(PointerEventData d)
    {
        if (d.PointerId == curPointId_)
            ResetJoystick();
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    protected override void OnDisable() => ResetJoystick();

    protected override void OnApplicationPause(bool paused) => ResetJoystick();

    protected override void Update()
    {
        if (!IsDraging || background_ is not { } frame)
            return;
        var aside = StickFrame.Direction(StickFrame.Offset(frame, touchPos_)).X;
        imgParentCanvasGroup_.Show(true);
        if (outHandle_ is { } handle)
            (handle.LocalRotation, handle.LocalPosition) = (StickFrame.Turn(new(aside, 0)), new(aside * handleRange_.Y, 0, 0));
        Steer(aside);
    }

    static void Steer(float aside)
    {
        if (ZTouchManager.IsCreated)
            ZTouchManager.Instance.TouchController.TrySetAxis((int)CustomPadElement.MoveX, aside);
    }
}
