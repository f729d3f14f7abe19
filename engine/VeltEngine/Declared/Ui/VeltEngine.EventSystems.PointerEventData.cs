/*
 * Mutable state of one pointer, passed to the click, drag and scroll handlers. It forwards its
 * event system to the base class.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.EventSystems;

public class PointerEventData(EventSystem? s) : BaseEventData(s)
{
    public int PointerId;
    public PointerButton Button;
    public Vector2 Position, Delta, PressPosition, ScrollDelta;
    /// <summary>
    /// Each node reference may be null, so handlers must check before use.
    /// </summary>
    public Scenode? PointerPress, PointerDrag, PointerEnter;
    public RaycastResult CurrentRaycast, PressRaycast;
    public Camera? PressCamera => throw null!;
    public bool Dragging, UseDragThreshold, EligibleForClick;
}
