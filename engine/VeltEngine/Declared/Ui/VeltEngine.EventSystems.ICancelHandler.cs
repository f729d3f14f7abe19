/*
 * Handler contract for cancel events; it takes base data, not pointer data.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.EventSystems;

public interface ICancelHandler : IUIEventHandler { void OnCancel(BaseEventData d); }
