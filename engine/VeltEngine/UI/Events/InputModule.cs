namespace VeltEngine.EventSystems;

/// <summary>Follows the mouse, or the fingers where there are any, and calls handlers in the order that widgets rely on.</summary>
public sealed partial class InputModule : UIBehaviour
{
    const int LeftMouse = -1;

    readonly Dictionary<int, PointerEventData> pointers = [];
    PointerInput? ownInput;
    BaseEventData? keyData;

    /// <summary>Takes the place of the plain <see cref="PointerInput"/> on this object.</summary>
    public PointerInput? InputOverride { get; set; }

    PointerInput Source => InputOverride ? InputOverride! : ownInput!;

    internal bool IsOver(int pointerId) => pointers.TryGetValue(pointerId, out var data) && data.PointerEnter;

    protected override void Awake() => ownInput = GetComponent<PointerInput>() ?? Scenode.AddComponent<PointerInput>();

    internal void Process(EventSystem system)
    {
        SendKeys(system);
        if (!Source)
            return;
        for (var i = 0; i < Input.TouchCount; i++)
            ProcessTouch(system, Input.GetTouch(i));
        if (Input.TouchCount == 0)
            ProcessMouse(system);
    }

    /// <summary>The selected object has the keys. What it does not use confirms or cancels it.</summary>
    void SendKeys(EventSystem system)
    {
        if (!system.Selected)
            return;
        var data = keyData ??= new BaseEventData(system);
        data.Reset();
        ExecuteEvents.Execute<IUpdateSelectedHandler>(system.Selected!, data);
        if (data.Used || !system.Selected)
            return;
        if (Input.GetKeyDown(KeyCode.Return) || Input.GetKeyDown(KeyCode.KeypadEnter))
            ExecuteEvents.Execute<ISubmitHandler>(system.Selected!, data);
        else if (Input.GetKeyDown(KeyCode.Escape))
            ExecuteEvents.Execute<ICancelHandler>(system.Selected!, data);
    }

    void ProcessMouse(EventSystem system)
    {
        var source = Source;
        var left = PointerOf(system, LeftMouse, PointerButton.Left);
        Move(system, left, source.mousePosition);
        EnterChain(left, left.CurrentRaycast.Scenode);
        left.ScrollDelta = source.mouseScrollDelta;
        if (left.ScrollDelta != Vector2.Zero && left.CurrentRaycast.Scenode is { } under)
            ExecuteEvents.ExecuteHierarchy<IScrollHandler>(under, left);
        for (var button = 0; button < 3; button++)
        {
            // The other buttons are at the same place, over the same things.
            var data = PointerOf(system, LeftMouse - button, (PointerButton)button);
            (data.Position, data.Delta, data.CurrentRaycast, data.PointerEnter) = (left.Position, left.Delta, left.CurrentRaycast, left.PointerEnter);
            var (isDown, isUp, isHeld) = (source.GetMouseButtonDown(button), source.GetMouseButtonUp(button), source.GetMouseButton(button));
            // Held at the end of a frame that saw both: an older press ended and a new one began.
            if (isUp && isDown && isHeld)
                Release(data, isCancelled: false);
            if (isDown)
                Press(system, data);
            if (isHeld || isUp)
                Drag(system, data);
            if (isUp && !isHeld)
                Release(data, Input.LostFocus);
        }
    }

    void ProcessTouch(EventSystem system, in Touch touch)
    {
        // A tap within one frame is over when it is first seen.
        var isNew = touch.Phase == TouchPhase.Began || !pointers.ContainsKey(touch.FingerId);
        var data = PointerOf(system, touch.FingerId, PointerButton.Left);
        Move(system, data, touch.Position);
        EnterChain(data, data.CurrentRaycast.Scenode);
        if (isNew)
        {
            data.Delta = default;
            Press(system, data);
        }
        Drag(system, data);
        if (touch.Phase is not (TouchPhase.Ended or TouchPhase.Canceled))
            return;
        Release(data, touch.Phase == TouchPhase.Canceled);
        EnterChain(data, null);
        pointers.Remove(touch.FingerId);
    }

    PointerEventData PointerOf(EventSystem system, int id, PointerButton button)
    {
        if (!pointers.TryGetValue(id, out var data))
            pointers[id] = data = new PointerEventData(system) { PointerId = id, Button = button, Position = Source.mousePosition };
        return data;
    }
}
