/*
 * Takes two values, of types chosen separately, and returns nothing.
 */
namespace VeltEngine.Events;

public delegate void VeltAction<T, P>(T a, P b);
