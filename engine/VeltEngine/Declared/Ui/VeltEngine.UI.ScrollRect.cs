/*
 * Scrolling behaviour driven by drag and wheel events. Content and Viewport name the rectangles
 * involved, and optional scrollbars accompany them. It is also a canvas element, so rebuild and
 * completion callbacks reach it during canvas updates. OnValueChanged carries a Vector2, covering
 * both axes.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class ScrollRect : UIBehaviour, IInitializePotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler, ICanvasElement
{
    /// <summary>
    /// May be null, as may the viewport and both bars, so overrides must check.
    /// </summary>
    public RectTransform? Content { get; set; }
    public RectTransform? Viewport { get; set; }
    /// <summary>
    /// Horizontal and Vertical both start false, so each wanted direction must be switched on.
    /// </summary>
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; }
    public MovementType MovementType { get; set; }
    public bool Inertia { get; set; }
    public float DecelerationRate { get; set; }
    public float Elasticity { get; set; }
    public Scrollbar? HorizontalBar { get; set; }
    public Scrollbar? VerticalBar { get; set; }
    public ScrollbarVisibility HorizontalBarVisibility { get; set; }
    public ScrollbarVisibility VerticalBarVisibility { get; set; }
    public Vector2 Velocity { get; set; }
    public virtual void StopMovement() { }
    /// <summary>
    /// Holds both axes; the two properties below expose one axis each.
    /// </summary>
    public Vector2 NormalizedPosition { get; set; }
    public float HorizontalNormalizedPosition { get; set; }
    public float VerticalNormalizedPosition { get; set; }
    public VeltEvent<Vector2> OnValueChanged { get; set; } = new();
    /// <summary>
    /// Virtual, so subclasses can intercept or adjust the content position.
    /// </summary>
    protected virtual void SetContentAnchoredPosition(Vector2 p) { }
    public virtual void OnInitializePotentialDrag(PointerEventData d) { }
    public virtual void OnBeginDrag(PointerEventData d) { }
    public virtual void OnDrag(PointerEventData d) { }
    public virtual void OnEndDrag(PointerEventData d) { }
    public virtual void OnScroll(PointerEventData d) { }
    public virtual void Rebuild(CanvasStage s) { }
    public virtual void LayoutComplete() { }
    public virtual void GraphicUpdateComplete() { }
}
