/*
 * Walks the children once, carrying x, row and block from each to the next, and hands the size it
 * has reached to SetLayoutGroup of the base class.
 */
namespace Orvex.ZUi;

/// <summary>Rows of children of one height. Where they have filled a block's height, the next block begins beside it.</summary>
public sealed class ZUnevenGridLayoutAuto : FlowLayout
{
    private protected override Vector2 PlaceChildren()
    {
        var (width, height, x, block, row) = (0f, 0f, Left, 0, 0);
        foreach (var child in Transform)
        {
            var rect = (RectTransform)child;
            var size = rect.Rect.Size;
            // With MaxWidth 300, Left and Right 10 and Spacing 5, children 90 wide go two to a
            // row: a third would reach 295, past 290.
            if (x + size.X + Spacing > (block + 1) * (MaxWidth - Right))
                (x, row) = (block * MaxWidth + Left, row + 1);
            if (MaxHight > 0 && Top + row * (size.Y + Spacing) > MaxHight)
            {
                (block, row) = (block + 1, 0);
                x = block * MaxWidth + Left;
            }
            rect.AnchoredPosition = new(x, -Top - row * (size.Y + Spacing));
            x += size.X + Spacing;
            width = Math.Max(width, x);
            height = Top + (row + 1) * size.Y + row * Spacing + Bottom;
        }
        return new(width, height);
    }
}
