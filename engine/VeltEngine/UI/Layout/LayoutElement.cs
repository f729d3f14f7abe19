/*
 * Stores size wishes that LayoutUtility reads through ILayoutElement. Setters go through Change,
 * which keeps a new value and, on an active component, has LayoutRebuilder mark the outermost
 * group above it. Animated properties and switching on or off bypass the setters and therefore
 * mark the layout themselves.
 */
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Sizes that an object asks for in its parent's layout, in place of what its other parts would say. -1 has no say.</summary>
public class LayoutElement : UIBehaviour, ILayoutElement
{
    [SerializeField] bool ignoreLayout_;
    [SerializeField] float minWidth_ = -1;
    [SerializeField] float preferredWidth_ = -1;
    [SerializeField] float flexibleWidth_ = -1;
    [SerializeField] float minHeight_ = -1;
    [SerializeField] float preferredHeight_ = -1;
    [SerializeField] float flexibleHeight_ = -1;
    /// <summary>
    /// Higher than the 0 that LayoutGroup answers by default, so a size set here wins over a group
    /// on the same object, while -1 lets the group's size through.
    /// </summary>
    [SerializeField] int layoutPriority_ = 1;

    /// <summary>Takes the object out of its parent's layout.</summary>
    public bool IgnoreLayout { get => ignoreLayout_; set => Change(ref ignoreLayout_, value); }

    public virtual float minWidth { get => minWidth_; set => Change(ref minWidth_, value); }
    public virtual float preferredWidth { get => preferredWidth_; set => Change(ref preferredWidth_, value); }
    public virtual float flexibleWidth { get => flexibleWidth_; set => Change(ref flexibleWidth_, value); }
    public virtual float minHeight { get => minHeight_; set => Change(ref minHeight_, value); }
    public virtual float preferredHeight { get => preferredHeight_; set => Change(ref preferredHeight_, value); }
    public virtual float flexibleHeight { get => flexibleHeight_; set => Change(ref flexibleHeight_, value); }
    public virtual int layoutPriority { get => layoutPriority_; set => Change(ref layoutPriority_, value); }

    public virtual void CalculateLayoutInputHorizontal() { }
    public virtual void CalculateLayoutInputVertical() { }

    protected internal override void OnDidApplyAnimationProperties() => MarkLayout();

    /// <summary>
    /// Marks without asking IsActive, unlike Change, so that a switch-off too makes the parent lay
    /// out again without these sizes.
    /// </summary>
    private protected override void Switched(bool on)
    {
        base.Switched(on);
        MarkLayout();
    }

    /// <summary>
    /// An equal value returns early and costs no new layout. An inactive component just stores the
    /// value; Switched marks the layout once it is turned on.
    /// </summary>
    void Change<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        if (IsActive())
            MarkLayout();
    }

    void MarkLayout() => LayoutRebuilder.MarkForRebuild((RectTransform)Transform);
}
