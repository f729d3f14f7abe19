namespace VeltEngine.EventSystems;

public sealed partial class InputModule
{
    void Move(EventSystem system, PointerEventData data, Vector2 position)
    {
        data.Delta = position - data.Position;
        data.Position = position;
        // A locked cursor points at nothing, wherever it is said to be. Handlers may look for hits themselves, so each call has its own list.
        var hits = Rent();
        if (Cursor.LockState != CursorLock.Locked || data.PointerId >= 0)
            system.RaycastAll(data, hits);
        data.CurrentRaycast = hits.Count > 0 ? hits[0] : default;
        Return(hits);
    }

    /// <summary>The object under the pointer and all above it are entered, up to the one that was entered before.</summary>
    static void EnterChain(PointerEventData data, Scenode? target)
    {
        var old = data.PointerEnter ? data.PointerEnter : null;
        if (ReferenceEquals(old, target))
            return;
        data.PointerEnter = target;
        for (var at = old?.Transform; at is not null && target?.Transform.IsChildOf(at) != true; at = at.Parent)
            ExecuteEvents.Execute<IPointerExitHandler>(at.Scenode, data);
        for (var at = target?.Transform; at is not null && old?.Transform.IsChildOf(at) != true; at = at.Parent)
            ExecuteEvents.Execute<IPointerEnterHandler>(at.Scenode, data);
    }

    static void Press(EventSystem system, PointerEventData data)
    {
        data.EligibleForClick = true;
        data.Dragging = false;
        data.UseDragThreshold = true;
        data.PressPosition = data.Position;
        data.PressRaycast = data.CurrentRaycast;
        data.PointerPress = data.ClickTarget = data.PointerDrag = null;
        var under = data.CurrentRaycast.Scenode;
        system.SetSelected(under ? ExecuteEvents.GetHandler<ISelectHandler>(under!) : null);
        if (!under)
            return;
        data.ClickTarget = ExecuteEvents.GetHandler<IPointerClickHandler>(under!);
        data.PointerPress = ExecuteEvents.ExecuteHierarchy<IPointerDownHandler>(under!, data) ?? data.ClickTarget;
        data.PointerDrag = ExecuteEvents.GetHandler<IDragHandler>(under!);
        if (data.PointerDrag)
            ExecuteEvents.Execute<IInitializePotentialDragHandler>(data.PointerDrag!, data);
    }

    static void Drag(EventSystem system, PointerEventData data)
    {
        if (!data.PointerDrag || data.Delta == Vector2.Zero)
            return;
        if (!data.Dragging)
        {
            if (data.UseDragThreshold && (data.Position - data.PressPosition).SquaredLength < system.PixelDragThreshold * system.PixelDragThreshold)
                return;
            data.Dragging = true;
            ExecuteEvents.Execute<IBeginDragHandler>(data.PointerDrag!, data);
        }
        // A list that scrolls from on top of its buttons takes their press away.
        if (data.PointerPress != data.PointerDrag)
        {
            if (data.PointerPress)
                ExecuteEvents.Execute<IPointerUpHandler>(data.PointerPress!, data);
            data.EligibleForClick = false;
            data.PointerPress = null;
        }
        ExecuteEvents.Execute<IDragHandler>(data.PointerDrag!, data);
    }

    /// <summary>Up, click, drop, end of the drag: widgets count on this order.</summary>
    static void Release(PointerEventData data)
    {
        var under = data.CurrentRaycast.Scenode;
        if (data.PointerPress)
            ExecuteEvents.Execute<IPointerUpHandler>(data.PointerPress!, data);
        if (data.EligibleForClick && data.ClickTarget && under && ExecuteEvents.GetHandler<IPointerClickHandler>(under!) == data.ClickTarget)
            ExecuteEvents.Execute<IPointerClickHandler>(data.ClickTarget!, data);
        if (data.Dragging && data.PointerDrag)
        {
            if (under)
                ExecuteEvents.ExecuteHierarchy<IDropHandler>(under!, data);
            if (data.PointerDrag)
                ExecuteEvents.Execute<IEndDragHandler>(data.PointerDrag!, data);
        }
        data.EligibleForClick = data.Dragging = false;
        data.PointerPress = data.PointerDrag = data.ClickTarget = null;
    }

    static readonly Stack<List<RaycastResult>> freeLists = [];

    static List<RaycastResult> Rent() => freeLists.TryPop(out var list) ? list : [];

    static void Return(List<RaycastResult> list)
    {
        list.Clear();
        freeLists.Push(list);
    }
}
