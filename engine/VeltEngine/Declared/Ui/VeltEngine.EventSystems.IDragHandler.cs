/*
 * Handler contract for drag events, which ScrollRect implements to receive pointer data.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.EventSystems;

public interface IDragHandler : IUIEventHandler { void OnDrag(PointerEventData d); }
