namespace VeltEngine.UI;

/// <summary>
/// A row or a column. Children that it controls get between their minimum and preferred size, by the share of room there is;
/// what is left goes to flexible ones by their weight.
/// </summary>
public abstract class LinearLayoutGroup : LayoutGroup
{
    [SerializeField] float spacing_;
    [SerializeField] bool childControlWidth_ = true;
    [SerializeField] bool childControlHeight_ = true;
    [SerializeField] bool childForceExpandWidth_ = true;
    [SerializeField] bool childForceExpandHeight_ = true;

    public float Spacing { get => spacing_; set => Change(ref spacing_, value); }
    public bool ChildControlWidth { get => childControlWidth_; set => Change(ref childControlWidth_, value); }
    public bool ChildControlHeight { get => childControlHeight_; set => Change(ref childControlHeight_, value); }
    /// <summary>All children count as flexible.</summary>
    public bool ChildForceExpandWidth { get => childForceExpandWidth_; set => Change(ref childForceExpandWidth_, value); }
    public bool ChildForceExpandHeight { get => childForceExpandHeight_; set => Change(ref childForceExpandHeight_, value); }

    private protected abstract Axis Along { get; }

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        Ask(Axis.Horizontal);
    }

    public override void CalculateLayoutInputVertical() => Ask(Axis.Vertical);
    public override void SetLayoutHorizontal() => Arrange(Axis.Horizontal);
    public override void SetLayoutVertical() => Arrange(Axis.Vertical);

    void Ask(Axis axis)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in RectChildren)
        {
            var size = SizesOf(child, axis);
            (min, preferred, flexible) = axis == Along
                ? (min + size.Min, preferred + size.Preferred, flexible + size.Flexible)
                : (Math.Max(min, size.Min), Math.Max(preferred, size.Preferred), Math.Max(flexible, size.Flexible));
        }
        var extra = PaddingOn(axis) + (axis == Along ? spacing_ * Math.Max(RectChildren.Count - 1, 0) : 0);
        SetInput(axis, min + extra, Math.Max(min, preferred) + extra, flexible);
    }

    void Arrange(Axis axis)
    {
        if (axis == Along)
            ArrangeAlong(axis);
        else
            foreach (var child in RectChildren)
            {
                var (room, size) = (SizeOn(axis) - PaddingOn(axis), SizesOf(child, axis));
                var given = Controls(axis) ? Math.Clamp(room, size.Min, Math.Max(size.Min, size.Flexible > 0 ? room : size.Preferred)) : size.Preferred;
                Place(child, axis, StartOffset(axis, given), given);
            }
    }

    void ArrangeAlong(Axis axis)
    {
        var (min, preferred, flexible) = axis == Axis.Horizontal ? (minWidth, preferredWidth, flexibleWidth) : (minHeight, preferredHeight, flexibleHeight);
        var room = SizeOn(axis);
        var share = preferred > min ? Mathf.Clamp01((room - min) / (preferred - min)) : 1;
        var stretch = flexible > 0 ? Math.Max(room - preferred, 0) / flexible : 0;
        var at = StartOffset(axis, stretch > 0 ? room - PaddingOn(axis) : Math.Clamp(room, min, preferred) - PaddingOn(axis));
        foreach (var child in RectChildren)
        {
            var size = SizesOf(child, axis);
            var slot = Mathf.Lerp(size.Min, size.Preferred, share) + size.Flexible * stretch;
            // A child that keeps its own size stands in its slot as all stand in the group.
            var given = Controls(axis) ? slot : size.Preferred;
            Place(child, axis, at + (slot - given) * AlignmentOn(axis), given);
            at += slot + spacing_;
        }
    }

    bool Controls(Axis axis) => axis == Axis.Horizontal ? childControlWidth_ : childControlHeight_;

    (float Min, float Preferred, float Flexible) SizesOf(RectTransform child, Axis axis)
    {
        var expands = axis == Axis.Horizontal ? childForceExpandWidth_ : childForceExpandHeight_;
        if (!Controls(axis))
            return (SizeOf(child, axis), SizeOf(child, axis), expands ? 1 : 0);
        var flexible = LayoutUtility.GetFlexibleSize(child, axis);
        return (LayoutUtility.GetMinSize(child, axis), LayoutUtility.GetPreferredSize(child, axis), expands ? Math.Max(flexible, 1) : flexible);
    }
}
