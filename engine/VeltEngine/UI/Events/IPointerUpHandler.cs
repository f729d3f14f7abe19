/*
 * Called before the click, or early when a drag on another object takes the press.
 */
namespace VeltEngine.EventSystems;

public interface IPointerUpHandler : IUIEventHandler { void OnPointerUp(PointerEventData d); }
