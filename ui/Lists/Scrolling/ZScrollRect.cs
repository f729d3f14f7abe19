/*
 * Adds script events, bar visibility and a repeatable setup to ScrollRect. Init, run by Awake or
 * by a caller, hooks TellValue to OnValueChanged and OnContentSizeChanged to the content's
 * tracker; UnInit removes TellValue and drops the listeners. The drag overrides set the bars, tell
 * the listeners and only then call the base. refreshScrollBar compares content with view and keeps
 * the answer in showScrollbarTag_, which the drag steps read until the next comparison.
 */
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>A scroll rect for scripts. Its bars show only when there is something to scroll, or only in drags.</summary>
public class ZScrollRect : ScrollRect, IWidget
{
    public const string DEFAULT_NAME = "ScrollView";
    public const string SHORT_NAME = "Scroll";

    const float HIDE_ALPHA_VALUE = 0.4f, SHOW_ALPHA_VALUE = 1;

    [SerializeField] bool isJustShowBarInDrag_;

    bool initDirty_, showScrollbarTag_;
    CanvasGroup? horizontalScrollbarHandleCanvasGroup_, verticalScrollbarHandleCanvasGroup_;
    ZVeltEvent? onScrollEvent_, onBeginDragEvent_, onDragEvent_, onEndDragEvent_, onContentSizeChangedEvent_, onValueChangedEvent_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public RectTransform ViewRect => View;
    public bool IsJustShowBarInDrag => isJustShowBarInDrag_;

    /// <summary>A drag, the wheel or a glide has moved the content.</summary>
    public ZVeltEvent OnScrollEvent => onScrollEvent_ ??= new();
    public ZVeltEvent OnBeginDragEvent => onBeginDragEvent_ ??= new();
    public ZVeltEvent OnDragEvent => onDragEvent_ ??= new();
    public ZVeltEvent OnEndDragEvent => onEndDragEvent_ ??= new();
    public ZVeltEvent OnContentSizeChangedEvent => onContentSizeChangedEvent_ ??= new();

    /// <summary>The position has changed, whatever did it.</summary>
    public ZVeltEvent onValueChangedEvent => onValueChangedEvent_ ??= new();

    public CanvasGroup? HorizontalScrollbarHandleCanvasGroup
    {
        get => HandleGroupOf(HorizontalBar, ref horizontalScrollbarHandleCanvasGroup_);
        set => horizontalScrollbarHandleCanvasGroup_ = value;
    }

    public CanvasGroup? VerticalScrollbarHandleCanvasGroup
    {
        get => HandleGroupOf(VerticalBar, ref verticalScrollbarHandleCanvasGroup_);
        set => verticalScrollbarHandleCanvasGroup_ = value;
    }

    public void SetHorizontalOrVertical(bool isSelecH, bool isSelecV) => (Horizontal, Vertical) = (isSelecH, isSelecV);

    public void Init()
    {
        if (initDirty_)
            return;
        // A second Init before UnInit ends above, so TellValue is not added twice and the scroll
        // position is not reset.
        initDirty_ = true;
        RefreshContentEvent();
        OnValueChanged.AddListener(TellValue);
        refreshScrollBar();
        if (!Content)
            return;
        if (Horizontal)
            HorizontalNormalizedPosition = 0;
        if (Vertical)
            VerticalNormalizedPosition = 1;
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        OnValueChanged.RemoveListener(TellValue);
        ClearAll();
    }

    /// <summary>
    /// TellValue stays on OnValueChanged, so listeners added after this still hear changes; UnInit
    /// is what takes it off.
    /// </summary>
    public void ClearAll() => RemoveAllListeners();

    public void RemoveAllListeners()
    {
        foreach (var e in (ReadOnlySpan<ZVeltEvent?>)
            [onScrollEvent_, onBeginDragEvent_, onDragEvent_, onEndDragEvent_, onContentSizeChangedEvent_, onValueChangedEvent_])
            e?.RemoveAllListeners();
    }

