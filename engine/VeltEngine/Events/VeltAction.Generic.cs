/*
 * Takes one value; VeltEvent<T> chains its listeners in this type.
 */
namespace VeltEngine.Events;

public delegate void VeltAction<T>(T a);
