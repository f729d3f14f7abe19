/*
 * Event with one argument; T fixes both the listener signature and the value that Invoke must be
 * given.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.Events;

public class VeltEvent<T> : VeltEventBase { public void AddListener(VeltAction<T> a) => throw null!; public void RemoveListener(VeltAction<T> a) => throw null!; public void Invoke(T a) => throw null!; }