    /// <summary>After the content was replaced.</summary>
    public void RefreshContentEvent()
    {
        // The handler is assigned, not added, so a repeated call for the same content does not
        // make it report twice.
        if (Content)
            Content!.Scenode.GetOrAddComponent<UIEventTracker>()!.OnRectTransformDimensionsChangeEvent = OnContentSizeChanged;
    }

    public override void OnBeginDrag(PointerEventData d)
    {
        if (!IsActive())
            return;
        ShowVerticalBar(true);
        onBeginDragEvent_?.Invoke();
        base.OnBeginDrag(d);
    }

    public override void OnDrag(PointerEventData d)
    {
        if (!IsActive())
            return;
        // Repeated at each step because a change of the content's size in mid-drag runs
        // refreshScrollBar, which sets the bars to 0 in the drag-only mode; the next step shows
        // the vertical one again.
        ShowVerticalBar(true);
        ShowHandles(SHOW_ALPHA_VALUE);
        onDragEvent_?.Invoke();
        base.OnDrag(d);
    }

    public override void OnEndDrag(PointerEventData d)
    {
        // Also when the rect was switched off in the meantime: a drag always ends.
        ShowVerticalBar(false);
        ShowHandles(HIDE_ALPHA_VALUE);
        onEndDragEvent_?.Invoke();
        base.OnEndDrag(d);
    }

    protected override void SetContentAnchoredPosition(Vector2 p)
    {
        // An inactive rect keeps its content where it is, and onScrollEvent_ stays silent.
        if (!IsActive())
            return;
        base.SetContentAnchoredPosition(p);
        onScrollEvent_?.Invoke();
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    /// <summary>That of a bar's handle, which shows faintly at first. Made when somebody asks for it.</summary>
    internal static CanvasGroup? HandleGroupOf(Scrollbar? bar, ref CanvasGroup? group)
    {
        if (!bar)
            return null;
        // A group that is already known is returned with its alpha untouched, so one given through
        // the setter wins; the faint 0.4 is set only when the group is first fetched here. A bar
        // without a handle gives null.
        if (group || !bar!.HandleRect)
            return group;
        group = bar.HandleRect!.Scenode.GetOrAddComponent<CanvasGroup>()!;
        group.Alpha = HIDE_ALPHA_VALUE;
        return group;
    }

    void TellValue(Vector2 position) => onValueChangedEvent_?.Invoke();

    void OnContentSizeChanged()
    {
        // Listeners run first, so the bars follow the size that the content has after them.
        onContentSizeChangedEvent_?.Invoke();
        refreshScrollBar();
    }

    void refreshScrollBar()
    {
        // With Horizontal set, the width alone decides; the height counts only otherwise, and only
        // with Vertical. For a vertical rect, content 900 high in a view of 400 gives true, while
        // content of exactly 400 gives false.
        showScrollbarTag_ = Content && (HorizontalBar || VerticalBar)
            && (Horizontal ? Content!.Rect.Width > View.Rect.Width : Vertical && Content!.Rect.Height > View.Rect.Height);
        var alpha = showScrollbarTag_ && !isJustShowBarInDrag_ ? 1 : 0;
        Show(VerticalBar, alpha);
        Show(HorizontalBar, alpha);
    }

    void ShowVerticalBar(bool on)
    {
        // Showing needs something to scroll, hiding does not, so the end of a drag hides the bar
        // even if the content has shrunk to fit. Outside the drag-only mode the alpha from
        // refreshScrollBar stands.
        if (isJustShowBarInDrag_ && (showScrollbarTag_ || !on))
            Show(VerticalBar, on ? 1 : 0);
    }

    void ShowHandles(float alpha)
    {
        // With nothing to scroll the getters below are not reached, so no CanvasGroup is made for
        // the handles.
        if (!showScrollbarTag_)
            return;
        if (VerticalScrollbarHandleCanvasGroup is { } vertical)
            vertical.Alpha = alpha;
        if (HorizontalScrollbarHandleCanvasGroup is { } horizontal)
            horizontal.Alpha = alpha;
    }

    static void Show(Scrollbar? bar, float alpha)
    {
        if (bar)
            bar!.Scenode.GetOrAddComponent<CanvasGroup>()!.Alpha = alpha;
    }
}
