/*
 * Keeps a value within its range and turns pointer positions into it. A press or drag becomes a
 * share from 0 to 1 through Track, the share becomes a value, and Set clamps and stores it, moves
 * the parts and then raises OnValueChanged. Show goes the other way, from value to share to the
 * anchors of fill and handle.
 */
using VeltEngine.Events;
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>A value between two ends, shown by how far the fill reaches and where the handle stands: both move by their anchors.</summary>
public class Slider : Selectable, IDragHandler, IInitializePotentialDragHandler
{
    [SerializeField] float value_;
    [SerializeField] float minValue_;
    [SerializeField] float maxValue_ = 1;
    [SerializeField] bool wholeNumbers_;
    [SerializeField] SliderDirection direction_;
    [SerializeField] RectTransform? fillRect_;
    [SerializeField] RectTransform? handleRect_;
    /// <summary>
    /// Distance in shares from the pointer to the value at the press. With the value at 0.5 and the
    /// handle held at 0.53 it is -0.03, so dragging to 0.73 gives 0.7 and the handle does not jump.
    /// </summary>
    float grip;

    public virtual float Value { get => value_; set => Set(value, true); }
    public float MinValue { get => minValue_; set => Change(ref minValue_, value); }
    public float MaxValue { get => maxValue_; set => Change(ref maxValue_, value); }
    public bool WholeNumbers { get => wholeNumbers_; set => Change(ref wholeNumbers_, value); }
    public SliderDirection Direction { get => direction_; set => Change(ref direction_, value); }
    public RectTransform? FillRect { get => fillRect_; set => Change(ref fillRect_, value); }
    public RectTransform? HandleRect { get => handleRect_; set => Change(ref handleRect_, value); }

    public VeltEvent<float> OnValueChanged { get; set; } = new();

    public virtual void SetValueWithoutNotify(float v) => Set(v, false);

    public virtual void OnInitializePotentialDrag(PointerEventData d) => d.UseDragThreshold = false;

    public override void OnPointerDown(PointerEventData d)
    {
        base.OnPointerDown(d);
        if (d.Button != PointerButton.Left || !IsInteractable())
            return;
        // Held by the handle, the value stays until the pointer moves; elsewhere it jumps there.
        var onHandle = handleRect_ && RectUtility.Contains(handleRect_!, d.Position, d.PressCamera);
        grip = onHandle ? Share - ShareAt(d) : 0;
        if (!onHandle)
            OnDrag(d);
    }

    public virtual void OnDrag(PointerEventData d)
    {
        if (d.Button == PointerButton.Left && IsActive() && IsInteractable())
            Value = Mathf.Lerp(minValue_, maxValue_, Mathf.Clamp01(ShareAt(d) + grip));
    }

    protected override void Awake() => Show();
    protected internal override void OnDidApplyAnimationProperties() => Show();

    /// <summary>
    /// An empty or reversed range counts as 0, which also avoids dividing by zero.
    /// </summary>
    float Share => maxValue_ > minValue_ ? Mathf.Clamp01((value_ - minValue_) / (maxValue_ - minValue_)) : 0;

    void Set(float v, bool notify)
    {
        // Math.Clamp throws when the upper end is below the lower, so a range from 5 to 1 is taken
        // as 5 to 5.
        v = Math.Clamp(v, minValue_, Math.Max(minValue_, maxValue_));
        if (wholeNumbers_)
            v = MathF.Round(v);
        // Stops here without an event when clamping and rounding lead back to the old value.
        if (value_ == v)
            return;
        value_ = v;
        Show();
        if (notify)
            OnValueChanged.Invoke(v);
    }

    void Change<T>(ref T field, T value)
    {
        field = value;
        // Fits the old value into the new settings, with an event if it changes. Set returns early
        // if it does not, so Show must follow: the range, direction or parts may still differ.
        Set(value_, true);
        Show();
    }

    /// <summary>
    /// Measures along the handle's parent, else the fill's, else this object when that parent is
    /// missing or no rectangle. Where the pointer cannot be projected, the current share stands in.
    /// </summary>
    float ShareAt(PointerEventData d) =>
        new Track(direction_).ShareAt((handleRect_?.Parent ?? fillRect_?.Parent) as RectTransform ?? (RectTransform)Transform, d) ?? Share;

    void Show()
    {
        // At a share of 0.3 the fill's anchors span 0 to 0.3, or 0.7 to 1 from right to left; the
        // handle's two anchors meet at one point along the way.
        if (fillRect_)
            new Track(direction_).Place(fillRect_!, 0, Share);
        if (handleRect_)
            new Track(direction_).Place(handleRect_!, Share, Share);
    }
}
