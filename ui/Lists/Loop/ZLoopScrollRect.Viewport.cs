/*
 * Shares the list's room between the view and its scrollbars in the course of a layout pass.
 * Rebuild() first notes which bars give their room away, SetLayoutHorizontal() then sizes the view
 * by trial, SetLayoutVertical() stretches the bars, and Rebuild() ends the pass by measuring and
 * updating the bars. The steps depend on contentBounds_ and viewBounds_, so a change of size
 * counts only after the next Measure().
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

// A bar that hides leaves its room to the view, where both stand directly in the list's object.
partial class ZLoopScrollRect : ICanvasElement, ILayoutElement, ILayoutGroup
{
    [SerializeField] EScrollbarVisibility horizontalScrollbarVisibility_;
    [SerializeField] EScrollbarVisibility verticalScrollbarVisibility_;
    [SerializeField] float horizontalScrollbarSpacing_;
    [SerializeField] float verticalScrollbarSpacing_;

    bool hasRebuiltLayout_, hSliderExpand_, vSliderExpand_;

    public EScrollbarVisibility HorizontalScrollbarVisibility
    {
        get => horizontalScrollbarVisibility_;
        set
        {
            horizontalScrollbarVisibility_ = value;
            // Rebuild() has to run again, because the expand flags depend on this value; a new
            // spacing leaves them as they are and only needs SetDirty().
            SetDirtyCaching();
        }
    }

    public EScrollbarVisibility VerticalScrollbarVisibility
    {
        get => verticalScrollbarVisibility_;
        set
        {
            verticalScrollbarVisibility_ = value;
            SetDirtyCaching();
        }
    }

    /// <summary>Between the view and the bar.</summary>
    public float HorizontalScrollbarSpacing
    {
        get => horizontalScrollbarSpacing_;
        set
        {
            horizontalScrollbarSpacing_ = value;
            SetDirty();
        }
    }

    /// <inheritdoc cref="HorizontalScrollbarSpacing"/>
    public float VerticalScrollbarSpacing
    {
        get => verticalScrollbarSpacing_;
        set
        {
            verticalScrollbarSpacing_ = value;
            SetDirty();
        }
    }

    public float minWidth => -1;
    public float preferredWidth => -1;
    public float flexibleWidth { get; set; } = -1;
    public float minHeight => -1;
    public float preferredHeight => -1;
    public float flexibleHeight => -1;
    public int layoutPriority => -1;

    /// <summary>
    /// Content that is smaller than the view counts as filling it in contentBounds_, so it asks for
    /// no bar.
    /// </summary>
    bool HScrollingNeeded => contentBounds_.Width > viewBounds_.Width + Tolerance;
    bool VScrollingNeeded => contentBounds_.Height > viewBounds_.Height + Tolerance;

    public void CalculateLayoutInputHorizontal() { }
    public void CalculateLayoutInputVertical() { }
    public void LayoutComplete() { }
    public void GraphicUpdateComplete() { }

    public void Rebuild(CanvasStage s)
    {
        if (s == CanvasStage.PreLayout)
            updateCachedData();
        if (s != CanvasStage.PostLayout)
            return;
        Measure();
        updateScrollbars(default);
        updatePrevData();
        // Keeps EnsureLayout() from forcing another pass until OnDisable() takes the flag back.
        hasRebuiltLayout_ = true;
    }

    /// <summary>
    /// Starts without bars and takes room away only where the content proves too large. With a view
    /// of 300 by 400, content of 310 by 390 and bars that take 20, the first try needs only the
    /// horizontal bar; that leaves a height of 380, so the vertical one is needed too and the view
    /// ends at 280 by 380.
    /// </summary>
    public void SetLayoutHorizontal()
    {
        if (!hSliderExpand_ && !vSliderExpand_)
            return;
        Place(0, 0);
        var width = vSliderExpand_ && VScrollingNeeded ? RoomOf(verticalScrollbar_!, Axis.Horizontal, verticalScrollbarSpacing_) : 0;
        if (width > 0)
            Place(width, 0);
        // Asked after the vertical bar took its room, since the narrower view alone can make the
        // content too wide.
        if (!hSliderExpand_ || !HScrollingNeeded)
            return;
        var height = RoomOf(horizontalScrollbar_!, Axis.Vertical, horizontalScrollbarSpacing_);
        Place(width, height);
        // Only the lower view makes the content too high for it.
        if (width == 0 && vSliderExpand_ && VScrollingNeeded)
            Place(RoomOf(verticalScrollbar_!, Axis.Horizontal, verticalScrollbarSpacing_), height);
    }

    public void SetLayoutVertical()
    {
        // A bar is stretched when the other one can expand, because only then does the corner
        // between them come and go.
        if (vSliderExpand_ && horizontalScrollbar_)
            Stretch(horizontalScrollbar_!, Axis.Horizontal, VScrollingNeeded ? RoomOf(verticalScrollbar_!, Axis.Horizontal, verticalScrollbarSpacing_) : 0);
        if (hSliderExpand_ && verticalScrollbar_)
            Stretch(verticalScrollbar_!, Axis.Vertical, HScrollingNeeded ? RoomOf(horizontalScrollbar_!, Axis.Vertical, horizontalScrollbarSpacing_) : 0);
        Measure();
    }

    static float RoomOf(Scrollbar bar, Axis axis, float spacing) => OnAxis(((RectTransform)bar.Transform).Rect.Size, axis) + spacing;

    /// <summary>The view fills the list but for this room at the right and at the bottom.</summary>
    void Place(float right, float bottom)
    {
        var view = ViewRect;
        (view.AnchorMin, view.AnchorMax) = (Vector2.Zero, Vector2.One);
        (view.OffsetMin, view.OffsetMax) = (new Vector2(0, bottom), new Vector2(-right, 0));
        // The content's size may depend on the view's, so it is laid out before Measure(); the
        // caller's next look at HScrollingNeeded or VScrollingNeeded relies on this.
        if (content_)
            LayoutRebuilder.ForceRebuild(content_!);
        Measure();
    }

    /// <summary>Along the list's side, but for the corner where the other bar stands.</summary>
    static void Stretch(Scrollbar bar, Axis axis, float corner)
    {
        var rect = (RectTransform)bar.Transform;
        // Only the values along the axis are replaced; the bar keeps its thickness and its place
        // across it.
        var (min, max, low, high) = (rect.AnchorMin, rect.AnchorMax, rect.OffsetMin, rect.OffsetMax);
        if (axis == Axis.Horizontal)
            (min.X, max.X, low.X, high.X) = (0, 1, 0, -corner);
        else
            (min.Y, max.Y, low.Y, high.Y) = (0, 1, corner, 0);
        (rect.AnchorMin, rect.AnchorMax) = (min, max);
        (rect.OffsetMin, rect.OffsetMax) = (low, high);
    }

    void updateCachedData()
    {
        // Place() and Stretch() set offsets against the parent, which has to be the list itself.
        // Without a viewport ViewRect is the list's own rectangle, so both flags stay false and
        // Place() never resizes the list.
        var isViewChild = ViewRect.Parent == Transform;
        hSliderExpand_ = isViewChild && Expands(horizontalScrollbar_, horizontalScrollbarVisibility_);
        vSliderExpand_ = isViewChild && Expands(verticalScrollbar_, verticalScrollbarVisibility_);

        bool Expands(Scrollbar? bar, EScrollbarVisibility visibility) =>
            bar && bar!.Transform.Parent == Transform && visibility == EScrollbarVisibility.AutoHideAndExpandViewport;
    }

    void updateScrollbarVisibility()
    {
        if (verticalScrollbar_ && verticalScrollbarVisibility_ != EScrollbarVisibility.Permanent)
            verticalScrollbar_!.Scenode.SetActiveEx(VScrollingNeeded);
        if (horizontalScrollbar_ && horizontalScrollbarVisibility_ != EScrollbarVisibility.Permanent)
            horizontalScrollbar_!.Scenode.SetActiveEx(HScrollingNeeded);
    }

    /// <summary>Sizes are only good after a first layout.</summary>
    void EnsureLayout()
    {
        // Forcing the canvases from within a layout pass would nest one pass in another.
        if (!hasRebuiltLayout_ && !CanvasUpdates.IsRebuildingLayout)
            Canvas.ForceUpdateCanvases();
    }
}
