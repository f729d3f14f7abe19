/*
 * Turns a place on a ring into a hue and back. Press accepts points between two radii, moves the
 * handle and tells listeners. OnInitializePotentialDrag decides who owns a drag: the ring, whose
 * handle then reports each step through ChangePos to Tell, or a drag handler further up. isInDrag_
 * and parentDragScenode_ carry that decision to OnDrag, and OnEndDrag clears it.
 */
using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>Chooses a hue on a ring, from the top to the right. What is dragged beside the ring goes to whatever lies around it.</summary>
public sealed class ZColorRing : VeltBehaviour, IWidget, IPointerDownHandler, IInitializePotentialDragHandler, IDragHandler, IEndDragHandler
{
    /// <summary>
    /// The handle sits at the first radius; a press counts from the second to the third, both
    /// included.
    /// </summary>
    [SerializeField] float colorRingRadius_ = 256, colorRingRadiusMin_ = 256, colorRingRadiusMax_ = 256;
    [SerializeField] ZColorSelectCircle? colorCircle_;

    bool initDirty_, isInDrag_;
    Scenode? parentDragScenode_;
    ZImage? colorRingImg_;
    ZVeltEvent<float>? onValueChanged_;
    ZVeltEvent? onValueStartChanged_;

    public string DefaultName => "ZColorRing";
    public string ShortName => "ColorRing";

    public ZImage? ColorRingImg => colorRingImg_ ??= GetComponent<ZImage>();

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        if (colorCircle_ is not { } handle)
            return;
        handle.SetRect((RectTransform)Transform);
        handle.SetRingRadius(colorRingRadius_);
        handle.ChangePos.AddListener(Tell);
        handle.OnStartChangePos.AddListener(TellStart);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        colorCircle_?.ChangePos.RemoveAllListeners();
        colorCircle_?.OnStartChangePos.RemoveAllListeners();
    }

    public void ClearAll() { }

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddListener(LuaFunction? func, bool clear = true) => (onValueChanged_ ??= new()).AddListener(func, clear);

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddValueStartChangeListener(LuaFunction? func, bool clear = true) => (onValueStartChanged_ ??= new()).AddListener(func, clear);

    /// <summary>Nobody is told.</summary>
    public void SetSelectColorHValue(float h)
    {
        // Sine goes to x and cosine to y, so 0 is the top and 0.25 the right: (256, 0) at a radius
        // of 256.
        var (sin, cos) = MathF.SinCos(MathF.Tau * h);
        colorCircle_?.SetAnchoredPosition(sin * colorRingRadius_, cos * colorRingRadius_);
    }

    public void OnPointerDown(PointerEventData d) => Press(d);

    public void OnInitializePotentialDrag(PointerEventData d)
    {
        // Press answers whether the point lies on the ring. If not, the search starts at the
        // parent, as from here it would find this ring itself.
        isInDrag_ = Press(d);
        parentDragScenode_ = isInDrag_ || Transform.Parent is not { } parent ? null : ExecuteEvents.GetHandler<IDragHandler>(parent.Scenode);
        // PointerDrag is set to the other object too, and that object gets the preparing call
        // before its first drag step.
        if (parentDragScenode_ is { } other)
            ExecuteEvents.Execute<IInitializePotentialDragHandler>(d.PointerDrag = other, d);
    }

    public void OnDrag(PointerEventData d)
    {
        // The radii are checked only on pressing, so a drag that began on the ring goes on when
        // the pointer leaves it.
        if (isInDrag_)
            colorCircle_?.OnDrag(d);
        else if (parentDragScenode_ is { } other)
            ExecuteEvents.Execute<IDragHandler>(d.PointerDrag = other, d);
    }

    public void OnEndDrag(PointerEventData d) => (isInDrag_, parentDragScenode_) = (false, null);

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    bool Press(PointerEventData d)
    {
        if (!RectUtility.ScreenToLocal((RectTransform)Transform, d.Position, d.PressCamera, out var local) || local.Length < colorRingRadiusMin_ || local.Length > colorRingRadiusMax_)
            return false;
        TellStart();
        var place = StickFrame.Direction(local) * colorRingRadius_;
        colorCircle_?.SetAnchoredPosition(place);
        Tell(place);
        return true;
    }

    void TellStart() => onValueStartChanged_?.Invoke();

    void Tell(Vector2 place)
    {
        // Atan2 with x first measures from the top and gives -0.5 to 0.5 turns. The left, (-256,
        // 0), gives -0.25 and becomes 0.75.
        var turn = MathF.Atan2(place.X, place.Y) / MathF.Tau;
        onValueChanged_?.Invoke(turn < 0 ? turn + 1 : turn);
    }
}
