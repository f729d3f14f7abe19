/*
 * Called on the object under the pointer and its newly entered parents, deepest first.
 */
namespace VeltEngine.EventSystems;

public interface IPointerEnterHandler : IUIEventHandler { void OnPointerEnter(PointerEventData d); }
