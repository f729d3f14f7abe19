/*
 * Turns the drag of one finger into the movement axes of the touch controller, and leaves it to
 * subclasses to interpret the offset. Pointer events only record which finger holds the stick and
 * where it is; Update passes its offset from the background to Follow in each frame, so a finger
 * that lies still goes on steering. curPointId_ tells whether the stick is held, and lifting the
 * finger, pausing, disabling and clearing all let go through ResetJoystick.
 */
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>What steers the character: the finger that came down first holds it until it leaves. Guides show and hide it.</summary>
public abstract class MovementStick : VeltBehaviour, IPointerDownHandler, IDragHandler, IPointerUpHandler
{
    [SerializeField] RectTransform? background_, imgParent_;
    [SerializeField] CanvasGroup? imgParentCanvasGroup_;

    /// <summary>How far the handles stand from the middle: the walking and the running one.</summary>
    [SerializeField] private protected Vector2 handleRange_;

    readonly ZEventHandler<bool> onChangeJoystickEvent_;
    bool initDirty_;
    int curPointId_ = StickFrame.NoPointer;
    Vector2 touchPos_;

    private protected MovementStick() => onChangeJoystickEvent_ = new(isShow => imgParentCanvasGroup_.Show(isShow));

    public bool IsDraging => curPointId_ != StickFrame.NoPointer;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        Find(ref imgParentCanvasGroup_, imgParent_);
        // Before the reset below, so that an override of ResetJoystick finds its parts.
        FindParts();
        ResetJoystick();
        ZWorld.Instance.RegWorldEvent(EEventLocalType.ChangeJoystickState, onChangeJoystickEvent_);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ResetJoystick();
        // While things are torn down the world may be gone already, so Instance is used only if it
        // exists.
        if (ZWorld.IsCreated)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.ChangeJoystickState, onChangeJoystickEvent_);
    }

    public void ClearAll() => ResetJoystick();

    public virtual void ResetJoystick()
    {
        Set(CustomPadElement.MoveX, 0);
        Set(CustomPadElement.MoveY, 0);
        imgParentCanvasGroup_.Show(false);
        LetGo();
    }

    public virtual void OnPointerDown(PointerEventData d)
    {
        if (IsDraging)
            return;
        // Has to come before Hold, since it ends with LetGo and would drop the new finger.
        ResetJoystick();
        // Taken at once, so that the next Update does not follow the place of an earlier finger.
        touchPos_ = d.Position;
        Hold(d.PointerId);
    }

    public virtual void OnDrag(PointerEventData d)
    {
        if (IsHeldBy(d))
            touchPos_ = d.Position;
    }

    public virtual void OnPointerUp(PointerEventData d)
    {
        if (IsHeldBy(d))
            ResetJoystick();
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    protected override void OnDisable() => ResetJoystick();

    /// <summary>
    /// Lets go on pause and on resume alike, as the argument plays no part.
    /// </summary>
    protected override void OnApplicationPause(bool paused) => ResetJoystick();

    protected override void Update()
    {
        if (!IsDraging || background_ is not { } frame)
            return;
        imgParentCanvasGroup_.Show(true);
        Follow(StickFrame.Offset(frame, touchPos_));
    }

    private protected virtual void FindParts() { }

    /// <param name="offset">of the finger from the middle</param>
    private protected abstract void Follow(Vector2 offset);

    private protected bool IsHeldBy(PointerEventData d) => d.PointerId == curPointId_;

    private protected void LetGo() => Hold(StickFrame.NoPointer);

    void Hold(int pointer)
    {
        // IsDraging reads this field, so it must be stored before the flag is passed on.
        curPointId_ = pointer;
        if (PlayerInputController.IsCreated)
            PlayerInputController.Instance.IsUseingJoystick = IsDraging;
    }

    private protected static void Set(CustomPadElement axis, float value)
    {
        if (ZTouchManager.IsCreated)
            ZTouchManager.Instance.TouchController.TrySetAxis((int)axis, value);
    }

    private protected static void Find(ref CanvasGroup? group, RectTransform? of) => group = group ? group : of?.GetComponent<CanvasGroup>();

    /// <summary>
    /// Expects a direction of length 1 or 0. With (1, 0) and a distance of 50 the handle lies at
    /// (50, 0), turned by -90 degrees; with (0, 1) it lies at (0, 50), not turned.
    /// </summary>
    private protected static void Point(RectTransform? handle, Vector2 direction, float distance)
    {
        if (handle)
            (handle!.LocalRotation, handle.LocalPosition) = (StickFrame.Turn(direction), new(direction.X * distance, direction.Y * distance, 0));
    }
}
