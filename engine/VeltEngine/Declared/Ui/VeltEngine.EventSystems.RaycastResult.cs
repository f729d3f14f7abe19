/*
 * Value-type raycast hit; a default instance has null Scenode and Module, so check them first.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.EventSystems;

public struct RaycastResult { public Scenode? Scenode; public Raycaster? Module; public int SortingOrder, Depth; public float Distance; public Vector2 ScreenPosition; }
