namespace VeltEngine.EventSystems;

public sealed partial class InputModule
{
    const float LongestPause = 0.3f;

    Scenode? lastClicked;
    float lastClick;
    int clicks;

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
        if (ReferenceEquals(data.PointerEnter, target))
            return;
        data.PointerEnter = target;
        // Those left, the deepest first. The list outlives objects that were destroyed under the pointer.
        var entered = data.Entered;
        while (entered.Count > 0 && (!entered[^1] || target?.Transform.IsChildOf(entered[^1].Transform) != true))
        {
            var left = entered[^1];
            entered.RemoveAt(entered.Count - 1);
            if (left)
                ExecuteEvents.Execute<IPointerExitHandler>(left, data);
        }
        var known = entered.Count;
        for (var at = target?.Transform; at is not null && (known == 0 || at.Scenode != entered[known - 1]); at = at.Parent)
            entered.Insert(known, at.Scenode);
        for (var i = entered.Count - 1; i >= known && i < entered.Count; i--)
            if (entered[i])
                ExecuteEvents.Execute<IPointerEnterHandler>(entered[i], data);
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

    /// <summary>Up, click, drop, end of the drag: widgets count on this order. What was cancelled clicks and drops nothing.</summary>
    void Release(PointerEventData data, bool isCancelled)
    {
        var under = isCancelled ? null : data.CurrentRaycast.Scenode;
        if (data.PointerPress)
            ExecuteEvents.Execute<IPointerUpHandler>(data.PointerPress!, data);
        if (data.EligibleForClick && data.ClickTarget && under && ExecuteEvents.GetHandler<IPointerClickHandler>(under!) == data.ClickTarget)
        {
            Count(data);
            ExecuteEvents.Execute<IPointerClickHandler>(data.ClickTarget!, data);
        }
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

    /// <summary>Clicks that follow each other quickly belong together.</summary>
    void Count(PointerEventData data)
    {
        var now = Time.UnscaledNow;
        clicks = ReferenceEquals(lastClicked, data.ClickTarget) && now - lastClick < LongestPause ? clicks + 1 : 1;
        (lastClicked, lastClick, data.ClickCount) = (data.ClickTarget, now, clicks);
    }

    static readonly Stack<List<RaycastResult>> freeLists = [];

    static List<RaycastResult> Rent() => freeLists.TryPop(out var list) ? list : [];

    static void Return(List<RaycastResult> list)
    {
        list.Clear();
        freeLists.Push(list);
    }
}
