/*
 * Scrolls a content rectangle behind a view and treats its edges by the movement type. The drag
 * and wheel handlers and the glide in LateUpdate each work out an anchored position, correct it
 * with OffsetAfter where the type asks for it, and hand it to SetContentAnchoredPosition. Measure
 * has to run before OffsetAfter, which relies on the last measured area and view. LateUpdate then
 * compares these with what Remember stored, and a difference updates the bars and raises
 * OnValueChanged. Switched resets the motion and registers the component for a rebuild after
 * layout.
 */
using VeltEngine.Events;
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Moves a content behind a view by drags, the wheel, scroll bars, and on its own after a drag.</summary>
public partial class ScrollRect : UIBehaviour, IInitializePotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler, ICanvasElement
{
    [SerializeField] RectTransform? content_;
    [SerializeField] RectTransform? viewport_;
    [SerializeField] bool horizontal_ = true;
    [SerializeField] bool vertical_ = true;
    [SerializeField] MovementType movementType_ = MovementType.Elastic;
    [SerializeField] float elasticity_ = 0.1f;
    [SerializeField] bool inertia_ = true;
    [SerializeField] float decelerationRate_ = 0.135f;
    [SerializeField] float scrollSensitivity_ = 40;

    /// <summary>
    /// In the view's own units. The area is the content grown to at least the view's size, so it
    /// can be larger than the content's rectangle.
    /// </summary>
    Rect area, view, lastArea, lastView;
    /// <summary>
    /// pointerStart and contentStart stay fixed during a drag; each drag event starts from them, so
    /// rounding and edge corrections do not pile up.
    /// </summary>
    Vector2 velocity, lastPosition, pointerStart, contentStart;
    bool isDragging, wasLaidOut;

    public RectTransform? Content { get => content_; set => content_ = value; }
    /// <summary>What the content is seen through; without one it is the own rectangle.</summary>
    public RectTransform? Viewport { get => viewport_; set => viewport_ = value; }
    public bool Horizontal { get => horizontal_; set => horizontal_ = value; }
    public bool Vertical { get => vertical_; set => vertical_ = value; }
    public MovementType MovementType { get => movementType_; set => movementType_ = value; }
    /// <summary>Goes on after a drag.</summary>
    public bool Inertia { get => inertia_; set => inertia_ = value; }
    /// <summary>The part of the speed that is left after a second.</summary>
    public float DecelerationRate { get => decelerationRate_; set => decelerationRate_ = value; }
    /// <summary>Seconds that the way back to an edge takes.</summary>
    public float Elasticity { get => elasticity_; set => elasticity_ = value; }
    /// <summary>Units for one notch of the wheel.</summary>
    public float ScrollSensitivity { get => scrollSensitivity_; set => scrollSensitivity_ = value; }
    /// <summary>Units in a second.</summary>
    public Vector2 Velocity { get => velocity; set => velocity = value; }

    /// <summary>Tells the normalized position whenever the content or the view has moved.</summary>
    public VeltEvent<Vector2> OnValueChanged { get; set; } = new();

    protected RectTransform View => viewport_ ? viewport_! : (RectTransform)Transform;

    /// <summary>
    /// Content is part of being active, which lets the handlers use content_ without a null check
    /// once this has passed.
    /// </summary>
    public override bool IsActive() => base.IsActive() && content_;

    public virtual void StopMovement() => velocity = default;

    /// <summary>All moves by drags, the wheel and inertia come through here.</summary>
    protected virtual void SetContentAnchoredPosition(Vector2 p)
    {
        if (content_ is not { } content)
            return;
        // A locked axis gets its present value back, so callers can pass a position for both.
        if (!horizontal_)
            p.X = content.AnchoredPosition.X;
        if (!vertical_)
            p.Y = content.AnchoredPosition.Y;
        if (p == content.AnchoredPosition)
            return;
        content.AnchoredPosition = p;
        // Brings area in line with the move, so that LateUpdate's comparison right after Move sees
        // it.
        Measure();
    }

    public virtual void OnInitializePotentialDrag(PointerEventData d)
    {
        // Stops a glide as soon as a drag may follow, so the content does not run on under the
        // pointer.
        if (d.Button == PointerButton.Left)
            velocity = default;
    }

    public virtual void OnBeginDrag(PointerEventData d)
    {
        if (d.Button != PointerButton.Left || !IsActive())
            return;
        Measure();
        RectUtility.ScreenToLocal(View, d.Position, d.PressCamera, out pointerStart);
        contentStart = content_!.AnchoredPosition;
        isDragging = true;
    }

