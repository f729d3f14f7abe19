/*
 * Passes the pointer events it receives on to objects below, which GetTarget finds by raycast.
 * OnPointerDown remembers two of them: clickGo, against which Click checks its target, and
 * onDragGo_, which gets the release and the drag. Enter, exit, drop and scroll search anew each
 * time and keep nothing.
 */
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>Lets all that the pointer does through to what lies below. What was pressed there also gets the drag and the release.</summary>
public sealed class EventPenetration : PointerPassage, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler,
    IBeginDragHandler, IDragHandler, IEndDragHandler, IDropHandler, IScrollHandler
{
    public const string DEFAULT_NAME = "EventPenetration";
    public const string SHORT_NAME = "EventPenetration";

    /// <summary>
    /// Stays set after OnPointerUp, so a drag that ends after the release still reaches its object.
    /// </summary>
    Scenode? onDragGo_;

    /// <summary>Where the press can become a click.</summary>
    Scenode? clickGo;

    public override string DefaultName => DEFAULT_NAME;
    public override string ShortName => SHORT_NAME;

    public void OnPointerClick(PointerEventData d) => Click(d, clickGo);

    public void OnPointerDown(PointerEventData d)
    {
        // Searched separately, because the object that takes the click need not be the one that
        // takes the press.
        clickGo = GetTarget<IPointerClickHandler>(d);
        Pass<IPointerDownHandler>(onDragGo_ = GetTarget<IPointerDownHandler>(d), d);
    }

    public void OnPointerUp(PointerEventData d) => Pass<IPointerUpHandler>(onDragGo_, d);

    public void OnPointerEnter(PointerEventData d) => Pass<IPointerEnterHandler>(GetTarget<IPointerEnterHandler>(d), d);

    public void OnPointerExit(PointerEventData d) => Pass<IPointerExitHandler>(GetTarget<IPointerExitHandler>(d), d);

    /// <summary>
    /// Searches just when the press found nobody; the object then stays the same even if the
    /// pointer leaves it.
    /// </summary>
    public void OnBeginDrag(PointerEventData d) => Pass<IBeginDragHandler>(onDragGo_ ??= GetTarget<IBeginDragHandler>(d), d);

    public void OnDrag(PointerEventData d) => Pass<IDragHandler>(onDragGo_ ??= GetTarget<IDragHandler>(d), d);

    public void OnEndDrag(PointerEventData d)
    {
        Pass<IEndDragHandler>(onDragGo_, d);
        // Otherwise a later drag whose press was not seen would go to this old object.
        onDragGo_ = null;
    }

    public void OnDrop(PointerEventData d) => Pass<IDropHandler>(GetTarget<IDropHandler>(d), d);

    public void OnScroll(PointerEventData d) => Pass<IScrollHandler>(GetTarget<IScrollHandler>(d), d);
}
