/*
 * Turns a target into a point on the screen and moves the tip there. Both UpdatePosition methods
 * convert the target first and then either call Place at once or go through Adjust, which measures
 * the tip, picks a side, corrects it near the edges and ends in Place. Everything is reckoned in
 * screen units; only Place goes back to the local space of the tip's parent.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Puts a tip beside what it speaks of, on the side where the screen has room.</summary>
public sealed class ZTipsAutoAdaptPos : VeltBehaviour, IWidget
{
    const float GapLeft = 5, Gap = 3;

    /// <summary>Free at the left side, and above and below.</summary>
    [SerializeField] Vector2 boundOffset_;
    [SerializeField] RectTransform? posTransform_, sizeTransform_;

    /// <summary>
    /// Filled anew by each BoundOf call, so the values are read out before the next one.
    /// </summary>
    readonly Vector3[] corners = new Vector3[4];

    public string DefaultName => "ZAdaptPos";
    public string ShortName => "AdaptPos";

    public void Init() { }

    public void UnInit() { }

    public void ClearAll() { }

    /// <param name="isOutSide">beside the element, not on it</param>
    /// <param name="isCenter">level with its middle, not with its top</param>
    /// <param name="isUseOriginalPos">where the tip is, as far as that lies on the screen</param>
    public void UpdatePosition(Transform? tran, bool isOutSide, bool isCenter, bool isUseOriginalPos, bool isRightFirst)
    {
        if (!tran)
            return;
        if (!isOutSide)
            Place(ToScreen(tran!.Position));
        else if (tran is RectTransform element)
            Adjust(BoundOf(element), isCenter, isUseOriginalPos, isRightFirst);
        else
            Place(default);
    }

    public void UpdatePosition(Vector3 worldPos, bool isAdjust)
    {
        var at = ToScreen(worldPos);
        if (isAdjust)
            Adjust(new(at.X, at.Y, 0, 0), false, false, false);
        else
            Place(at);
    }

    static Vector2 ToScreen(Vector3 place) => ZTransformUtility.WorldToScreenPoint(place, true, null);

    Rect BoundOf(RectTransform rect)
    {
        rect.GetWorldCorners(corners);
        var (low, high) = (ToScreen(corners[0]), ToScreen(corners[2]));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    void Adjust(Rect bound, bool isCenter, bool isUseOriginalPos, bool isRightFirst)
    {
        if (sizeTransform_ is not { } measured || posTransform_ is not { } moved)
            return;
        // The rebuild comes first, since the size read below could otherwise be that of the tip's
        // former content.
        LayoutRebuilder.ForceRebuild(measured);
        var (size, pivot, notch) = (BoundOf(measured).Size, moved.Pivot, ZUiRoot.Instance.NotchHeight);
        var (right, top) = (bound.X + bound.Width, bound.Y + bound.Height);
        var at = isUseOriginalPos ? ToScreen(measured.Position)
            : new(bound.X - size.X * (1 - pivot.X) - GapLeft, isCenter ? (top + bound.Y + size.Y * pivot.Y) / 2 : top + size.Y * pivot.Y);

        // With its pivot in the middle, a tip 300 wide beside an element that ends at 1600 stands
        // at 1753, so its left edge is at 1603.
        var toTheRight = right + size.X / 2 + Gap;
        if (isRightFirst)
            at.X = right + size.X <= Screen.Width - notch ? toTheRight : at.X;
        else
        {
            // With bound.X 200 and boundOffset_.X 10 such a tip would stand at 45 with its left
            // edge at -105, so it goes to the right.
            if (at.X - size.X / 2 < boundOffset_.X)
                at.X = toTheRight;
            at.X = Math.Max(at.X, (size.X + notch) / 2);
        }

        if (at.Y > Screen.Height - boundOffset_.Y)
            at.Y = Screen.Height - boundOffset_.Y;
        else if (at.Y - size.Y * pivot.Y < boundOffset_.Y)
            at.Y = size.Y * pivot.Y + bound.Y + Gap;
        Place(at);
    }

    void Place(Vector2 screen)
    {
        // If the parent has no rectangle or the point can't be converted, the tip stays where it
        // was.
        if (posTransform_ is { Parent: RectTransform parent } moved && ZTransformUtility.ScreenPointToLocalPointInRectangle(parent, screen, out var local, null))
            moved.AnchoredPosition = local;
    }
}
