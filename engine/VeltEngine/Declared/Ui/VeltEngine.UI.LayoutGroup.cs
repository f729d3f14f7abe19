/*
 * Base for components that lay out children and also report their own size. Subclasses must supply
 * the vertical input step and both placement steps, while the horizontal input step has an empty
 * default.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public abstract class LayoutGroup : UIBehaviour, ILayoutElement, ILayoutGroup
{
    /// <summary>
    /// Created with the group, so its sides can be edited at once; all start at 0.
    /// </summary>
    public RectOffset Padding { get; set; } = new();
    public TextAnchor ChildAlignment { get; set; }
    protected List<RectTransform> RectChildren => throw null!;
    public virtual void CalculateLayoutInputHorizontal() { }
    public abstract void CalculateLayoutInputVertical();
    public abstract void SetLayoutHorizontal();
    public abstract void SetLayoutVertical();
    public virtual float minWidth => throw null!;
    public virtual float preferredWidth => throw null!;
    public virtual float flexibleWidth => throw null!;
    public virtual float minHeight => throw null!;
    public virtual float preferredHeight => throw null!;
    public virtual float flexibleHeight => throw null!;
    public virtual int layoutPriority => 0;
}
