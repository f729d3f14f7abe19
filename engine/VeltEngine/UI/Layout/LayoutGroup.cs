using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Places its children. Anchors of the children are set to the upper left corner.</summary>
public abstract class LayoutGroup : UIBehaviour, ILayoutElement, ILayoutGroup
{
    [SerializeField] RectOffset padding_ = new();
    [SerializeField] TextAnchor childAlignment_;
    Vector2 min, preferred, flexible;

    public RectOffset Padding { get => padding_; set => Change(ref padding_, value); }
    /// <summary>Where the children stand when there is room left.</summary>
    public TextAnchor ChildAlignment { get => childAlignment_; set => Change(ref childAlignment_, value); }

    /// <summary>Active children that do not ignore the layout, in order.</summary>
    protected List<RectTransform> RectChildren { get; } = [];

    public virtual float minWidth => min.X;
    public virtual float preferredWidth => preferred.X;
    public virtual float flexibleWidth => flexible.X;
    public virtual float minHeight => min.Y;
    public virtual float preferredHeight => preferred.Y;
    public virtual float flexibleHeight => flexible.Y;
    public virtual int layoutPriority => 0;

    public virtual void CalculateLayoutInputHorizontal()
    {
        RectChildren.Clear();
        foreach (var child in Transform.Children.Span)
            if (child is RectTransform rect && child.Scenode.ActiveInHierarchy && child.GetComponent<LayoutElement>() is not { IsActiveAndEnabled: true, IgnoreLayout: true })
                RectChildren.Add(rect);
    }

    public abstract void CalculateLayoutInputVertical();
    public abstract void SetLayoutHorizontal();
    public abstract void SetLayoutVertical();

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        MarkLayout();
    }

    /// <summary>What the group answers when it is asked for its own size.</summary>
    protected void SetSizes(Axis axis, float min, float preferred, float flexible)
    {
        var i = (int)axis;
        (At(ref this.min, i), At(ref this.preferred, i), At(ref this.flexible, i)) = (min, Math.Max(min, preferred), flexible);
    }

    protected float SizeOn(Axis axis) => On(((RectTransform)Transform).Rect.Size, axis);
    protected float PaddingOn(Axis axis) => axis == Axis.Horizontal ? padding_.Left + padding_.Right : padding_.Top + padding_.Bottom;

    /// <summary>0 at the left or top, 1 at the other end.</summary>
    protected float AlignmentOn(Axis axis) => (axis == Axis.Horizontal ? (int)childAlignment_ % 3 : (int)childAlignment_ / 3) * 0.5f;

    /// <summary>Where a row of children begins, from the left or top edge.</summary>
    protected float StartOf(Axis axis, float needed) =>
        (axis == Axis.Horizontal ? padding_.Left : padding_.Top) + (SizeOn(axis) - PaddingOn(axis) - needed) * AlignmentOn(axis);

    /// <summary>Places a child at a distance from the left or top edge. Without a size it keeps its own.</summary>
    protected static void Place(RectTransform child, Axis axis, float from, float? size = null)
    {
        child.AnchorMin = child.AnchorMax = Vector2.Up;
        var (delta, position) = (child.SizeDelta, child.AnchoredPosition);
        if (axis == Axis.Horizontal)
        {
            delta.X = size ?? delta.X;
            position.X = from + delta.X * child.Pivot.X;
        }
        else
        {
            delta.Y = size ?? delta.Y;
            position.Y = -from - delta.Y * (1 - child.Pivot.Y);
        }
        child.SizeDelta = delta;
        child.AnchoredPosition = position;
    }

    protected static float On(Vector2 v, Axis axis) => axis == Axis.Horizontal ? v.X : v.Y;

    protected override void OnTransformChildrenChanged() => MarkLayout();
    protected internal override void OnDidApplyAnimationProperties() => MarkLayout();

    /// <summary>A group inside another is laid out by that one.</summary>
    protected override void OnRectTransformDimensionsChange()
    {
        if (!LayoutRebuilder.IsInGroup((RectTransform)Transform))
            MarkLayout();
    }

    private protected override void Switched(bool on)
    {
        base.Switched(on);
        LayoutRebuilder.MarkForRebuild((RectTransform)Transform);
    }

    void MarkLayout()
    {
        if (IsActive())
            LayoutRebuilder.MarkForRebuild((RectTransform)Transform);
    }

    static ref float At(ref Vector2 v, int i) => ref i == 0 ? ref v.X : ref v.Y;
}
