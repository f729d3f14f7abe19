/*
 * Raises OnClick for a left click or a submit; both go through Click, which ignores them while the
 * button is inactive or not interactable.
 */
using VeltEngine.Events;
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

public class Button : Selectable, IPointerClickHandler, ISubmitHandler
{
    public VeltEvent OnClick { get; set; } = new();

    public virtual void OnPointerClick(PointerEventData d)
    {
        if (d.Button == PointerButton.Left)
            Click();
    }

    public virtual void OnSubmit(BaseEventData d) => Click();

    void Click()
    {
        if (IsActive() && IsInteractable())
            OnClick.Invoke();
    }
}
