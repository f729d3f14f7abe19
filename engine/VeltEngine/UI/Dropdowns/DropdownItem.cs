/*
 * Sits on each line of an open dropdown and passes a left click or a submit to Chosen, which
 * DropdownBase sets to choose the option and close the list.
 */
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Tells the dropdown that its line was chosen.</summary>
internal sealed class DropdownItem : UIBehaviour, IPointerClickHandler, ISubmitHandler
{
    public Action? Chosen { get; set; }

    public void OnPointerClick(PointerEventData d)
    {
        if (d.Button == PointerButton.Left)
            Chosen?.Invoke();
    }

    public void OnSubmit(BaseEventData d) => Chosen?.Invoke();
}
