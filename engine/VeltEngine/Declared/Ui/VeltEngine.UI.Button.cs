/*
 * Selectable that accepts pointer clicks and submit events; its OnClick event is created with it,
 * so it starts non-null.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class Button : Selectable, IPointerClickHandler, ISubmitHandler { public VeltEvent OnClick { get; set; } = new(); public virtual void OnPointerClick(PointerEventData d) { } public virtual void OnSubmit(BaseEventData d) { } }
