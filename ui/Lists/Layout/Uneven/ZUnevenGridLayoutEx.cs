/*
 * Places the children in one pass with the same arithmetic for rows and columns: Turn swaps the
 * axes of each size on the way in, and of each place and the result on the way out.
 */
namespace Orvex.ZUi;

/// <summary>Rows, or columns, that end where the next child has no room.</summary>
public sealed class ZUnevenGridLayoutEx : FlowLayout, IWidget
{
    public bool IsHorizontal = true;

    public string DefaultName => "ZUnevenGridLayoutEx";
    public string ShortName => "unevenLayoutEx";

    public void Init() { }
    public void UnInit() { }

    // X is along the lines and Y across them, whichever way they go.
    private protected override Vector2 PlaceChildren()
    {
        var (limit, before, after) = IsHorizontal ? (MaxWidth, Left, Right) : (MaxHight, Top, Bottom);
        var (whole, at, last) = (Turn(new(Left, Top)), Vector2.Zero, Vector2.Zero);
        foreach (var child in Transform)
        {
            var size = Turn(((RectTransform)child).Rect.Size);
            if (whole.X == 0)
                whole.X = size.X + before + after;
            if (whole.Y == 0)
                whole.Y = size.Y + (IsHorizontal ? Top + Bottom : Left + Right);
            // The spacing after a child has to fit too: with at.X 100, Spacing 5 and a line that
            // ends at 190, a child of 85 stays and one of 86 starts a new line.
            var isNewLine = at.X + size.X + Spacing > limit - after;
            if (isNewLine)
            {
                at = new(0, at.Y + last.Y + Spacing);
                whole.Y += size.Y + Spacing;
            }
            else
                whole.X = Math.Min(limit, whole.X + size.X + Spacing);
            var place = Turn(at);
            ((RectTransform)child).AnchoredPosition = new(place.X, -place.Y);
            at.X += size.X + Spacing + (isNewLine ? before : 0);
            last = size;
        }
        return Turn(whole);
    }

    /// <summary>
    /// Swapping twice gives the first vector again, so this also turns back.
    /// </summary>
    Vector2 Turn(Vector2 v) => IsHorizontal ? v : new(v.Y, v.X);
}
