/*
 * Links the scrolled content to its bars and to positions from 0 to 1. The getters measure and
 * normalize the current rectangles; the setters go through MoveTo, which turns a value back into a
 * shift of the content. Control can run in a circle, as ShowInBars writes the position to the bars
 * and their change events call the setters, so MoveTo drops tiny moves. SwitchBars hides bars that
 * are not needed and can give their room to the viewport. The measured area and view are shared
 * with the drag, wheel and glide code.
 */
namespace VeltEngine.UI;

public partial class ScrollRect
{
    [SerializeField] Scrollbar? horizontalBar_;
    [SerializeField] Scrollbar? verticalBar_;
    [SerializeField] ScrollbarVisibility horizontalBarVisibility_;
    [SerializeField] ScrollbarVisibility verticalBarVisibility_;

    public Scrollbar? HorizontalBar { get => horizontalBar_; set => Change(ref horizontalBar_, value); }
    public Scrollbar? VerticalBar { get => verticalBar_; set => Change(ref verticalBar_, value); }
    public ScrollbarVisibility HorizontalBarVisibility { get => horizontalBarVisibility_; set => horizontalBarVisibility_ = value; }
    public ScrollbarVisibility VerticalBarVisibility { get => verticalBarVisibility_; set => verticalBarVisibility_ = value; }

