/*
 * Handler contract for pointer clicks, implemented by Button and DropdownBase in this namespace's
 * UI.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.EventSystems;

public interface IPointerClickHandler : IUIEventHandler { void OnPointerClick(PointerEventData d); }
