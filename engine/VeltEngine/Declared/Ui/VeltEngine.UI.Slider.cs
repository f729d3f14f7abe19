/*
 * Declares a slider on top of Selectable. Value, MinValue and MaxValue are independent properties:
 * setting one neither clamps nor rounds another, whatever WholeNumbers says. Value is virtual, so
 * a subclass can put such rules into its setter.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class Slider : Selectable, IDragHandler, IInitializePotentialDragHandler
{
    public virtual float Value { get; set; }
    public float MinValue { get; set; }
    public float MaxValue { get; set; }
    public bool WholeNumbers { get; set; }
    public SliderDirection Direction { get; set; }
    public RectTransform? FillRect { get; set; }
    public RectTransform? HandleRect { get; set; }
    public virtual void SetValueWithoutNotify(float v) { }
    public VeltEvent<float> OnValueChanged { get; set; } = new();
    public virtual void OnDrag(PointerEventData d) { }
    public virtual void OnInitializePotentialDrag(PointerEventData d) { }
}
