/*
 * Makes an object the drag target at the press; called for movement once dragging.
 */
namespace VeltEngine.EventSystems;

public interface IDragHandler : IUIEventHandler { void OnDrag(PointerEventData d); }
