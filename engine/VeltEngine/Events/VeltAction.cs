/*
 * Takes nothing and returns nothing; VeltEvent chains its listeners in it.
 */
namespace VeltEngine.Events;

public delegate void VeltAction();
