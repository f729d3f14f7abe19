/*
 * Watches the mouse buttons each frame while StartCheck is in force and tells two events what lay
 * under a press. Init copies the watched objects into a list; Update finds the press, IsOneAt
 * raycasts at its place, and IsContain looks the hits up in that list and in linked checks.
 * PointGoEvent hears whether anything was hit and fires before ContainGoEvent, which hears whether
 * a watched object was.
 */
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Tells scripts of each press on the screen whether it meets one of its objects, or anything at all.</summary>
public sealed class ZUIPointPressCheck : Graphic, IWidget
{
    const int Buttons = 3;

    /// <summary>
    /// Shared by all checks, so IsOneAt takes its answers out and empties it before a listener
    /// runs.
    /// </summary>
    static readonly List<RaycastResult> s_raycastResults = [];

    readonly HashSet<ZUIPointPressCheck> pressChecks_ = [];
    /// <summary>
    /// Null means not initialised: AddScenode and RemoveScenode then do nothing until Init copies
    /// Scenodes again.
    /// </summary>
    List<Scenode>? goList_;
    ZVeltEventBool? containGoEvent_, pointGoEvent_;
    bool isCheck_;

    /// <summary>Those that are watched from the beginning.</summary>
    public Scenode[] Scenodes = [];

    public string DefaultName => "ZPressCheck";
    public string ShortName => "PressCheck";

    public ZVeltEventBool ContainGoEvent => containGoEvent_ ??= new();
    public ZVeltEventBool PointGoEvent => pointGoEvent_ ??= new();

    public void Init() => goList_ ??= [.. Scenodes];

    public void UnInit()
    {
        if (goList_ == null)
            return;
        goList_ = null;
        ClearAll();
    }

    public void ClearAll()
    {
        containGoEvent_?.RemoveAllListeners();
        pointGoEvent_?.RemoveAllListeners();
    }

    public void StartCheck() => isCheck_ = true;

    public void StopCheck() => isCheck_ = false;

    public void AddScenode(Scenode? obj)
    {
        if (obj)
            goList_?.Add(obj!);
    }

    public void RemoveScenode(Scenode? obj)
    {
        if (obj)
            goList_?.Remove(obj!);
    }

    /// <summary>What the other watches counts here too.</summary>
    public void AddChildPointPressCheck(ZUIPointPressCheck? check)
    {
        if (check && check != this)
            pressChecks_.Add(check!);
    }

    public void RemoveChildPointPressCheck(ZUIPointPressCheck? check)
    {
        if (check)
            pressChecks_.Remove(check!);
    }

    public bool IsContain(Scenode obj) => goList_?.Contains(obj) == true || pressChecks_.Any(check => check.IsContain(obj));

    protected override void Awake()
    {
        base.Awake();
        Init();
    }

    protected override void OnDestroy()
    {
        UnInit();
        base.OnDestroy();
    }

    /// <summary>There is nothing to see.</summary>
    protected override void OnPopulateMesh(UIMesh m) { }

    protected override void Update()
    {
        // An empty own list ends the check here, even if linked checks watch something.
        if (!isCheck_ || goList_ is not { Count: > 0 } || ZMouseManager.Instance.IsMouseLock)
            return;
        var mouse = ZMouseManager.Instance.PlayerMousePointer;
        for (var button = 0; button < Buttons; button++)
            if (mouse.GetMouseButtonDown(button))
            {
                // At most one press is reported a frame: with buttons 0 and 1 both going down,
                // only 0 counts.
                var isOne = IsOneAt(mouse.mousePosition);
                containGoEvent_?.Invoke(isOne);
                return;
            }
    }

    bool IsOneAt(Vector2 place)
    {
        // Without an event system PointGoEvent stays silent, while ContainGoEvent still gets
        // false.
        if (EventSystem.Current is not { } system)
            return false;
        system.RaycastAll(new(system) { Position = place }, s_raycastResults);
        // The hit object itself has to be listed; being the child of a listed one is not enough.
        var (isAny, isOne) = (s_raycastResults.Count > 0, s_raycastResults.Exists(hit => hit.Scenode is { } node && IsContain(node)));
        s_raycastResults.Clear();
        pointGoEvent_?.Invoke(isAny);
        return isOne;
    }
}
