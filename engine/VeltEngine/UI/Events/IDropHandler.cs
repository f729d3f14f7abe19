/*
 * Called on the nearest handler under the release, before OnEndDrag; not when cancelled.
 */
namespace VeltEngine.EventSystems;

public interface IDropHandler : IUIEventHandler { void OnDrop(PointerEventData d); }
