/*
 * Dropdown base that works with whichever Graphic type draws its text. Options and the change
 * event exist from construction, while the template and text references may be null.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public abstract class DropdownBase<TText> : Selectable, IPointerClickHandler, ISubmitHandler, ICancelHandler where TText : Graphic
{
    public List<OptionData> Options { get; set; } = [];
    /// <summary>
    /// An int beside the Options list; a new dropdown starts at 0 even while that list is empty.
    /// </summary>
    public int Value { get; set; }
    public RectTransform? Template { get; set; }
    public TText? CaptionText { get; set; }
    public TText? ItemText { get; set; }
    public void Show() => throw null!;
    public void Hide() => throw null!;
    public VeltEvent<int> OnValueChanged { get; set; } = new();
    /// <summary>
    /// Virtual, so a subclass can supply its own blocker under the given root canvas.
    /// </summary>
    protected virtual Scenode CreateBlocker(Canvas root) => throw null!;
    protected virtual void DestroyList(Scenode list) { }
    public virtual void OnPointerClick(PointerEventData d) { }
    public virtual void OnSubmit(BaseEventData d) { }
    public virtual void OnCancel(BaseEventData d) { }
}
