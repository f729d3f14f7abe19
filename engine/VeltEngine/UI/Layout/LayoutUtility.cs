/*
 * Reduces the answers of the layout elements on one object to a single size per axis. The getters
 * hand Ask the property to read, and Ask walks the components; with no usable answer the size is
 * 0.
 */
namespace VeltEngine.UI;

/// <summary>What the layout elements on an object answer together: the highest priority counts, among equals the larger size.</summary>
public static class LayoutUtility
{
    public static float GetMinSize(RectTransform r, Axis a) => Ask(r, a == Axis.Horizontal ? e => e.minWidth : e => e.minHeight);

    /// <summary>
    /// A minimum of 50 lifts a preferred size of 30 to 50, so preferred is not below the minimum.
    /// </summary>
    public static float GetPreferredSize(RectTransform r, Axis a) =>
        Math.Max(GetMinSize(r, a), Ask(r, a == Axis.Horizontal ? e => e.preferredWidth : e => e.preferredHeight));

    public static float GetFlexibleSize(RectTransform r, Axis a) => Ask(r, a == Axis.Horizontal ? e => e.flexibleWidth : e => e.flexibleHeight);

    static float Ask(RectTransform r, Func<ILayoutElement, float> question)
    {
        var (answer, priority) = (0f, int.MinValue);
        foreach (var component in r.Scenode.Components)
        {
            if (component is not ILayoutElement element || component is Behaviour { IsActiveAndEnabled: false } || element.layoutPriority < priority)
                continue;
            var size = question(element);
            // Leaves before the priority is raised, so an element of priority 1 with -1 does not
            // hide a size of 80 at priority 0.
            if (size < 0)
                continue;
            answer = element.layoutPriority > priority ? size : Math.Max(answer, size);
            priority = element.layoutPriority;
        }
        return answer;
    }
}
