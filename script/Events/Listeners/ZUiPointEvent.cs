using VeltEngine;
using VeltEngine.EventSystems;

namespace Orvex.ZGame;

/// <summary>Tells the object that the pointer acts on.</summary>
public sealed class ZUiPointEvent : ZVeltEvent<Scenode, PointerEventData>;
