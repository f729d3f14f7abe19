namespace VeltEngine.EventSystems;

/// <summary>One pointer from its press to its release. Mouse buttons are -1 left, -2 right, -3 middle; fingers count from 0.</summary>
public class PointerEventData(EventSystem? s) : BaseEventData(s)
{
    public int PointerId;
    public PointerButton Button;
    public Vector2 Position, Delta, PressPosition, ScrollDelta;
    public Scenode? PointerPress, PointerDrag, PointerEnter;
    public RaycastResult CurrentRaycast, PressRaycast;
    public bool Dragging, UseDragThreshold = true, EligibleForClick;

    /// <summary>2 for a double click.</summary>
    public int ClickCount;

    public Camera? PressCamera => PressRaycast.Module?.EventCamera;

    /// <summary>Who will get the click if the pointer is released over it.</summary>
    internal Scenode? ClickTarget;

    /// <summary>What the pointer is over, the root first.</summary>
    internal readonly List<Scenode> Entered = [];
}
