/*
 * Turns presses and drags into a value from 0 to 1 and places the handle to match. Pointer
 * handlers ask CanMove first, turn the pointer into a share of the handle's parent with ShareAt,
 * and write Value. Set then clamps, moves the handle and tells listeners. OnPointerDown leaves in
 * grip where the handle was held, and OnDrag needs it.
 */
using VeltEngine.Events;
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>A handle as long as the part that is seen. A press beside it goes on by that part.</summary>
public class Scrollbar : Selectable, IInitializePotentialDragHandler, IDragHandler
{
    [SerializeField] float value_;
    [SerializeField] float size_ = 0.2f;
    [SerializeField] SliderDirection direction_;
    [SerializeField] RectTransform? handleRect_;
    float grip;

    public float Value { get => value_; set => Set(value, true); }

    /// <summary>The part of the bar that the handle takes.</summary>
    public float Size
    {
        get => size_;
        set
        {
            value = Mathf.Clamp01(value);
            if (size_ == value)
                return;
            size_ = value;
            Show();
        }
    }

    public SliderDirection Direction
    {
        get => direction_;
        set
        {
            direction_ = value;
            Show();
        }
    }

    public RectTransform? HandleRect
    {
        get => handleRect_;
        set
        {
            handleRect_ = value;
            Show();
        }
    }

    public VeltEvent<float> OnValueChanged { get; set; } = new();

    public void SetValueWithoutNotify(float v) => Set(v, false);

    public override void OnPointerDown(PointerEventData d)
    {
        base.OnPointerDown(d);
        if (!CanMove(d) || ShareAt(d) is not { } share)
            return;
        // One press moves by one size. With size 0.2 and value 0.5 the handle covers 0.4 to 0.6,
        // and a press at 0.9 gives 0.7.
        if (!RectUtility.Contains(handleRect_!, d.Position, d.PressCamera))
            Value += share < HandleStart ? -size_ : size_;
        // Taken after the step, as HandleStart may have moved. A press that is still beside the
        // handle holds its nearer end.
        grip = Math.Clamp(share - HandleStart, 0, size_);
    }

    public virtual void OnInitializePotentialDrag(PointerEventData d) => d.UseDragThreshold = false;

    public virtual void OnDrag(PointerEventData d)
    {
        // HandleStart solved for the value: share 0.5, grip 0.1 and size 0.2 give 0.4 / 0.8 = 0.5.
        // A full-size handle has no way to go and would divide by zero.
        if (CanMove(d) && size_ < 1 && ShareAt(d) is { } share)
            Value = (share - grip) / (1 - size_);
    }

    protected override void Awake() => Show();
    protected internal override void OnDidApplyAnimationProperties() => Show();

    bool CanMove(PointerEventData d) => d.Button == PointerButton.Left && handleRect_ && IsActive() && IsInteractable();

    /// <summary>The handle's lower end.</summary>
    float HandleStart => value_ * (1 - size_);

    float? ShareAt(PointerEventData d) => new Track(direction_).ShareAt((RectTransform)handleRect_!.Parent!, d);

    void Set(float v, bool notify)
    {
        // Clamped before the comparison, so that pulling on past an end raises no more events.
        v = Mathf.Clamp01(v);
        if (value_ == v)
            return;
        value_ = v;
        Show();
        if (notify)
            OnValueChanged.Invoke(v);
    }

    void Show()
    {
        if (handleRect_)
            new Track(direction_).Place(handleRect_!, HandleStart, HandleStart + size_);
    }
}
