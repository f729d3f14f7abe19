/*
 * Called last in a release, on the drag target, even when the drag was cancelled.
 */
namespace VeltEngine.EventSystems;

public interface IEndDragHandler : IUIEventHandler { void OnEndDrag(PointerEventData d); }
