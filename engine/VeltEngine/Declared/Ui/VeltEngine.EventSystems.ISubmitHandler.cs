/*
 * Handler contract for submit events; base data suffices, as no pointer is needed.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.EventSystems;

public interface ISubmitHandler : IUIEventHandler { void OnSubmit(BaseEventData d); }