    /// <summary>From 0 at the left and bottom to 1. Written, it moves the content at once.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(HorizontalNormalizedPosition, VerticalNormalizedPosition);
        set => (HorizontalNormalizedPosition, VerticalNormalizedPosition) = (value.X, value.Y);
    }

    public float HorizontalNormalizedPosition
    {
        get
        {
            Measure();
            return Normalized(area.X, area.Width, view.X, view.Width);
        }
        set => MoveTo(value, Axis.Horizontal);
    }

    public float VerticalNormalizedPosition
    {
        get
        {
            Measure();
            return Normalized(area.Y, area.Height, view.Y, view.Height);
        }
        set => MoveTo(value, Axis.Vertical);
    }

    /// <summary>
    /// Waits for PostLayout, when the Layout stage has set the sizes. Remember records this state
    /// as already seen, so the next LateUpdate raises no event for it unless something has moved
    /// since.
    /// </summary>
    public virtual void Rebuild(CanvasStage s)
    {
        if (s != CanvasStage.PostLayout)
            return;
        Measure();
        ShowInBars(default);
        Remember();
        wasLaidOut = true;
    }

    public virtual void LayoutComplete() { }
    public virtual void GraphicUpdateComplete() { }

    /// <summary>
    /// Content no larger than the view has no range to divide by, so it answers 0 or 1. Otherwise,
    /// content at -50 with size 300 behind a view at 0 with size 100 gives 50 / 200 = 0.25.
    /// </summary>
    static float Normalized(float at, float size, float viewAt, float viewSize) =>
        size - viewSize < 0.01f ? viewAt > at ? 1 : 0 : (viewAt - at) / (size - viewSize);

    void MoveTo(float value, Axis axis)
    {
        if (!content_)
            return;
        EnsureLayout();
        Measure();
        var to = content_!.LocalPosition;
        // Reverses Normalized: for value 0.25, sizes 300 and 100 and a view at 0, the content
        // should begin at -50; if it begins at -20, it shifts by -30.
        if (axis == Axis.Horizontal)
            to.X += view.X - value * (area.Width - view.Width) - area.X;
        else
            to.Y += view.Y - value * (area.Height - view.Height) - area.Y;
        // A bar that only shows where the content is must not stop it.
        if ((to - content_.LocalPosition).Length < 0.01f)
            return;
        // Ends the glide on the moved axis; the other one keeps its speed.
        if (axis == Axis.Horizontal)
            velocity.X = 0;
        else
            velocity.Y = 0;
        content_.LocalPosition = to;
        Measure();
    }

    /// <summary>Sizes are only good after a first layout.</summary>
    void EnsureLayout()
    {
        // Skipped during a layout rebuild, so that a MoveTo reached from within one does not force
        // another inside it.
        if (!wasLaidOut && !CanvasUpdates.IsRebuildingLayout)
            Canvas.ForceUpdateCanvases();
    }

    void ShowInBars(Vector2 offset)
    {
        if (horizontalBar_)
        {
            // The size is the visible share of the content, and content past an edge shortens it:
            // view 100, content 400 and offset 20 give 80 / 400 = 0.2. Empty content gives 1
            // instead of a division by zero.
            horizontalBar_!.Size = area.Width > 0 ? (view.Width - MathF.Abs(offset.X)) / area.Width : 1;
            horizontalBar_.Value = HorizontalNormalizedPosition;
        }
        if (verticalBar_)
        {
            verticalBar_!.Size = area.Height > 0 ? (view.Height - MathF.Abs(offset.Y)) / area.Height : 1;
            verticalBar_.Value = VerticalNormalizedPosition;
        }
    }

    void SwitchBars()
    {
        const float tolerance = 0.01f;
        // A horizontal bar takes up height and a vertical one width, hence the crossed axes. The
        // tolerance keeps rounding from switching on a bar for content that just fits.
        Switch(horizontalBar_, horizontalBarVisibility_, horizontal_ && area.Width > view.Width + tolerance, Axis.Vertical);
        Switch(verticalBar_, verticalBarVisibility_, vertical_ && area.Height > view.Height + tolerance, Axis.Horizontal);
    }

    /// <summary>A bar that is not needed hides, and its room across the scrolled direction can go to the view.</summary>
    void Switch(Scrollbar? bar, ScrollbarVisibility visibility, bool isNeeded, Axis across)
    {
        if (!bar || visibility == ScrollbarVisibility.Permanent)
            return;
        if (bar!.Scenode.ActiveSelf != isNeeded)
            bar.Scenode.SetActive(isNeeded);
        if (visibility != ScrollbarVisibility.AutoHideAndExpandViewport || !viewport_)
            return;
        var room = ((RectTransform)bar.Transform).Rect.Size;
        var (min, max) = (viewport_!.OffsetMin, viewport_.OffsetMax);
        // A needed vertical bar 20 wide sets the right offset to -20, and a hidden one sets it to
        // 0, so any other inset on that edge is replaced. A horizontal bar does the same to the
        // lower edge.
        if (across == Axis.Horizontal)
            max.X = isNeeded ? -room.X : 0;
        else
            min.Y = isNeeded ? room.Y : 0;
        (viewport_.OffsetMin, viewport_.OffsetMax) = (min, max);
    }

    void Change(ref Scrollbar? field, Scrollbar? value)
    {
        // Must come before the assignment: afterwards the old bar is out of reach here and would
        // go on moving the content. When the component is not running, Switched attaches the
        // listeners later.
        if (IsRunning)
            ListenToBars(false);
        field = value;
        if (!IsRunning)
            return;
        ListenToBars(true);
        CanvasUpdates.RegisterLayout(this);
    }

    void ListenToBars(bool on)
    {
        // Removing first, even when turning on, keeps a repeated call from adding the same
        // listener twice.
        if (horizontalBar_)
            horizontalBar_!.OnValueChanged.RemoveListener(MoveHorizontally);
        if (verticalBar_)
            verticalBar_!.OnValueChanged.RemoveListener(MoveVertically);
        if (on && horizontalBar_)
            horizontalBar_!.OnValueChanged.AddListener(MoveHorizontally);
        if (on && verticalBar_)
            verticalBar_!.OnValueChanged.AddListener(MoveVertically);
    }

    void MoveHorizontally(float value) => HorizontalNormalizedPosition = value;
    void MoveVertically(float value) => VerticalNormalizedPosition = value;
}
