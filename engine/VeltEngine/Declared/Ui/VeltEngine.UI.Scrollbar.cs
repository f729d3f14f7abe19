/*
 * Declares a scrollbar on top of Selectable: Value and Size are plain properties, stored as given,
 * and the drag handlers are empty virtuals to override.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class Scrollbar : Selectable, IBeginDragHandler, IDragHandler { public float Value { get; set; } public float Size { get; set; } public RectTransform? HandleRect { get; set; } public VeltEvent<float> OnValueChanged { get; set; } = new(); public virtual void OnBeginDrag(PointerEventData d) { } public virtual void OnDrag(PointerEventData d) { } }
