/*
 * Wraps one value in a class, so that holders share it.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

public class ValueStorage<T> { public T Value = default!; }
