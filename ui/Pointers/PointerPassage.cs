using Orvex.ZGame;
using VeltEngine.Events;
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>Lies over other things and hands what the pointer does on to them.</summary>
public abstract class PointerPassage : VeltBehaviour, IWidget
{
    [SerializeField] bool isPenetration = true;

    readonly List<RaycastResult> raycastResults = [];
    readonly ZVeltEvent zVeltEvent_ = new();
    Scenode? penetrationGo_;
    bool initDirty_;

    public abstract string DefaultName { get; }
    public abstract string ShortName { get; }

    /// <summary>The only object that gets anything; without one it is whatever lies below.</summary>
    public Scenode? PenetrationGo { get => penetrationGo_; set => penetrationGo_ = value; }

    public void Init() => initDirty_ = true;

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        zVeltEvent_.RemoveAllListeners();
    }

    public void ClearAll() { }

    /// <param name="callback">Called for each click that goes through.</param>
    public void AddListener(VeltAction callback) => zVeltEvent_.AddListener(callback);

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    /// <param name="pressed">What the press went to, if that is known: nothing else is clicked where the pointer is let go.</param>
    private protected void Click(PointerEventData d, Scenode? pressed = null)
    {
        if (GetTarget<IPointerClickHandler>(d) is not { } target
            || pressed && ExecuteEvents.GetHandler<IPointerClickHandler>(pressed!) != ExecuteEvents.GetHandler<IPointerClickHandler>(target))
            return;
        zVeltEvent_.Invoke();
        Pass<IPointerClickHandler>(target, d);
    }

    private protected Scenode? GetTarget<T>(PointerEventData d) where T : IUIEventHandler
    {
        if (!isPenetration || EventSystem.Current is not { } system)
            return null;
        system.RaycastAll(d, raycastResults);
        foreach (var hit in raycastResults)
            if (hit.Scenode is { } node && !node.GetComponent(GetType()) && (!penetrationGo_ || node == penetrationGo_) && !LeadsBack<T>(node))
                return node;
        return null;
    }

    private protected static void Pass<T>(Scenode? target, PointerEventData d) where T : IUIEventHandler
    {
        if (target && !LeadsBack<T>(target!))
            ExecuteEvents.ExecuteHierarchy<T>(target!, d);
    }

    /// <summary>Who hands things on himself gets none: they could go round for ever.</summary>
    static bool LeadsBack<T>(Scenode node) where T : IUIEventHandler => ExecuteEvents.GetHandler<T>(node)?.GetComponent<PointerPassage>() != null;
}
