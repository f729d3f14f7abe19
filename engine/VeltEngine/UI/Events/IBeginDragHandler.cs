/*
 * Called once before the first OnDrag, on the target found through IDragHandler.
 */
namespace VeltEngine.EventSystems;

public interface IBeginDragHandler : IUIEventHandler { void OnBeginDrag(PointerEventData d); }
