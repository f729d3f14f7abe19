/*
 * Places pictures on one square page of four-byte texels, from left to right in rows stacked
 * upwards. TryAdd moves the shared position on with each picture, and callers should add the
 * tallest first, because the tallest picture of a row sets its height.
 */
namespace VeltContent.Images;

/// <summary>Packs pictures in rows of falling height. A margin of repeated edge texels keeps neighbours apart when sampled.</summary>
sealed class AtlasPage(int size)
{
    const int Margin = 2;

    readonly byte[] texels = new byte[size * size * 4];
    int x, y, rowHeight;

    public Picture Picture => new(size, size, texels);

    public bool TryAdd(Picture picture, out int left, out int bottom)
    {
        int w = picture.Width + 2 * Margin, h = picture.Height + 2 * Margin;
        if (x + w > size)
            (x, y, rowHeight) = (0, y + rowHeight, 0);
        (left, bottom) = (x + Margin, y + Margin);
        if (w > size || y + h > size)
            return false;
        for (var row = -Margin; row < picture.Height + Margin; row++)
            for (var column = -Margin; column < picture.Width + Margin; column++)
            {
                // Clamping fills the margin with the nearest edge texel: rows -2 and -1 both read
                // row 0.
                var from = Math.Clamp(row, 0, picture.Height - 1) * picture.Width + Math.Clamp(column, 0, picture.Width - 1);
                picture.Texels.AsSpan(from * 4, 4).CopyTo(texels.AsSpan(((bottom + row) * size + left + column) * 4));
            }
        x += w;
        rowHeight = Math.Max(rowHeight, h);
        return true;
    }
}
