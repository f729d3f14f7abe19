using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Places its active children. It is a layout element itself, so groups stand in groups.</summary>
public abstract class LayoutGroup : UIBehaviour, ILayoutElement, ILayoutGroup
{
    [SerializeField] RectOffset padding_ = new();
    [SerializeField] TextAnchor childAlignment_;
    readonly List<RectTransform> children = [];
    Vector2 min, preferred, flexible;

    public RectOffset Padding { get => padding_; set => Change(ref padding_, value); }
    public TextAnchor ChildAlignment { get => childAlignment_; set => Change(ref childAlignment_, value); }
    protected List<RectTransform> RectChildren => children;

    public virtual float minWidth => min.X;
    public virtual float preferredWidth => preferred.X;
    public virtual float flexibleWidth => flexible.X;
    public virtual float minHeight => min.Y;
    public virtual float preferredHeight => preferred.Y;
    public virtual float flexibleHeight => flexible.Y;
    public virtual int layoutPriority => 0;

    public virtual void CalculateLayoutInputHorizontal()
    {
        children.Clear();
        foreach (var child in Transform.Children.Span)
            if (child is RectTransform rect && child.Scenode.ActiveInHierarchy && child.GetComponent<LayoutElement>() is not { IgnoreLayout: true, IsActiveAndEnabled: true })
                children.Add(rect);
    }

    public abstract void CalculateLayoutInputVertical();
    public abstract void SetLayoutHorizontal();
    public abstract void SetLayoutVertical();

    private protected void SetInput(Axis axis, float min, float preferred, float flexible)
    {
        if (axis == Axis.Horizontal)
            (this.min.X, this.preferred.X, this.flexible.X) = (min, preferred, flexible);
        else
            (this.min.Y, this.preferred.Y, this.flexible.Y) = (min, preferred, flexible);
    }

    private protected float SizeOn(Axis axis) => SizeOf((RectTransform)Transform, axis);
    private protected static float SizeOf(RectTransform rect, Axis axis) => axis == Axis.Horizontal ? rect.Rect.Width : rect.Rect.Height;
    private protected float PaddingOn(Axis axis) => axis == Axis.Horizontal ? padding_.Left + padding_.Right : padding_.Top + padding_.Bottom;

    /// <summary>0 at the left or top, 1 at the right or bottom.</summary>
    private protected float AlignmentOn(Axis axis) => (axis == Axis.Horizontal ? (int)childAlignment_ % 3 : (int)childAlignment_ / 3) * 0.5f;

    /// <summary>Where content of a size starts, counted from the left or the top.</summary>
    private protected float StartOffset(Axis axis, float content)
    {
        var room = SizeOn(axis) - PaddingOn(axis) - content;
        return (axis == Axis.Horizontal ? padding_.Left : padding_.Top) + room * AlignmentOn(axis);
    }

    /// <summary>Puts a child at a distance from the left or the top.</summary>
    private protected static void Place(RectTransform child, Axis axis, float from, float size)
    {
        var (min, max, position, delta) = (child.AnchorMin, child.AnchorMax, child.AnchoredPosition, child.SizeDelta);
        if (axis == Axis.Horizontal)
            (min.X, max.X, delta.X, position.X) = (0, 0, size, from + size * child.Pivot.X);
        else
            (min.Y, max.Y, delta.Y, position.Y) = (1, 1, size, -from - size * (1 - child.Pivot.Y));
        (child.AnchorMin, child.AnchorMax, child.SizeDelta, child.AnchoredPosition) = (min, max, delta, position);
    }

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Mark();
    }

    void Mark()
    {
        if (IsActive())
            LayoutRebuilder.MarkForRebuild((RectTransform)Transform);
    }

    protected override void OnRectTransformDimensionsChange() => Mark();
    protected override void OnTransformChildrenChanged() => Mark();
    protected internal override void OnDidApplyAnimationProperties() => Mark();
}
