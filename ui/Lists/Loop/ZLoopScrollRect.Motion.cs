using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Orvex.ZUi;

// How the content moves: by drags, the wheel, and on its own afterwards. The cells follow each move.
partial class ZLoopScrollRect : IInitializePotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    const float SmallestMove = 0.001f;

    /// <summary>How far the content follows a drag beyond its edges.</summary>
    public float RubberScale = 1;

    /// <summary>Units in a second.</summary>
    public Vector2 Velocity;

    [SerializeField] bool horizontal_ = true;
    [SerializeField] bool vertical_ = true;
    [SerializeField] EMovementType movementType_ = EMovementType.Elastic;
    [SerializeField] float elasticity_ = 0.1f;
    [SerializeField] bool inertia_ = true;
    [SerializeField] float decelerationRate_ = 0.135f;
    [SerializeField] float scrollSensitivity_ = 1;

    bool dragging_;
    Vector2 pointerStartLocalCursor_, contentStartPosition_, prevPosition_;

    /// <summary>In the view's own units. A content that is smaller than the view counts as filling it.</summary>
    Rect contentBounds_, viewBounds_;

    /// <summary>The content as it is.</summary>
    Rect cellBounds;
    Rect prevContentBounds_, prevViewBounds_;
    ZVeltEvent? onDragEvent_, onEndDragEvent_;

    public bool Horizontal { get => horizontal_; set => horizontal_ = value; }
    public bool Vertical { get => vertical_; set => vertical_ = value; }
    public EMovementType MovementType { get => movementType_; set => movementType_ = value; }
    /// <summary>Seconds that the way back to an edge takes.</summary>
    public float Elasticity { get => elasticity_; set => elasticity_ = value; }
    /// <summary>Goes on after a drag.</summary>
    public bool Inertia { get => inertia_; set => inertia_ = value; }
    /// <summary>The part of the speed that is left after a second.</summary>
    public float DecelerationRate { get => decelerationRate_; set => decelerationRate_ = value; }
    /// <summary>Units for one notch of the wheel.</summary>
    public float ScrollSensitivity { get => scrollSensitivity_; set => scrollSensitivity_ = value; }

    public ZVeltEvent OnDragEvent => onDragEvent_ ??= new();
    public ZVeltEvent OnEndDragEvent => onEndDragEvent_ ??= new();

    public override bool IsActive() => base.IsActive() && content_;

    public void OnInitializePotentialDrag(PointerEventData d)
    {
        if (d.Button == PointerButton.Left)
            Velocity = default;
    }

    public void OnBeginDrag(PointerEventData d)
    {
        if (d.Button != PointerButton.Left || !IsActive())
            return;
        Measure();
        RectUtility.ScreenToLocal(ViewRect, d.Position, d.PressCamera, out pointerStartLocalCursor_);
        contentStartPosition_ = content_!.AnchoredPosition;
        dragging_ = true;
    }

    public void OnDrag(PointerEventData d)
    {
        if (!dragging_ || d.Button != PointerButton.Left || !IsActive() || !RectUtility.ScreenToLocal(ViewRect, d.Position, d.PressCamera, out var pointer))
            return;
        Measure();
        if (showScrollbarTag_)
            ShowBars(SHOW_ALPHA_VALUE, SHOW_ALPHA_VALUE);
        var to = contentStartPosition_ + pointer - pointerStartLocalCursor_;
        var offset = calculateOffset(to - content_!.AnchoredPosition);
        to += offset;
        if (movementType_ == EMovementType.Elastic)
            to -= new Vector2(ScrollMotion.Rubber(offset.X, viewBounds_.Width), ScrollMotion.Rubber(offset.Y, viewBounds_.Height)) * RubberScale;
        SetContentAnchoredPosition(to);
        onDragEvent_?.Invoke();
    }

    public void OnEndDrag(PointerEventData d)
    {
        if (showScrollbarTag_)
            ShowBars(SHOW_ALPHA_VALUE, HIDE_ALPHA_VALUE);
        if (d.Button != PointerButton.Left)
            return;
        dragging_ = false;
        onEndDragEvent_?.Invoke();
    }

    public void OnScroll(PointerEventData d)
    {
        if (!IsActive())
            return;
        EnsureLayout();
        Measure();
        var delta = ScrollMotion.OfWheel(d.ScrollDelta, horizontal_, vertical_) * scrollSensitivity_;
        if (movementType_ == EMovementType.Clamped)
            delta += calculateOffset(delta);
        SetContentAnchoredPosition(content_!.AnchoredPosition + delta);
    }

    protected override void LateUpdate()
    {
        if (!content_)
            return;
        EnsureLayout();
        updateScrollbarVisibility();
        Measure();
        var offset = calculateOffset(default);
        if (Time.UnscaledDeltaTime is > 0 and var dt)
            Move(offset, dt);
        if (viewBounds_.Size != prevViewBounds_.Size)
            UpdateCells();
        if (viewBounds_ == prevViewBounds_ && contentBounds_ == prevContentBounds_ && content_!.AnchoredPosition == prevPosition_)
            return;
        updateScrollbars(offset);
        updatePrevData();
    }

    void Move(Vector2 offset, float dt)
    {
        var at = content_!.AnchoredPosition;
        if (dragging_)
        {
            if (inertia_)
                Velocity = Vector2.Lerp(Velocity, (at - prevPosition_) / dt, dt * 10);
            return;
        }
        if (offset == default && Velocity == default)
            return;
        var to = ScrollMotion.Step(at, offset, ref Velocity, movementType_ == EMovementType.Elastic ? elasticity_ : null, inertia_ ? decelerationRate_ : null, dt);
        if (movementType_ == EMovementType.Clamped)
        {
            // After the wheel, cells that are still to come fill the gap.
            if (Velocity == default && HasMore(GetDimension(-offset)))
                return;
            to += calculateOffset(to - at);
        }
        SetContentAnchoredPosition(to);
    }

    void SetContentAnchoredPosition(Vector2 to)
    {
        var at = content_!.AnchoredPosition;
        if (!horizontal_)
            to.X = at.X;
        if (!vertical_)
            to.Y = at.Y;
        if ((to - at).SquaredLength <= SmallestMove)
            return;
        content_.AnchoredPosition = to;
        UpdateCells();
    }

    /// <summary>What brings the content back to the edges of the view after a move.</summary>
    Vector2 calculateOffset(Vector2 delta)
    {
        if (movementType_ == EMovementType.Unrestricted)
            return default;
        if (movementType_ == EMovementType.Clamped && HasMore(GetDimension(delta)))
            return default;
        var offset = ScrollMotion.OffsetOf(new Rect(contentBounds_.X + delta.X, contentBounds_.Y + delta.Y, contentBounds_.Width, contentBounds_.Height), viewBounds_);
        return new Vector2(horizontal_ ? offset.X : 0, vertical_ ? offset.Y : 0);
    }

    /// <summary>The edge that shows is none: there are items beyond it, whose cells are still to come.</summary>
    bool HasMore(float way) => totalCount_ < 0 || way < 0 && itemTypeStart_ > 0 || way > 0 && itemTypeEnd_ < totalCount_;

    /// <summary>Keeps what is seen in its place when the content grows or shrinks before it, also in a drag or a glide.</summary>
    void Shift(Vector2 by)
    {
        content_!.AnchoredPosition += by;
        prevPosition_ += by;
        contentStartPosition_ += by;
    }

    void Measure()
    {
        viewBounds_ = ViewRect.Rect;
        cellBounds = content_ ? ScrollMotion.BoundsOf(content_!, ViewRect) : default;
        contentBounds_ = content_ ? ScrollMotion.Fill(cellBounds, RestingPivot, viewBounds_) : default;
    }

    /// <summary>The last items rest at the end of the view, even while too few cells are there to fill it.</summary>
    Vector2 RestingPivot => itemTypeStart_ == 0 || itemTypeEnd_ != totalCount_ ? content_!.Pivot
        : Along == Axis.Vertical ? content_!.Pivot with { Y = 0 } : content_!.Pivot with { X = 1 };
}
