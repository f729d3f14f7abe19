/*
 * Handler contract for the pointer leaving; the argument carries the pointer's state.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.EventSystems;

public interface IPointerExitHandler : IUIEventHandler { void OnPointerExit(PointerEventData d); }
