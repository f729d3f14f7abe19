/*
 * Called between up and drop, if the release is over the target that was pressed.
 */
namespace VeltEngine.EventSystems;

public interface IPointerClickHandler : IUIEventHandler { void OnPointerClick(PointerEventData d); }
