/*
 * Builds the mesh of an Image by its type: one rectangle, nine slices, repeated tiles, a straight
 * cut or a radial fan. OnPopulateMesh picks the case and falls back to the single rectangle when
 * slicing lacks a sprite or a border, or tiling lacks a sprite. DrawnArea gives the rectangle for
 * every case but slicing, which works from CutsOf; SlicedUv reads the same cuts, so that a hit
 * test looks up the texture where it was drawn. Vectors hold left, bottom, right and top, and the
 * code that indexes them relies on that order.
 */
namespace VeltEngine.UI;

public partial class Image
{
    protected override void OnPopulateMesh(UIMesh m)
    {
        var (area, uv) = (DrawnArea, Shown is { } sprite ? SpriteUtility.OuterUv(sprite) : new Vector4(0, 0, 1, 1));
        switch (type_)
        {
            case ImageType.Sliced when Shown is { } sliced && SpriteUtility.MinSize(sliced) != default: Slice(m, sliced); break;
            case ImageType.Tiled when Shown is { } tiled: Tile(m, tiled, area, uv); break;
            // Relies on the order of the enum: Radial90 and the values above it are round, the two
            // below it are cut straight by Fill.
            case ImageType.Filled when fillMethod_ >= FillMethod.Radial90: RadialFill.Fill(m, area, uv, color, fillMethod_, fillOrigin_, fillAmount_, fillClockwise_); break;
            case ImageType.Filled: Fill(m, area, uv); break;
            default: Add(m, area, uv); break;
        }
    }

    /// <summary>The rectangle without the rows and columns that packing cut off, in the sprite's proportions on demand.</summary>
    Vector4 DrawnArea
    {
        get
        {
            var r = GetPixelAdjustedRect();
            if (Shown is not { Rect: { Width: > 0, Height: > 0 } whole } sprite)
                return new Vector4(r.X, r.Y, r.X + r.Width, r.Y + r.Height);
            if (preserveAspect_ && r is { Width: > 0, Height: > 0 })
            {
                // The smaller ratio makes the whole sprite fit. A sprite of 100 by 50 in a
                // rectangle of 300 by 100 gets scale 2 and becomes 200 by 100; the spare 100
                // across is split by the pivot, 50 to the left at 0.5.
                var scale = Math.Min(r.Width / whole.Width, r.Height / whole.Height);
                var (w, h, pivot) = (whole.Width * scale, whole.Height * scale, RectTransform.Pivot);
                r = new Rect(r.X + (r.Width - w) * pivot.X, r.Y + (r.Height - h) * pivot.Y, w, h);
            }
            // Trimmed texels count as shares of the whole sprite. With 10 of 100 cut off on the
            // left and 20 on the right, a rectangle from 0 to 200 is drawn from 20 to 160.
            var pad = SpriteUtility.Padding(sprite);
            return new Vector4(
                r.X + r.Width * pad.X / whole.Width, r.Y + r.Height * pad.Y / whole.Height,
                r.X + r.Width * (1 - pad.Z / whole.Width), r.Y + r.Height * (1 - pad.W / whole.Height));
        }
    }

    void Fill(UIMesh m, Vector4 area, Vector4 uv)
    {
        if (fillAmount_ <= 0)
            return;
        // Index 0 or 1 is the lower side of the axis, and two more is the upper side. For an area
        // from 0 to 200 and an amount of 0.25, origin 0 keeps the 0 and ends at 50, while another
        // origin keeps the 200 and begins at 150. The texture is cut by the same share, so the
        // picture is not squeezed.
        var side = fillMethod_ == FillMethod.Horizontal ? 0 : 1;
        var (kept, dropped) = fillOrigin_ == 0 ? (side, side + 2) : (side + 2, side);
        area[dropped] = Mathf.Lerp(area[kept], area[dropped], fillAmount_);
        uv[dropped] = Mathf.Lerp(uv[kept], uv[dropped], fillAmount_);
        Add(m, area, uv);
    }

    /// <summary>Corners keep their size, edges stretch one way, the middle both.</summary>
    void Slice(UIMesh m, Sprite sprite)
    {
        var (x, y, u, v) = CutsOf(sprite);
        // Cells without width or height are left out, which drops the rows and columns of a border
        // that is zero. The cell at 1, 1 is the middle and also depends on fillCenter_.
        for (var column = 0; column < 3; column++)
            for (var row = 0; row < 3; row++)
                if ((fillCenter_ || column != 1 || row != 1) && x[column + 1] > x[column] && y[row + 1] > y[row])
                    Add(m, new Vector4(x[column], y[row], x[column + 1], y[row + 1]), new Vector4(u[column], v[row], u[column + 1], v[row + 1]));
    }

