/*
 * Called on the nearest handler under the mouse when the scroll delta is not zero.
 */
namespace VeltEngine.EventSystems;

public interface IScrollHandler : IUIEventHandler { void OnScroll(PointerEventData d); }
