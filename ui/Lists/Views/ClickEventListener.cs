/*
 * Routes pointer clicks, double clicks, presses and releases on an object to one optional handler
 * each, passing the object along. Get finds or adds the component, the setters then store
 * handlers, and the event methods call them. IsPressd follows the press.
 */
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>Tells one listener for each occasion what a pointer does on its object.</summary>
public sealed class ClickEventListener : VeltBehaviour, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler
{
    const int DoubleClick = 2;

    Action<Scenode>? mClickedHandler, mDoubleClickedHandler, mOnPointerDownHandler, mOnPointerUpHandler;

    public bool IsPressd { get; private set; }

    /// <summary>The one on the object, added if need be.</summary>
    public static ClickEventListener Get(Scenode obj) => obj.GetComponent<ClickEventListener>() ?? obj.AddComponent<ClickEventListener>();

    public void SetClickEventHandler(Action<Scenode>? handler) => mClickedHandler = handler;
    public void SetDoubleClickEventHandler(Action<Scenode>? handler) => mDoubleClickedHandler = handler;
    public void SetPointerDownHandler(Action<Scenode>? handler) => mOnPointerDownHandler = handler;
    public void SetPointerUpHandler(Action<Scenode>? handler) => mOnPointerUpHandler = handler;

    /// <summary>
    /// Only a count of exactly 2 goes to the double-click handler; 1 or 3 goes to the click
    /// handler. Without a double-click handler a count of 2 calls nothing.
    /// </summary>
    public void OnPointerClick(PointerEventData d) => (d.ClickCount == DoubleClick ? mDoubleClickedHandler : mClickedHandler)?.Invoke(Scenode);

    public void OnPointerDown(PointerEventData d)
    {
        IsPressd = true;
        mOnPointerDownHandler?.Invoke(Scenode);
    }

    public void OnPointerUp(PointerEventData d)
    {
        IsPressd = false;
        mOnPointerUpHandler?.Invoke(Scenode);
    }

    /// <summary>
    /// No release need arrive once disabled, so the press is dropped here, without calling the
    /// release handler.
    /// </summary>
    protected override void OnDisable() => IsPressd = false;
}
