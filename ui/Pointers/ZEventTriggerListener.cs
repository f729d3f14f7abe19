/*
 * Turns pointer events on its object into events that others can listen to, and passes drags and
 * the wheel on to scroll_ after its own listeners. SetScrollRect must have found a list for that.
 * A running drag is remembered in currentDragPointerEventData, so that losing the focus can end it
 * in place of the missing release. UnInit removes the listeners and forgets the list.
 */
using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>
/// Tells what the pointer does to its object, and lets a list around it scroll all the same. An event exists from the first
/// time that somebody asks for it.
/// </summary>
public sealed class ZEventTriggerListener : VeltBehaviour, IWidget, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler,
    IBeginDragHandler, IDragHandler, IEndDragHandler, IDropHandler, IScrollHandler
{
    public const string DEFAULT_NAME = "EventTrigger";
    public const string SHORT_NAME = "EventTrigger";

    bool initDirty_;
    /// <summary>
    /// Not null while a drag runs; OnEndDrag relies on this to tell a first end from a repeated
    /// one.
    /// </summary>
    PointerEventData? currentDragPointerEventData;
    /// <summary>
    /// The handlers use these fields and not the properties, since reading a property would create
    /// the event.
    /// </summary>
    ZUiPointEvent? onClick_, onUp_, onDown_, onEnter_, onExit_, onBeginDrag_, onDrag_, onEndDrag_, onDrop_, onScroll_, onClickAudioEvent_;
    ScrollRect? scroll_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public ZUiPointEvent onClick => onClick_ ??= new();
    public ZUiPointEvent onUp => onUp_ ??= new();
    public ZUiPointEvent onDown => onDown_ ??= new();
    public ZUiPointEvent onEnter => onEnter_ ??= new();
    public ZUiPointEvent onExit => onExit_ ??= new();
    public ZUiPointEvent onBeginDrag => onBeginDrag_ ??= new();
    public ZUiPointEvent onDrag => onDrag_ ??= new();
    public ZUiPointEvent onEndDrag => onEndDrag_ ??= new();
    public ZUiPointEvent onDrop => onDrop_ ??= new();
    public ZUiPointEvent onScroll => onScroll_ ??= new();

    /// <inheritdoc cref="ZButton.OnClickAudioEvent"/>
    public ZUiPointEvent OnClickAudioEvent => onClickAudioEvent_ ??= new();

    public void Init() => initDirty_ = true;

    public void UnInit()
    {
        // OnDestroy calls this too, so a second call has to be harmless.
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
        // ClearAll leaves the audio listeners in place, so they need their own call.
        RemoveAudioListeners();
        scroll_ = null;
    }

    public void ClearAll() => RemoveAllListeners();

    public void RemoveAllListeners()
    {
        // Events that nobody asked for are null here and are skipped.
        foreach (var e in (ReadOnlySpan<ZUiPointEvent?>)[onClick_, onUp_, onDown_, onEnter_, onExit_, onBeginDrag_, onDrag_, onEndDrag_, onDrop_, onScroll_])
            e?.RemoveAllListeners();
    }

    public void RemoveAudioListeners() => onClickAudioEvent_?.RemoveAllListeners();

    /// <summary>The nearest list above gets drags and the wheel too.</summary>
    public void SetScrollRect(Transform tran)
    {
        // The search starts at the parent, so a list on tran itself is not found. If there is none
        // above, the earlier one stays.
        if (tran.Parent?.Scenode.GetComponentInParent<ScrollRect>(true) is { } found)
            scroll_ = found;
    }

    public void OnPointerClick(PointerEventData d)
    {
        onClick_?.Invoke(Scenode, d);
        // Runs after the click listeners, with the same data.
        onClickAudioEvent_?.Invoke(Scenode, d);
    }

    public void OnPointerDown(PointerEventData d) => onDown_?.Invoke(Scenode, d);

    public void OnPointerUp(PointerEventData d) => onUp_?.Invoke(Scenode, d);

    public void OnPointerEnter(PointerEventData d) => onEnter_?.Invoke(Scenode, d);

    public void OnPointerExit(PointerEventData d) => onExit_?.Invoke(Scenode, d);

    public void OnBeginDrag(PointerEventData d)
    {
        currentDragPointerEventData = d;
        onBeginDrag_?.Invoke(Scenode, d);
        if (scroll_)
            scroll_!.OnBeginDrag(d);
    }

    public void OnDrag(PointerEventData d)
    {
        // Renewed at each step, so that a lost focus ends the drag with the latest data.
        currentDragPointerEventData = d;
        onDrag_?.Invoke(Scenode, d);
        if (scroll_)
            scroll_!.OnDrag(d);
    }

    public void OnEndDrag(PointerEventData d)
    {
        // It ended when the window was left.
        if (currentDragPointerEventData == null)
            return;
        // Cleared before the listeners run, so an end that comes in meanwhile returns early. After
        // a lost focus has ended the drag, the real release finds null and is not told a second
        // time.
        currentDragPointerEventData = null;
        onEndDrag_?.Invoke(Scenode, d);
        if (scroll_)
            scroll_!.OnEndDrag(d);
    }

    public void OnDrop(PointerEventData d) => onDrop_?.Invoke(Scenode, d);

    public void OnScroll(PointerEventData d)
    {
        onScroll_?.Invoke(Scenode, d);
        if (scroll_)
            scroll_!.OnScroll(d);
    }

    protected override void Awake() => Init();

    /// <summary>Nobody tells of a release in another window.</summary>
    protected override void OnApplicationFocus(bool focused)
    {
        // Goes through OnEndDrag, so the listeners and the list both learn of the end.
        if (!focused && currentDragPointerEventData is { } drag)
            OnEndDrag(drag);
    }

    protected override void OnDestroy()
    {
        UnInit();
        // UnInit does not touch the drag, and without this a later loss of focus could still end
        // it.
        currentDragPointerEventData = null;
    }
}
