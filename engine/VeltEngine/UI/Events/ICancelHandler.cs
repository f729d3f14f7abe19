/*
 * Called on the selected object for Escape, unless OnUpdateSelected used the event.
 */
namespace VeltEngine.EventSystems;

public interface ICancelHandler : IUIEventHandler { void OnCancel(BaseEventData d); }
