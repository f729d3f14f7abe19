/*
 * Delivers an event to the components of a Scenode that implement its handler interface T. Execute
 * calls the fitting components of one object, GetHandler climbs the parents to find the nearest
 * object that has one, and ExecuteHierarchy does both. The typed call comes from Of and is kept
 * per T in Call. A new handler interface needs its own row in Of before it can be called.
 */
namespace VeltEngine.EventSystems;

/// <summary>Calls the handlers of an event. Those on components that are switched off are left out.</summary>
public static class ExecuteEvents
{
    /// <summary>
    /// Each T gets its own static field, so the switch in Of runs once per event type and not on
    /// each call. T has to be the interface itself, as Of compares type names.
    /// </summary>
    static class Call<T> where T : IUIEventHandler
    {
        public static readonly Action<T, BaseEventData> Handler = (Action<T, BaseEventData>)Of(typeof(T));
    }

    /// <summary>True when a handler was there.</summary>
    public static bool Execute<T>(Scenode o, BaseEventData d) where T : IUIEventHandler
    {
        if (!o || !o.ActiveInHierarchy)
            return false;
        // Set before the handler runs, so a handler that throws still counts as found.
        var found = false;
        // Handlers may add and remove components, so the list is looked at anew each time.
        for (var i = 0; i < o.Components.Length; i++)
        {
            var component = o.Components[i];
            // Leaves out destroyed components as well. Those that are no Behaviour cannot be
            // switched off and pass.
            if (component is not T handler || !component || component is Behaviour { IsActiveAndEnabled: false })
                continue;
            found = true;
            // One failing handler is logged and the others on the object still get the event.
            try
            {
                Call<T>.Handler(handler, d);
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e, component);
            }
        }
        return found;
    }

    /// <summary>The nearest object upwards that handled the event.</summary>
    public static Scenode? ExecuteHierarchy<T>(Scenode o, BaseEventData d) where T : IUIEventHandler
    {
        var target = GetHandler<T>(o);
        if (target)
            Execute<T>(target!, d);
        // The object found, whatever its handlers did; InputModule.Press remembers it as the one
        // to get the pointer up.
        return target;
    }

    /// <summary>The nearest object upwards that would handle the event.</summary>
    public static Scenode? GetHandler<T>(Scenode o) where T : IUIEventHandler
    {
        if (!o)
            return null;
        // Begins with o itself, so the innermost handler wins over those around it. Nothing is
        // called here.
        for (var at = o.Transform; at is not null; at = at.Parent)
            foreach (var component in at.Scenode.Components)
                if (component is T and not Behaviour { IsActiveAndEnabled: false })
                    return at.Scenode;
        return null;
    }

    /// <summary>
    /// The pointer, drag and scroll rows cast the data, so callers must pass PointerEventData for
    /// them; a plain BaseEventData would end as a logged exception in Execute. Selection, submit
    /// and cancel take any BaseEventData.
    /// </summary>
    static Delegate Of(Type handler) => handler.Name switch
    {
        nameof(IPointerEnterHandler) => (IPointerEnterHandler h, BaseEventData d) => h.OnPointerEnter((PointerEventData)d),
        nameof(IPointerExitHandler) => (IPointerExitHandler h, BaseEventData d) => h.OnPointerExit((PointerEventData)d),
        nameof(IPointerDownHandler) => (IPointerDownHandler h, BaseEventData d) => h.OnPointerDown((PointerEventData)d),
        nameof(IPointerUpHandler) => (IPointerUpHandler h, BaseEventData d) => h.OnPointerUp((PointerEventData)d),
        nameof(IPointerClickHandler) => (IPointerClickHandler h, BaseEventData d) => h.OnPointerClick((PointerEventData)d),
        nameof(IInitializePotentialDragHandler) => (IInitializePotentialDragHandler h, BaseEventData d) => h.OnInitializePotentialDrag((PointerEventData)d),
        nameof(IBeginDragHandler) => (IBeginDragHandler h, BaseEventData d) => h.OnBeginDrag((PointerEventData)d),
        nameof(IDragHandler) => (IDragHandler h, BaseEventData d) => h.OnDrag((PointerEventData)d),
        nameof(IEndDragHandler) => (IEndDragHandler h, BaseEventData d) => h.OnEndDrag((PointerEventData)d),
        nameof(IDropHandler) => (IDropHandler h, BaseEventData d) => h.OnDrop((PointerEventData)d),
        nameof(IScrollHandler) => (IScrollHandler h, BaseEventData d) => h.OnScroll((PointerEventData)d),
        nameof(ISelectHandler) => (ISelectHandler h, BaseEventData d) => h.OnSelect(d),
        nameof(IDeselectHandler) => (IDeselectHandler h, BaseEventData d) => h.OnDeselect(d),
        nameof(IUpdateSelectedHandler) => (IUpdateSelectedHandler h, BaseEventData d) => h.OnUpdateSelected(d),
        nameof(ISubmitHandler) => (ISubmitHandler h, BaseEventData d) => h.OnSubmit(d),
        nameof(ICancelHandler) => (ICancelHandler h, BaseEventData d) => h.OnCancel(d),
        _ => throw new NotSupportedException($"{handler} is not an event of the interface."),
    };
}
