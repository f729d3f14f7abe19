/*
 * Called on the selected object for Return or keypad Enter, unless OnUpdateSelected used the
 * event.
 */
namespace VeltEngine.EventSystems;

public interface ISubmitHandler : IUIEventHandler { void OnSubmit(BaseEventData d); }
