/*
 * Passes drag and wheel calls to anotherScrollRect, and does nothing when there is none. The end
 * of a drag also enables both scroll rects.
 */
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Hands what a scroll rect inside another is told on to that one.</summary>
public sealed class ZNestedScrollRect : VeltBehaviour, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    public ScrollRect? anotherScrollRect;
    public ScrollRect? thisScrollRect;

    public void OnBeginDrag(PointerEventData d) => Other?.OnBeginDrag(d);

    public void OnDrag(PointerEventData d) => Other?.OnDrag(d);

    public void OnScroll(PointerEventData d) => Other?.OnScroll(d);

    public void OnEndDrag(PointerEventData d)
    {
        if (Other is not { } other)
            return;
        other.OnEndDrag(d);
        other.Enabled = true;
        if (thisScrollRect)
            thisScrollRect!.Enabled = true;
    }

    /// <summary>
    /// The bool test can reject a reference that is not null; this turns it into a real null, which
    /// is what the callers' ?. and pattern check for.
    /// </summary>
    ScrollRect? Other => anotherScrollRect ? anotherScrollRect : null;
}