    public virtual void OnDrag(PointerEventData d)
    {
        if (d.Button != PointerButton.Left || !isDragging || !IsActive() || !RectUtility.ScreenToLocal(View, d.Position, d.PressCamera, out var pointer))
            return;
        Measure();
        var to = contentStart + pointer - pointerStart;
        // The area was measured at the present position, so the move is passed relative to that
        // and not to the start of the drag.
        var offset = OffsetAfter(to - content_!.AnchoredPosition);
        // Adding the offset puts the content right at the edge, and Elastic then gives part of the
        // way back. Pulled 100 past the edge of a view of 200, the content ends about 43 past it.
        // Unrestricted has a zero offset and goes where the pointer does.
        to += offset;
        if (movementType_ == MovementType.Elastic)
            to -= new Vector2(ScrollMotion.Rubber(offset.X, view.Width), ScrollMotion.Rubber(offset.Y, view.Height));
        SetContentAnchoredPosition(to);
    }

    public virtual void OnEndDrag(PointerEventData d)
    {
        if (d.Button == PointerButton.Left)
            isDragging = false;
    }

    public virtual void OnScroll(PointerEventData d)
    {
        if (!IsActive())
            return;
        EnsureLayout();
        Measure();
        var to = content_!.AnchoredPosition + ScrollMotion.OfWheel(d.ScrollDelta, horizontal_, vertical_) * scrollSensitivity_;
        // Elastic content may overshoot here; Move draws it back in the following frames.
        if (movementType_ == MovementType.Clamped)
            to += OffsetAfter(to - content_.AnchoredPosition);
        SetContentAnchoredPosition(to);
    }

    protected override void LateUpdate()
    {
        if (!content_)
            return;
        EnsureLayout();
        Measure();
        var offset = OffsetAfter(default);
        // A frame without elapsed time moves nothing, which also keeps Move from dividing by zero.
        if (Time.UnscaledDeltaTime is > 0 and var dt)
            Move(offset, dt);
        if (!area.Equals(lastArea) || !view.Equals(lastView) || content_!.AnchoredPosition != lastPosition)
        {
            ShowInBars(offset);
            OnValueChanged.Invoke(NormalizedPosition);
            // Comes after the event, so a normalized position set by a listener counts as seen and
            // does not raise another event in the next frame.
            Remember();
        }
        // Runs in each update because the setters for visibility and scroll direction just store
        // their value.
        SwitchBars();
    }

    void Move(Vector2 offset, float dt)
    {
        var at = content_!.AnchoredPosition;
        if (isDragging)
        {
            // Blends towards the speed since the last remembered position: with dt 0.02 it goes a
            // fifth of the way, so a single uneven frame does not decide how fast the content
            // flies on.
            if (inertia_)
                velocity = Vector2.Lerp(velocity, (at - lastPosition) / dt, dt * 10);
            return;
        }
        if (offset == default && velocity == default)
            return;
        // A null elasticity means no spring and a null rate stops the glide at once, so without
        // inertia Elastic content can still return to its edge.
        at = ScrollMotion.Step(at, offset, ref velocity, movementType_ == MovementType.Elastic ? elasticity_ : null, inertia_ ? decelerationRate_ : null, dt);
        // One step of the glide can cross an edge. The content has not moved yet, so the measured
        // area still fits its present position and the step can be corrected beforehand.
        if (movementType_ == MovementType.Clamped)
            at += OffsetAfter(at - content_.AnchoredPosition);
        SetContentAnchoredPosition(at);
    }

    private protected override void Switched(bool on)
    {
        // Both directions clear the state: a drag cut off by a switch-off does not resume, and
        // with wasLaidOut false the next use makes sure of a fresh layout.
        base.Switched(on);
        (isDragging, wasLaidOut, velocity) = (false, false, default);
        ListenToBars(on);
        if (on)
            CanvasUpdates.RegisterLayout(this);
        else
            CanvasUpdates.Unregister(this);
    }

    void Measure()
    {
        view = View.Rect;
        // Without content the area is empty, not left over from the last one.
        area = content_ ? ScrollMotion.AreaOf(content_!, View) : default;
    }

    /// <summary>What would bring the content back to the edges after a move.</summary>
    Vector2 OffsetAfter(Vector2 move)
    {
        if (movementType_ == MovementType.Unrestricted)
            return default;
        // Shifts the measured area instead of the content, so a move can be tried before it is
        // made.
        var offset = ScrollMotion.OffsetOf(new Rect(area.X + move.X, area.Y + move.Y, area.Width, area.Height), view);
        // A locked axis reports no offset; otherwise the spring would keep pulling on an axis that
        // SetContentAnchoredPosition holds still.
        return new Vector2(horizontal_ ? offset.X : 0, vertical_ ? offset.Y : 0);
    }

    void Remember() => (lastArea, lastView, lastPosition) = (area, view, content_ ? content_!.AnchoredPosition : default);
}
