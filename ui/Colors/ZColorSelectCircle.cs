/*
 * Moves a handle after the pointer, within a rectangle or around a ring, and reports it. The
 * owning board or ring first passes its rectangle and its size or radius; then OnBeginDrag raises
 * OnStartChangePos and OnDrag raises ChangePos. The position setters raise neither, so owners can
 * place the handle without an echo.
 */
using Orvex.ZGame;
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>The handle of a colour board or ring.</summary>
public sealed class ZColorSelectCircle : VeltBehaviour, IBeginDragHandler, IDragHandler
{
    [SerializeField] EColorBoardCircleShapeType shapType_;

    RectTransform? parenRrect_, rect_;
    int colorBoardWidth_ = 256, colorBoardHeight_ = 256;
    float colorRingRadius_ = 256;

    /// <summary>Where it is after each step of a drag.</summary>
    public ZVeltEvent<Vector2> ChangePos { get; } = new();
    public ZVeltEvent OnStartChangePos { get; } = new();

    public RectTransform Rect => rect_ ??= (RectTransform)Transform;

    public void SetSize(int width, int height) => (colorBoardWidth_, colorBoardHeight_) = (width, height);

    public void SetRect(RectTransform rect) => parenRrect_ = rect;

    public void SetRingRadius(float radius) => colorRingRadius_ = radius;

    public void SetAnchoredPosition(float x, float y) => Rect.AnchoredPosition = new(x, y);

    public void SetAnchoredPosition(Vector2 position) => Rect.AnchoredPosition = position;

    public Vector3 GetAnchoredPosition() => Rect.AnchoredPosition;

    public void OnBeginDrag(PointerEventData d) => OnStartChangePos.Invoke();

    public void OnDrag(PointerEventData d)
    {
        // Without SetRect there is nothing to measure against, and the drag is ignored.
        if (parenRrect_ is not { } owner)
            return;
        // The board's clamp ends at the size less one, to match the board's division: 255 / 255
        // gives a share of 1.
        if (RectUtility.ScreenToLocal(owner, d.Position, d.PressCamera, out var local))
            Rect.AnchoredPosition = shapType_ == EColorBoardCircleShapeType.ERing ? StickFrame.Direction(local) * colorRingRadius_
                : new(Math.Clamp(local.X, 0, colorBoardWidth_ - 1), Math.Clamp(local.Y, 0, colorBoardHeight_ - 1));
        ChangePos.Invoke(Rect.AnchoredPosition);
    }
}
