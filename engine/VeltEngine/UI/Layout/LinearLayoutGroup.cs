/*
 * Adds up the children's sizes for the group's own answer and then hands out the real room, with
 * the same code for rows and columns. For each axis LayoutRebuilder calls the calculate method,
 * where Sum stores totals through SetSizes, and then the set method, where PlaceAlong reads those
 * totals back or PlaceAcross fits each child by itself. The horizontal calculation has to come
 * first, as its base call refills RectChildren, which the other steps walk.
 */
namespace VeltEngine.UI;

/// <summary>
/// Children in one row or column. Along it they get sizes between the least and the preferred by the share of room that there
/// is; what is left over goes to those that stretch.
/// </summary>
public abstract class LinearLayoutGroup : LayoutGroup
{
    [SerializeField] float spacing_;
    [SerializeField] bool childControlWidth_;
    [SerializeField] bool childControlHeight_;
    [SerializeField] bool childForceExpandWidth_;
    [SerializeField] bool childForceExpandHeight_;

    public float Spacing { get => spacing_; set => Change(ref spacing_, value); }
    /// <summary>The group sizes its children; otherwise they keep their own size.</summary>
    public bool ChildControlWidth { get => childControlWidth_; set => Change(ref childControlWidth_, value); }
    public bool ChildControlHeight { get => childControlHeight_; set => Change(ref childControlHeight_, value); }
    /// <summary>All children take part in what is left over.</summary>
    public bool ChildForceExpandWidth { get => childForceExpandWidth_; set => Change(ref childForceExpandWidth_, value); }
    public bool ChildForceExpandHeight { get => childForceExpandHeight_; set => Change(ref childForceExpandHeight_, value); }

    private protected abstract Axis Along { get; }

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        Sum(Axis.Horizontal);
    }

    public override void CalculateLayoutInputVertical() => Sum(Axis.Vertical);
    public override void SetLayoutHorizontal() => PlaceAll(Axis.Horizontal);
    public override void SetLayoutVertical() => PlaceAll(Axis.Vertical);

    /// <summary>
    /// Along the axis sizes add up, across it the largest child counts. Three children of 100 with
    /// spacing 10 and a total padding of 20 ask for 300 + 20 + 20 = 340 along and 100 + 20 = 120
    /// across.
    /// </summary>
    void Sum(Axis axis)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in RectChildren)
        {
            var (childMin, childPreferred, childFlexible) = SizesOf(child, axis);
            if (axis == Along)
                (min, preferred, flexible) = (min + childMin, preferred + childPreferred, flexible + childFlexible);
            else
                (min, preferred, flexible) = (Math.Max(min, childMin), Math.Max(preferred, childPreferred), Math.Max(flexible, childFlexible));
        }
        // Without the count check an empty group would take one spacing off its padding.
        var rest = PaddingOn(axis) + (axis == Along && RectChildren.Count > 0 ? spacing_ * (RectChildren.Count - 1) : 0);
        // Flexible gets no padding or spacing, since it is a weight and not a length.
        SetSizes(axis, min + rest, preferred + rest, flexible);
    }

    void PlaceAll(Axis axis)
    {
        if (axis == Along)
            PlaceAlong(axis);
        else
            PlaceAcross(axis);
    }

    void PlaceAlong(Axis axis)
    {
        var (min, preferred, flexible) = axis == Axis.Horizontal ? (minWidth, preferredWidth, flexibleWidth) : (minHeight, preferredHeight, flexibleHeight);
        var size = SizeOn(axis);
        var left = size - preferred;
        // With min 100, preferred 300 and size 200 the share is 0.5, and each child gets the
        // middle of its two sizes. Equal totals would divide by zero, so they give 0.
        var share = preferred > min ? Mathf.Clamp01((size - min) / (preferred - min)) : 0;
        // With 60 left over and a flexible total of 3, one unit is worth 20: a child with 1 gains
        // 20, one with 2 gains 40.
        var stretch = left > 0 && flexible > 0 ? left / flexible : 0;
        // StartOf adds the padding itself, so it is taken off here. Alignment gets a surplus to
        // work with when nobody stretches; otherwise the needed size equals the inner room and the
        // row begins right at the padding.
        var at = StartOf(axis, left > 0 && flexible <= 0 ? preferred - PaddingOn(axis) : size - PaddingOn(axis));
        foreach (var child in RectChildren)
        {
            var (childMin, childPreferred, childFlexible) = SizesOf(child, axis);
            var room = Mathf.Lerp(childMin, childPreferred, share) + childFlexible * stretch;
            PlaceIn(child, axis, at, room);
            at += room + spacing_;
        }
    }

    void PlaceAcross(Axis axis)
    {
        var inner = SizeOn(axis) - PaddingOn(axis);
        foreach (var child in RectChildren)
        {
            var (min, preferred, flexible) = SizesOf(child, axis);
            // A flexible child fills the inner room, another stops at its preferred size, and the
            // minimum wins even if it sticks out. For an inner room of 100, min 20 and preferred
            // 60 give 60, with a flexible value 100; a min of 120 gives 120.
            var room = Math.Max(Math.Min(inner, flexible > 0 ? float.PositiveInfinity : preferred), min);
            PlaceIn(child, axis, StartOf(axis, room), room);
        }
    }

    void PlaceIn(RectTransform child, Axis axis, float at, float room)
    {
        // A child that keeps its size is aligned within its room: centred, 60 in a room of 100
        // starts 20 further on.
        if (Controls(axis))
            Place(child, axis, at, room);
        else
            Place(child, axis, at + (room - On(child.Rect.Size, axis)) * AlignmentOn(axis));
    }

    (float Min, float Preferred, float Flexible) SizesOf(RectTransform child, Axis axis)
    {
        var expands = axis == Axis.Horizontal ? childForceExpandWidth_ : childForceExpandHeight_;
        if (!Controls(axis))
        {
            // Equal minimum and preferred sizes keep the share from shrinking the room of a child
            // that the group may not resize.
            var own = On(child.Rect.Size, axis);
            return (own, own, expands ? 1 : 0);
        }
        var flexible = LayoutUtility.GetFlexibleSize(child, axis);
        // Forced expansion lifts the weight to at least 1; a child that asks for 3 keeps its 3.
        return (LayoutUtility.GetMinSize(child, axis), LayoutUtility.GetPreferredSize(child, axis), expands ? Math.Max(flexible, 1) : flexible);
    }

    bool Controls(Axis axis) => axis == Axis.Horizontal ? childControlWidth_ : childControlHeight_;
}