    /// <summary>The four lines each way along which a sliced sprite is cut, and where its texture is at them.</summary>
    (Vector4 X, Vector4 Y, Vector4 U, Vector4 V) CutsOf(Sprite sprite)
    {
        var r = GetPixelAdjustedRect();
        var border = sprite.Border / PixelsPerUnit;
        // A rectangle smaller than its borders shrinks them in proportion.
        var (fitX, fitY) = (Math.Min(1, r.Width / Math.Max(border.X + border.Z, 1e-6f)), Math.Min(1, r.Height / Math.Max(border.Y + border.W, 1e-6f)));
        var (outer, inner, pad) = (SpriteUtility.OuterUv(sprite), SpriteUtility.InnerUv(sprite), SpriteUtility.Padding(sprite) / PixelsPerUnit);
        // Padding and border shrink by the same factor, so the cuts keep their order. With 30
        // units of border on each side and a rectangle 40 wide, fitX is 40 / 60 and both inner
        // cuts come to about 20, which leaves no middle column.
        return (new(r.X + pad.X * fitX, r.X + border.X * fitX, r.X + r.Width - border.Z * fitX, r.X + r.Width - pad.Z * fitX),
            new(r.Y + pad.Y * fitY, r.Y + border.Y * fitY, r.Y + r.Height - border.W * fitY, r.Y + r.Height - pad.W * fitY),
            new(outer.X, inner.X, inner.Z, outer.Z), new(outer.Y, inner.Y, inner.W, outer.W));
    }

    /// <summary>Where the texture of a sliced sprite is at a point of the rectangle.</summary>
    Vector2 SlicedUv(Sprite sprite, Vector2 point)
    {
        var (x, y, u, v) = CutsOf(sprite);
        return new(Between(x, u, point.X), Between(y, v, point.Y));

        static float Between(Vector4 cuts, Vector4 uv, float at)
        {
            // A point on a cut belongs to the lower slice. With cuts at 0, 20, 80 and 100, a point
            // at 50 is in slice 1, halfway, and so gets the texture halfway between the two inner
            // lines.
            var i = at <= cuts.Y ? 0 : at <= cuts.Z ? 1 : 2;
            return Mathf.Lerp(uv[i], uv[i + 1], Mathf.InverseLerp(cuts[i], cuts[i + 1], at));
        }
    }

    /// <summary>Whole tiles from the lower left, the last ones cut off.</summary>
    void Tile(UIMesh m, Sprite sprite, Vector4 area, Vector4 uv)
    {
        const int MaxTiles = 16000;
        var size = sprite.Rect.Size / PixelsPerUnit;
        // The number of tiles is estimated in floats before any is made. Above the limit, or with
        // a tile that has no size, one stretched rectangle takes their place; a size of zero would
        // keep the loops below from moving on.
        if (size.X <= 0 || size.Y <= 0 || (area.Z - area.X) / size.X * ((area.W - area.Y) / size.Y) > MaxTiles)
        {
            Add(m, area, uv);
            return;
        }
        for (var y = area.Y; y < area.W; y += size.Y)
            for (var x = area.X; x < area.Z; x += size.X)
            {
                // The share of the tile that still fits, 1 for a whole one. An area 250 wide with
                // tiles of 100 gets 1, 1 and 0.5, and the last shows only the left half of the
                // texture's part.
                var (w, h) = (Math.Min(1, (area.Z - x) / size.X), Math.Min(1, (area.W - y) / size.Y));
                Add(m, new Vector4(x, y, x + size.X * w, y + size.Y * h), new Vector4(uv.X, uv.Y, Mathf.Lerp(uv.X, uv.Z, w), Mathf.Lerp(uv.Y, uv.W, h)));
            }
    }

    void Add(UIMesh m, Vector4 area, Vector4 uv) =>
        m.AddRectangle(new Vector2(area.X, area.Y), new Vector2(area.Z, area.W), new Vector2(uv.X, uv.Y), new Vector2(uv.Z, uv.W), color);
}
