/*
 * Answers for the sizes of one object: LayoutRebuilder calls the calculate methods first, and
 * LayoutUtility then reads the sizes, skipping negative ones.
 */
namespace VeltEngine.UI;

public interface ILayoutElement
{
    void CalculateLayoutInputHorizontal();
    void CalculateLayoutInputVertical();
    float minWidth { get; }
    float preferredWidth { get; }
    float flexibleWidth { get; }
    float minHeight { get; }
    float preferredHeight { get; }
    float flexibleHeight { get; }
    int layoutPriority { get; }
}
