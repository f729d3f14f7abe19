using VeltEngine;
using VeltEngine.EventSystems;

namespace Orvex.Launch;

/// <summary>Hands clicks on its object to a handler.</summary>
public sealed class EventSystemListener : VeltBehaviour, IPointerClickHandler
{
    Action<Scenode, PointerEventData>? clickedHandler_;

    /// <summary>The object's listener, which it gets when it has none.</summary>
    public static EventSystemListener Get(Scenode go) => go.TryGetComponent<EventSystemListener>(out var listener) ? listener! : go.AddComponent<EventSystemListener>();

    public void SetClickHandler(Action<Scenode, PointerEventData>? handler) => clickedHandler_ = handler;

    public void OnPointerClick(PointerEventData d) => clickedHandler_?.Invoke(Scenode, d);
}
