/*
 * Places the arrow and the text around the frame of SelfRect. setAroundPos reads the side and a
 * shift from guideTableBase_, finds the anchor on the frame in screen pixels, and adds offsets
 * that are given in canvas units. updateLocalPos turns the results into local places. aroundPos_
 * holds first the anchor and then the middle of the text.
 */
namespace Orvex.ZUi;

// The text and its arrow stand on one of eight sides of the frame, and never beside the screen.
partial class SteerCircle
{
    /// <summary>Steps to the side, the turn of the arrow, and whether the text hangs on its end instead of its middle.</summary>
    static readonly (int X, int Y, float Turn)[] sides =
        [(0, 1, 0), (0, -1, 180), (-1, 0, 90), (1, 0, -90), (-1, 1, 45), (1, 1, -45), (-1, -1, 135), (1, -1, 225)];

    readonly Vector3[] corner = new Vector3[4];

    /// <summary>On the screen.</summary>
    Vector2 aroundPos_;

    void setAroundPos()
    {
        if (!isShowAroundText_ || aroundRect_ is not { } box || arrowsRect_ is not { } arrow)
            return;
        SelfRect.GetWorldCorners(corner);
        Vector2 low = ZTransformUtility.WorldToScreenPoint(corner[0], true, null), high = ZTransformUtility.WorldToScreenPoint(corner[2], true, null);
        var wanted = guideTableBase_!.TextShowDirection;
        // What the table leaves out counts as 0, which is the upper side without a shift.
        var (direction, shift) = (wanted is { Length: > 0 } ? wanted[0] : 0, wanted is { Length: > 1 } ? wanted[1] : 0);
        Vector2 half = new(box.Rect.Width / 2, box.Rect.Height / 2), toArrow = default, toBox = default;
        // As an unsigned number a negative side becomes very large, so one comparison refuses both
        // ends. aroundPos_ then keeps its last value and the offsets stay zero.
        if ((uint)direction < (uint)sides.Length)
        {
            var (x, y, turn) = sides[direction];
            var size = arrow.Rect.Size;
            aroundPos_ = new(Anchor(low.X, high.X, x), Anchor(low.Y, high.Y, y));
            arrow.LocalRotation = Quaternion.Euler(0, 0, turn);
            toArrow = new(x * size.X, y * size.Y);
            // From the anchor to the middle of the text. Half the box and the arrow are added up:
            // 20 and 30 put it 50 above on side 0. The shift moves it along the edge.
            toBox = direction switch
            {
                0 or 1 => new(shift, y * (half.Y + size.Y)),
                2 or 3 => new(x * (half.X + size.X), shift),
                4 or 6 => new(shift - half.X, y * (half.Y + size.Y)),
                5 => new(half.X + size.X, shift + half.Y),
                _ => new(half.X + size.X, shift - half.Y),
            };
        }
        var (screen, canvas) = (new Vector2(Screen.Width, Screen.Height), ZUiRoot.Instance.GetUIScreenSize());
        // Pixels for each canvas unit: a screen of 1920 on a canvas of 960 gives 2.
        Vector2 pixels = new(screen.X / canvas.X, screen.Y / canvas.Y);
        // Must come before the next line, which overwrites the anchor in aroundPos_ with the place
        // of the text.
        arrow.AnchoredPosition = updateLocalPos(aroundPos_ + new Vector2(toArrow.X * pixels.X, toArrow.Y * pixels.Y));
        aroundPos_ = new(Keep(aroundPos_.X + toBox.X * pixels.X, half.X * pixels.X, screen.X), Keep(aroundPos_.Y + toBox.Y * pixels.Y, half.Y * pixels.Y, screen.Y));
        box.AnchoredPosition = updateLocalPos(aroundPos_);

        float Anchor(float near, float far, int side) => side switch { 0 => (near + far) / 2, 1 => far + animOffset_, _ => near - animOffset_ };

        // With a size of 1000 and a half of 100, 950 becomes 900 and 50 becomes 100. For a box
        // larger than the screen the lower bound wins.
        static float Keep(float at, float half, float size) => Math.Max(Math.Min(at, size - half), half);
    }

    Vector2 updateLocalPos(Vector2 screen)
    {
        // The arrow is also given its place in the coordinates of the text's parent.
        ZTransformUtility.ScreenPointToLocalPointInRectangle((RectTransform)aroundRect_!.Parent!, screen, out var local, null);
        return local;
    }
}
