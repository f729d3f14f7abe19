/*
 * Called deepest first on entered objects that the new target is not part of.
 */
namespace VeltEngine.EventSystems;

public interface IPointerExitHandler : IUIEventHandler { void OnPointerExit(PointerEventData d); }
