/*
 * Reports a held stick to script listeners and moves its knob. A press starts the hold through
 * OnBeginDrag, which fixes the range and notes the finger, and OnDrag only updates the position.
 * Update then sends direction, share and frame time for as long as the hold lasts, even if the
 * finger rests. LetGo ends the hold and centres the knob on release, at the start and on
 * disabling.
 */
using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>A stick in a view: tells scripts in each frame how it is held, and steers nothing itself.</summary>
public sealed class ZUIJoystick : VeltBehaviour, IWidget, IPointerDownHandler, IPointerUpHandler, IBeginDragHandler, IEndDragHandler, IDragHandler
{
    [SerializeField] RectTransform? backgroundRect_, knobRect_;

    ZVeltEvent<Vector4>? onDragEvent_;
    ZVeltEvent? onBeginDragEvent_, onEndDragEvent_;
    int curPointId_ = StickFrame.NoPointer;
    Vector2 touchPos_;

    /// <summary>As long as nobody has touched it the layout may change.</summary>
    float joystickRange_;

    /// <summary>How far the knob goes; without it, to the frame's edge.</summary>
    public float CustomJoystickRange = -1;
    public bool IsInvertX, IsInvertY;

    public string DefaultName => "ZUIJoystick";
    public string ShortName => "ZJoystick";

    /// <summary>Direction, how far of the whole way, and the frame's time.</summary>
    public ZVeltEvent<Vector4> OnDragEvent => onDragEvent_ ??= new();
    public ZVeltEvent OnBeginDragEvent => onBeginDragEvent_ ??= new();
    public ZVeltEvent OnEndDragEvent => onEndDragEvent_ ??= new();

    bool IsDragging => curPointId_ != StickFrame.NoPointer;

    public void Init() { }

    /// <summary>
    /// Listeners stay; RemoveAllListeners drops them.
    /// </summary>
    public void UnInit() => (curPointId_, touchPos_) = (StickFrame.NoPointer, default);

    public void ClearAll() { }

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddListener(LuaFunction? func, LuaFunction? beginFuc, LuaFunction? endFunc, bool clear = true)
    {
        OnDragEvent.AddListener(func, clear);
        // A null function leaves the listeners of its event as they are, even when clear is set.
        if (beginFuc != null)
            OnBeginDragEvent.AddListener(beginFuc, clear);
        if (endFunc != null)
            OnEndDragEvent.AddListener(endFunc, clear);
    }

    public void RemoveAllListeners()
    {
        onDragEvent_?.RemoveAllListeners();
        onBeginDragEvent_?.RemoveAllListeners();
        onEndDragEvent_?.RemoveAllListeners();
    }

    public void OnPointerDown(PointerEventData d)
    {
        // The hold begins with the press, so the stick answers before the finger has moved. A
        // second finger's press is ignored.
        if (!IsDragging)
            OnBeginDrag(d);
    }

    public void OnBeginDrag(PointerEventData d)
    {
        var width = backgroundRect_?.Rect.Width ?? 0;
        // Without a custom range the knob stops where its edge meets the frame's: a frame 200 wide
        // and a knob 80 wide give (200 - 80) / 2 = 60. It is measured again at each start of a
        // hold.
        joystickRange_ = CustomJoystickRange > 0 ? CustomJoystickRange : (width - (knobRect_?.Rect.Width ?? 0)) / 2;
        (curPointId_, touchPos_) = (d.PointerId, d.Position);
        onBeginDragEvent_?.Invoke();
    }

    public void OnDrag(PointerEventData d)
    {
        if (d.PointerId == curPointId_)
            touchPos_ = d.Position;
    }

    /// <summary>
    /// The finger is kept here; OnPointerUp is what frees the stick.
    /// </summary>
    public void OnEndDrag(PointerEventData d) => onEndDragEvent_?.Invoke();

    public void OnPointerUp(PointerEventData d)
    {
        LetGo();
        onEndDragEvent_?.Invoke();
    }

    protected override void Start() => LetGo();

    protected override void OnDisable() => LetGo();

    protected override void OnDestroy() => UnInit();

    protected override void Update()
    {
        // A range of 0 or less, as with a knob as wide as its frame, sends nothing, which also
        // keeps the division below from dividing by zero.
        if (!IsDragging || joystickRange_ <= 0 || backgroundRect_ is not { } frame)
            return;
        var offset = StickFrame.Offset(frame, touchPos_);
        // With a range of 60, an offset 30 long gives the share 0.5, and one 90 long is cut to 60
        // and gives 1.
        var (direction, far) = (StickFrame.Direction(offset), Math.Min(offset.Length, joystickRange_));
        onDragEvent_?.Invoke(new(IsInvertX ? -direction.X : direction.X, IsInvertY ? -direction.Y : direction.Y, far / joystickRange_, Time.DeltaTime));
        // The inversion changes only what listeners get; the knob stays under the finger.
        if (knobRect_ is { } knob)
            knob.AnchoredPosition = direction * far;
    }

    void LetGo()
    {
        curPointId_ = StickFrame.NoPointer;
        if (knobRect_ is { } knob)
            knob.AnchoredPosition = default;
    }
}
