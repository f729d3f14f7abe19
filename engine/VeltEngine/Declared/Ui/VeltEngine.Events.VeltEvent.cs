/*
 * Event without arguments; removing a listener takes the same delegate that was added, so keep a
 * reference to lambdas.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.Events;

public class VeltEvent : VeltEventBase { public void AddListener(VeltAction a) => throw null!; public void RemoveListener(VeltAction a) => throw null!; public void Invoke() => throw null!; }
