using VeltEngine.UI;

namespace VeltEngine.EventSystems;

/// <summary>Turns pointer input into calls of handlers, before all other behaviours of the frame.</summary>
[ExecutionOrder(-900)]
public sealed class EventSystem : UIBehaviour
{
    [SerializeField] int pixelDragThreshold_ = 10;
    InputModule? module;

    public static EventSystem? Current { get; set; }

    /// <summary>How far a pressed pointer moves before it drags.</summary>
    public int PixelDragThreshold { get => pixelDragThreshold_; set => pixelDragThreshold_ = value; }
    public Scenode? Selected { get; private set; }

    public void SetSelected(Scenode? o)
    {
        if (Selected == o)
            return;
        var old = Selected;
        Selected = o;
        var data = new BaseEventData(this);
        if (old)
            ExecuteEvents.Execute<IDeselectHandler>(old!, data);
        if (o && Selected == o)
            ExecuteEvents.Execute<ISelectHandler>(o!, data);
    }

    /// <summary>Everything under the data's position, front to back.</summary>
    public void RaycastAll(PointerEventData d, List<RaycastResult> into) => UIRaycast.All(d.Position, into);

    public bool IsPointerOver(int pointerId = -1) => module?.IsOver(pointerId) ?? false;

    protected override void OnEnable()
    {
        module = GetComponent<InputModule>() ?? Scenode.AddComponent<InputModule>();
        Current ??= this;
    }

    protected override void OnDisable()
    {
        if (Current == this)
            Current = null;
    }

    protected override void Update()
    {
        if (Current == this && module is { IsActiveAndEnabled: true })
            module.Process(this);
    }
}
