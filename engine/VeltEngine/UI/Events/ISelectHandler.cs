/*
 * Lets a press select the object; called once Selected already holds it.
 */
namespace VeltEngine.EventSystems;

public interface ISelectHandler : IUIEventHandler { void OnSelect(BaseEventData d); }
