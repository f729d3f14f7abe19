/*
 * Gives Scrollbar, Slider and Toggle their common base: pointer and selection handlers, the
 * settings for how each state looks, and one hook for state changes. The handlers and the hook are
 * virtual with empty bodies, so an override loses nothing by leaving out the base call.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class Selectable : UIBehaviour, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler, ISelectHandler, IDeselectHandler
{
    public bool Interactable { get; set; }
    public virtual bool IsInteractable() => throw null!;
    public Graphic? TargetGraphic { get; set; }
    public Transition Transition { get; set; }
    public ColorBlock Colors { get; set; }
    public SpriteState SpriteState { get; set; }
    public int Navigation { get; set; }
    /// <summary>
    /// Protected, so that a change of look is asked for from within the class or its subclasses.
    /// </summary>
    protected virtual void DoStateTransition(SelectionState s, bool instant) { }
    public virtual void OnPointerDown(PointerEventData d) { }
    public virtual void OnPointerUp(PointerEventData d) { }
    public virtual void OnPointerEnter(PointerEventData d) { }
    public virtual void OnPointerExit(PointerEventData d) { }
    public virtual void OnSelect(BaseEventData d) { }
    public virtual void OnDeselect(BaseEventData d) { }
}
