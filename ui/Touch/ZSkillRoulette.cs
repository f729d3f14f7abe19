/*
 * Aims a skill with one finger and casts or cancels it on release. The pointer handlers only note
 * the finger and its position and tell the listeners, while Update moves the handle and writes the
 * two aiming axes in each frame of the hold. ResetJoystick centres the axes and frees the stick,
 * both after a release and when the object is disabled.
 */
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>The stick that aims a skill. Let go it casts, over the cancelling area it does not.</summary>
public sealed class ZSkillRoulette : VeltBehaviour, IWidget, IPointerDownHandler, IDragHandler, IPointerUpHandler
{
    [SerializeField] RectTransform? background_, handleRect_;

    /// <summary>How far the handle goes.</summary>
    [SerializeField] float handleRange = 100;

    RectTransform? cancelRect_;
    int slotId_, curPointId_ = StickFrame.NoPointer;
    Vector2 touchPos_;
    ZUiPointEvent? onUp_, onDown_, onDrag_;

    public string DefaultName => "ZSkillRoulette";
    public string ShortName => "SkillRoulette";

    public bool IsDraging => curPointId_ != StickFrame.NoPointer;
    public ZUiPointEvent onUp => onUp_ ??= new();
    public ZUiPointEvent onDown => onDown_ ??= new();
    public ZUiPointEvent onDrag => onDrag_ ??= new();

    public void Init() { }

    public void UnInit() => RemoveAllListeners();

    public void ClearAll() => RemoveAllListeners();

    public void RemoveAllListeners()
    {
        onUp_?.RemoveAllListeners();
        onDown_?.RemoveAllListeners();
        onDrag_?.RemoveAllListeners();
    }

    public void SetCancelRect(RectTransform? rect) => cancelRect_ = rect;

    public void SetSlotId(int slotId) => slotId_ = slotId;

    public void OnPointerDown(PointerEventData d)
    {
        if (IsDraging)
            return;
        // Listeners run before the finger is noted, so IsDraging is still false for them.
        onDown_?.Invoke(Scenode, d);
        (curPointId_, touchPos_) = (d.PointerId, d.Position);
    }

    public void OnDrag(PointerEventData d)
    {
        if (d.PointerId != curPointId_)
            return;
        onDrag_?.Invoke(Scenode, d);
        touchPos_ = d.Position;
    }

    /// <summary>The cast still reads where the stick aims.</summary>
    public void OnPointerUp(PointerEventData d)
    {
        // Only the finger that pressed the stick can cast or cancel.
        if (d.PointerId != curPointId_)
            return;
        onUp_?.Invoke(Scenode, d);
        if (StickFrame.IsOver(d, cancelRect_))
            ZIndicatorMgr.Instance.TryCancelIndicator(immediate: true, closeCamera: true);
        else
            ZIndicatorMgr.Instance.FireSkill();
        // Comes last, because it centres the axes that the cast reads.
        ResetJoystick();
    }

    /// <summary>
    /// Disabling the object during a hold drops the aim without casting or cancelling.
    /// </summary>
    protected override void OnDisable() => ResetJoystick();

    protected override void OnDestroy() => UnInit();

    protected override void Update()
    {
        if (!IsDraging || background_ is not { } frame)
            return;
        var offset = StickFrame.Offset(frame, touchPos_);
        // Farther out the handle stays on a circle: with a range of 100, an offset of (120, 160)
        // becomes (60, 80).
        if (offset.Length > handleRange)
            offset = StickFrame.Direction(offset) * handleRange;
        if (handleRect_ is { } handle)
            handle.LocalPosition = new(offset.X, offset.Y, 0);
        // The axes are shares of half the frame, not of handleRange: in a frame 200 wide an X of
        // 60 gives 0.6, in one 400 wide it gives 0.3.
        Aim(new(offset.X / (frame.Rect.Width / 2), offset.Y / (frame.Rect.Height / 2)));
    }

    void ResetJoystick()
    {
        // Centred even when nobody holds the stick, so no old aim is left on the pad.
        Aim(default);
        curPointId_ = StickFrame.NoPointer;
        if (handleRect_ is { } handle)
            handle.LocalPosition = default;
    }

    static void Aim(Vector2 at)
    {
        if (!ZTouchManager.IsCreated)
            return;
        ZTouchManager.Instance.TouchController.TrySetAxis((int)CustomPadElement.SkillRouletteX, at.X);
        ZTouchManager.Instance.TouchController.TrySetAxis((int)CustomPadElement.SkillRouletteY, at.Y);
    }
}
