/*
 * Links the loop list with up to two scrollbars, both ways. Outward, updateScrollbars gives each
 * bar its handle size and place, and updatePrevData renews the fading when the bounds have
 * changed. Inward, a bar's OnValueChanged ends in setNormalizedPosition, which moves the content
 * and then calls UpdateCells. updateShowScrollbarTag and updatePrevData take the bounds as they
 * stand, so Measure has to run before them, as it does in Settle.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

// Bars show the place in the whole list, not that among the cells. They fade when there is nothing to scroll.
partial class ZLoopScrollRect
{
    /// <summary>
    /// A handle's group gets 0.4 while its bar's group gets 1. With nothing to scroll both get 0,
    /// so HIDE_ALPHA_VALUE is not the hidden state.
    /// </summary>
    const float HIDE_ALPHA_VALUE = 0.4f, SHOW_ALPHA_VALUE = 1;

    /// <summary>Sizes that differ by less are the same.</summary>
    const float Tolerance = 0.01f;

    [SerializeField] Scrollbar? horizontalScrollbar_;
    [SerializeField] CanvasGroup? horizontalScrollbarGroup_;
    [SerializeField] CanvasGroup? horizontalScrollbarWhiteGroup_;
    [SerializeField] Scrollbar? verticalScrollbar_;
    [SerializeField] CanvasGroup? verticalScrollbarGroup_;
    [SerializeField] CanvasGroup? verticalScrollbarWhiteGroup_;

    /// <summary>There is something to scroll.</summary>
    bool showScrollbarTag_;
    /// <summary>
    /// Set while updateScrollbars writes to the bars, so that their OnValueChanged does not move
    /// the list.
    /// </summary>
    bool isShowingInBars;

    public Scrollbar? HorizontalScrollbar { get => horizontalScrollbar_; set => Change(ref horizontalScrollbar_, value); }
    public Scrollbar? VerticalScrollbar { get => verticalScrollbar_; set => Change(ref verticalScrollbar_, value); }

    public CanvasGroup? HorizontalScrollbarGroup { get => GroupOf(horizontalScrollbar_, ref horizontalScrollbarGroup_); set => horizontalScrollbarGroup_ = value; }
    public CanvasGroup? VerticalScrollbarGroup { get => GroupOf(verticalScrollbar_, ref verticalScrollbarGroup_); set => verticalScrollbarGroup_ = value; }

    /// <summary>That of the handle.</summary>
    public CanvasGroup? HorizontalScrollbarWhiteGroup { get => ZScrollRect.HandleGroupOf(horizontalScrollbar_, ref horizontalScrollbarWhiteGroup_); set => horizontalScrollbarWhiteGroup_ = value; }
    /// <inheritdoc cref="HorizontalScrollbarWhiteGroup"/>
    public CanvasGroup? VerticalScrollbarWhiteGroup { get => ZScrollRect.HandleGroupOf(verticalScrollbar_, ref verticalScrollbarWhiteGroup_); set => verticalScrollbarWhiteGroup_ = value; }

    /// <summary>0 at the first item and 1 at the last. Written, it moves the list at once.</summary>
    public float HorizontalNormalizedPosition { get => NormalizedPosition(Axis.Horizontal); set => setNormalizedPosition(value, Axis.Horizontal); }
    /// <summary>0 at the first item and 1 at the last.</summary>
    public float VerticalNormalizedPosition => NormalizedPosition(Axis.Vertical);

    public void SetHorizontalNormalizedPosition(float value) => setNormalizedPosition(value, Axis.Horizontal);

    public void SetVerticalNormalizedPosition(float value) => setNormalizedPosition(value, Axis.Vertical);

    float NormalizedPosition(Axis axis)
    {
        Measure();
        // An empty list, one without end or one without cells has no place to work out, so the
        // middle stands in.
        if (totalCount_ <= 0 || itemTypeEnd_ <= itemTypeStart_)
            return 0.5f;
        var (total, start) = WholeList(axis);
        var (head, tail) = Span(viewBounds_, axis);
        // With a total of 1000, a view from 0 to 200 and a start at -100 this is 100 / 800 =
        // 0.125. A list that fits leaves no range to divide by: it gives 0, or 1 once its start
        // lies before the view.
        return total <= tail - head ? head > start ? 1 : 0 : (head - start) / (total - tail + head);
    }

    void setNormalizedPosition(float value, Axis axis)
    {
        if (!content_ || totalCount_ <= 0 || itemTypeStart_ >= itemTypeEnd_)
            return;
        EnsureLayout();
        Measure();
        var (total, start) = WholeList(axis);
        var (head, tail) = Span(viewBounds_, axis);
        // NormalizedPosition solved for the start, less the present start. With the same numbers
        // and a value of 0.5 the start belongs at -400, so the move is -300. The value is not
        // clamped.
        var move = head - value * (total - tail + head) - start;
        if (MathF.Abs(move) <= Tolerance)
            return;
        var to = content_!.AnchoredPosition;
        // Y takes the move with the opposite sign: -300 raises the content by 300. Speed along the
        // axis is dropped so that it does not carry the list on from the new place.
        if (axis == Axis.Horizontal)
            (to.X, Velocity.X) = (to.X + move, 0);
        else
            (to.Y, Velocity.Y) = (to.Y - move, 0);
        content_.AnchoredPosition = to;
        UpdateCells();
    }

    void updateScrollbars(Vector2 offset)
    {
        isShowingInBars = true;
        Show(horizontalScrollbar_, Axis.Horizontal, offset.X);
        Show(verticalScrollbar_, Axis.Vertical, offset.Y);
        isShowingInBars = false;
    }

    /// <param name="past">A list that is drawn past its end has a shorter handle.</param>
    void Show(Scrollbar? bar, Axis axis, float past)
    {
        if (!bar)
            return;
        var total = totalCount_ > 0 && itemTypeStart_ < itemTypeEnd_ ? WholeList(axis).Total : 0;
        // A view of 200 drawn 50 past the end of a total of 1000 gives 150 / 1000 = 0.15.
        bar!.Size = total > 0 ? (OnAxis(viewBounds_.Size, axis) - MathF.Abs(past)) / total : 1;
        bar.Value = NormalizedPosition(axis);
    }

    // What a bar is told comes back from it, less exact.
    void MoveHorizontally(float value)
    {
        if (!isShowingInBars)
            SetHorizontalNormalizedPosition(value);
    }

    void MoveVertically(float value)
    {
        if (!isShowingInBars)
            SetVerticalNormalizedPosition(value);
    }

    /// <summary>Where there are two bars, the horizontal one decides.</summary>
    void updateShowScrollbarTag()
    {
        showScrollbarTag_ = false;
        if (!horizontalScrollbar_ && !verticalScrollbar_)
            return;
        var axis = horizontalScrollbar_ ? Axis.Horizontal : Axis.Vertical;
        if (totalCount_ > 0 && itemTypeStart_ < itemTypeEnd_)
            showScrollbarTag_ = WholeList(axis).Total > OnAxis(viewBounds_.Size, axis);
        // During a drag only the flag is renewed; the alphas stay as they are.
        if (!dragging_)
            ShowBars(showScrollbarTag_ ? SHOW_ALPHA_VALUE : 0, showScrollbarTag_ ? HIDE_ALPHA_VALUE : 0);
    }

    void ShowBars(float bars, float handles)
    {
        Show(VerticalScrollbarGroup, bars);
        Show(HorizontalScrollbarGroup, bars);
        Show(VerticalScrollbarWhiteGroup, handles);
        Show(HorizontalScrollbarWhiteGroup, handles);

        static void Show(CanvasGroup? group, float alpha)
        {
            if (group)
                group!.Alpha = alpha;
        }
    }

    void updatePrevData()
    {
        // Has to compare before the new bounds are stored, or no change would show.
        if (viewBounds_ != prevViewBounds_ || contentBounds_ != prevContentBounds_)
            updateShowScrollbarTag();
        (prevPosition_, prevViewBounds_, prevContentBounds_) = (content_ ? content_!.AnchoredPosition : default, viewBounds_, contentBounds_);
    }

    void Change(ref Scrollbar? field, Scrollbar? value)
    {
        // The old bar is let go while the field still holds it, or it would go on moving this
        // list.
        ListenToBars(false);
        field = value;
        ListenToBars(IsActiveAndEnabled);
        SetDirtyCaching();
    }

    /// <summary>
    /// Removes before it adds, so a repeated call does not leave a bar with two listeners.
    /// </summary>
    void ListenToBars(bool on)
    {
        if (horizontalScrollbar_)
            horizontalScrollbar_!.OnValueChanged.RemoveListener(MoveHorizontally);
        if (verticalScrollbar_)
            verticalScrollbar_!.OnValueChanged.RemoveListener(MoveVertically);
        if (on && horizontalScrollbar_)
            horizontalScrollbar_!.OnValueChanged.AddListener(MoveHorizontally);
        if (on && verticalScrollbar_)
            verticalScrollbar_!.OnValueChanged.AddListener(MoveVertically);
    }

    static CanvasGroup? GroupOf(Scrollbar? bar, ref CanvasGroup? group)
    {
        if (!bar)
            return null;
        return group ? group : group = bar!.GetComponent<CanvasGroup>();
    }
}
