/*
 * Describes one hit; the default value, with no Scenode, stands for a pointer over nothing.
 */
namespace VeltEngine.EventSystems;

public struct RaycastResult { public Scenode? Scenode; public Raycaster? Module; public int SortingOrder, Depth; public float Distance; public Vector2 ScreenPosition; }
