/*
 * Layout element whose sizes are set by hand, instead of computed like those of a LayoutGroup.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class LayoutElement : UIBehaviour, ILayoutElement
{
    public bool IgnoreLayout { get; set; }
    public virtual void CalculateLayoutInputHorizontal() { }
    public virtual void CalculateLayoutInputVertical() { }
    /// <summary>
    /// Sizes start at -1, which differs from an explicit 0, the minimum that Image and SdfText
    /// report.
    /// </summary>
    public virtual float minWidth { get; set; } = -1;
    public virtual float preferredWidth { get; set; } = -1;
    public virtual float flexibleWidth { get; set; } = -1;
    public virtual float minHeight { get; set; } = -1;
    public virtual float preferredHeight { get; set; } = -1;
    public virtual float flexibleHeight { get; set; } = -1;
    /// <summary>
    /// Starts at 1, above the 0 that Image, SdfText and LayoutGroup return.
    /// </summary>
    public virtual int layoutPriority { get; set; } = 1;
}
