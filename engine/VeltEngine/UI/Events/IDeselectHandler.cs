/*
 * Called on the object losing the selection, when Selected already holds the new one.
 */
namespace VeltEngine.EventSystems;

public interface IDeselectHandler : IUIEventHandler { void OnDeselect(BaseEventData d); }
