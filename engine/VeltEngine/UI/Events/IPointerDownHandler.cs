/*
 * Called on the nearest handler under a press, which then also gets OnPointerUp.
 */
namespace VeltEngine.EventSystems;

public interface IPointerDownHandler : IUIEventHandler { void OnPointerDown(PointerEventData d); }
