/*
 * Declares a two-state control on top of Selectable that can be clicked or submitted. Group is
 * optional, and OnValueChanged exists from the start, so listeners need no null check.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class Toggle : Selectable, IPointerClickHandler, ISubmitHandler { public bool IsOn { get; set; } public void SetIsOnWithoutNotify(bool on) => throw null!; public ToggleGroup? Group { get; set; } public VeltEvent<bool> OnValueChanged { get; set; } = new(); public virtual void OnPointerClick(PointerEventData d) { } public virtual void OnSubmit(BaseEventData d) { } }
