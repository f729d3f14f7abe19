/*
 * UI behaviour for the current event system, its selected node and pointer raycasts. Current is
 * static and nullable, so callers must allow for none.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.EventSystems;

public sealed class EventSystem : UIBehaviour
{
    public static EventSystem? Current { get; set; }
    public Scenode? Selected => throw null!;
    public int PixelDragThreshold { get; set; }
    public void SetSelected(Scenode? o) => throw null!;
    /// <summary>
    /// Results go into the caller's list, which lets one list be reused.
    /// </summary>
    public void RaycastAll(PointerEventData d, List<RaycastResult> into) => throw null!;
    public bool IsPointerOver(int pointerId = -1) => throw null!;
}
