/*
 * Numbers match the mouse buttons 0 to 2 that InputModule casts to this type.
 */
namespace VeltEngine.EventSystems;

public enum PointerButton { Left = 0, Right = 1, Middle = 2 }
