/*
 * Shared base of the event types, so listeners can be cleared without knowing arguments.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.Events;

public abstract class VeltEventBase { public void RemoveAllListeners() => throw null!; }
