/*
 * Called on the drag target at the press, where UseDragThreshold can still be switched off.
 */
namespace VeltEngine.EventSystems;

public interface IInitializePotentialDragHandler : IUIEventHandler { void OnInitializePotentialDrag(PointerEventData d); }
