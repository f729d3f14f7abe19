/*
 * Adds letters and sprites to the quads and contents of a text, and refills sprites that are
 * already there. A letter or plain sprite takes one quad; a sliced sprite takes nine in a row and
 * a radial one four, with name and size kept in the content of the first. The methods that push
 * return the index of that first quad, which SlicedFill and FilledSprite need as their start to
 * change the fill later.
 */
using VeltEngine;

namespace Orvex.Hud;

// Letters and sprites.
partial class HudTextBase
{
    /// <summary>
    /// Nine for the 3 by 3 grid in SlicedFill, four for the quarters in FilledSprite; the loops and
    /// index sums there rely on both.
    /// </summary>
    protected const int SlicedQuads = 9, FilledQuads = 4;

    public int PushChar(in GlyphInfo glyph, char letter, float size, float x, float y, Color32 leftUp, Color32 leftDown, Color32 rightUp, Color32 rightDown)
    {
        var index = Push(EHudRenderType.EFont, x, y);
        ref var quad = ref quads[index];
        ref var content = ref contents[index];
        quad.InitChar(glyph, size, out content.Width, out content.Height);
        content.Ch = letter;
        (quad.ClrLu, quad.ClrLd, quad.ClrRu, quad.ClrRd) = (leftUp, leftDown, rightUp, rightDown);
        quad.SetColorAlpha(1);
        return index;
    }

    /// <param name="moveX">from the letter that throws it</param>
    public int PushShadow(in GlyphInfo glyph, char letter, float size, float x, float y, Color32 color, float moveX, float moveY) =>
        PushChar(glyph, letter, size, x + moveX, y + moveY, color, color, color, color);

    /// <param name="width">below 1 for the sprite's own, as the height</param>
    public int PushSprite(string spriteName, int width, int height, float x, float y)
    {
        var index = Push(EHudRenderType.ESprite, x, y);
        SetSprite(index, spriteName, width, height);
        return index;
    }

    internal void SetSprite(int index, string spriteName, int width, int height)
    {
        ref var quad = ref QuadAt(index);
        ref var content = ref contents[index];
        // Its size fills in for what the caller leaves open: for a sprite of 64 by 64, width 0 and
        // height 30 give 64 by 30.
        var sprite = HudMgr.Instance.GetSpriteInfo(spriteName);
        (content.SpriteName, content.Ch, content.HudRenderType) = (spriteName, '\0', EHudRenderType.ESprite);
        (content.Width, content.Height) = (width >= 1 ? width : sprite.Width, height >= 1 ? height : sprite.Height);
        quad.Source = mesh!.SourceOf(this, sprite.LangId);
        // A missing sprite gets an empty quad, so its index stays in use and a later SetSprite can
        // fill it.
        if (sprite.Exists)
            quad.Fill(0, 0, content.Width, content.Height, sprite.OuterUV);
        else
            quad.Fill(0, 0, 0, 0, default);
    }

    /// <summary>A sprite whose border keeps its size, as far as it is filled.</summary>
    /// <returns>the first of its nine quads</returns>
    public int PushSliceSprite(string spriteName, float width, float height, float x, float y, float percent, bool isCrosswise = true)
    {
        var start = Count;
        for (var i = 0; i < SlicedQuads; i++)
            Push(EHudRenderType.ESprite, x, y);
        // Has to be set before the fill, since FillPart reads it from the content of the quad it
        // cuts.
        for (var i = start; i < Count; i++)
            contents[i].IsCrosswise = isCrosswise;
        SlicedFill(spriteName, width, height, start, percent);
        return start;
    }

    /// <summary>A sprite that fills round its middle.</summary>
    /// <returns>the first of its four quads</returns>
    public int PushFilledSprite(string spriteName, int width, int height, float x, float y, float percent, bool isClockwise = true)
    {
        var start = Count;
        for (var i = 0; i < FilledQuads; i++)
            Push(EHudRenderType.ESprite, x, y);
        FilledSprite(spriteName, width, height, start, percent, isClockwise);
        return start;
    }

    /// <param name="spriteName">empty for the one that is there</param>
    public void SlicedFill(string spriteName, float width, float height, int start, float percent)
    {
        ref var first = ref contents[start];
        if (spriteName == "")
            spriteName = first.SpriteName ?? "";
        (first.SpriteName, first.Width, first.Height) = (spriteName, (int)width, (int)height);
        // Emptied first, because parts that lie past percent or have no area are skipped below and
        // would keep their old picture.
        for (var i = 0; i < SlicedQuads; i++)
            QuadAt(start + i).Fill(0, 0, 0, 0, default);
        percent = Mathf.Clamp01(percent);
        if (spriteName == "" || HudMgr.Instance.GetSpriteInfo(spriteName) is not { Exists: true } sprite)
            return;
        for (var i = 0; i < SlicedQuads; i++)
            quads[start + i].Source = mesh!.SourceOf(this, sprite.LangId);

        Vector4 border = sprite.Border, padding = sprite.Padding, outer = sprite.OuterUV, inner = sprite.InnerUV;
        // Without a border the first quad does alone, inset by the padding. A sprite 100 wide with
        // padding 10 left and 20 right, drawn 200 wide, reaches from 20 to 160.
        if (border == default)
        {
            float right = (sprite.Width - padding.Z) / sprite.Width * width, top = (sprite.Height - padding.W) / sprite.Height * height;
            FillPart(start, padding.X / sprite.Width * width, padding.Y / sprite.Height * height, right, top, outer, percent);
            return;
        }
        // Borders that have no room are drawn smaller.
        border *= MathF.Min(1, MathF.Min(width / MathF.Max(border.X + border.Z, 1), height / MathF.Max(border.Y + border.W, 1)));
        // The vectors run left, bottom, right, top. One factor has shrunk the borders on both
        // axes: 20 and 20 in a width of 30 give 0.75, so 15 each if the height has room.
        ReadOnlySpan<float> xs = [padding.X, border.X, width - border.Z, width - padding.Z], ys = [padding.Y, border.Y, height - border.W, height - padding.W];
        ReadOnlySpan<float> us = [outer.X, inner.X, inner.Z, outer.Z], vs = [outer.Y, inner.Y, inner.W, outer.W];
        var share = xs[3] > xs[0] ? 1 / (xs[3] - xs[0]) : 1;
        for (var i = 0; i < 3; i++)
        {
            // The edges of a column as shares of the drawn width. Take width 100, borders 20, no
            // padding, crosswise, percent 0.5: the columns span 0 to 0.2, 0.2 to 0.8 and 0.8 to 1.
            // The first gets 0.5 / 0.2 = 2.5 and is drawn whole, the middle one gets 0.3 / 0.6 =
            // 0.5 and ends at 50, and the last is skipped.
            float from = share * (xs[i] - xs[0]), to = share * (xs[i + 1] - xs[0]);
            if (percent > from && to > from)
                for (var j = 0; j < 3; j++)
                    FillPart(start + 3 * i + j, xs[i], ys[j], xs[i + 1], ys[j + 1], new(us[i], vs[j], us[i + 1], vs[j + 1]), (percent - from) / (to - from));
        }
    }

    void FillPart(int index, float left, float bottom, float right, float top, Vector4 uv, float percent)
    {
        if (right <= left || top <= bottom)
            return;
        // The picture is cut by the same share as the quad, so it isn't squashed: a part from 20
        // to 80 at 0.5 ends at 50, and its uv ends halfway too. A percent of 1 or more leaves the
        // part whole.
        if (percent < 1 && contents[index].IsCrosswise)
            (right, uv.Z) = (left + (right - left) * percent, uv.X + (uv.Z - uv.X) * percent);
        else if (percent < 1)
            (top, uv.W) = (bottom + (top - bottom) * percent, uv.Y + (uv.W - uv.Y) * percent);
        quads[index].Fill(left, bottom, right, top, uv);
    }

    /// <param name="spriteName">empty for the one that is there</param>
    public void FilledSprite(string spriteName, int width, int height, int start, float percent, bool isClockwise = true)
    {
        ref var first = ref contents[start];
        if (spriteName == "")
            spriteName = first.SpriteName ?? "";
        (first.SpriteName, first.Width, first.Height) = (spriteName, width, height);
        var sprite = spriteName == "" ? default : HudMgr.Instance.GetSpriteInfo(spriteName);
        // Allocated once outside the loop, as stackalloc inside it would take more stack each
        // round.
        Span<Vector2> corners = stackalloc Vector2[4];
        for (var quarter = 0; quarter < FilledQuads; quarter++)
        {
            QuadAt(start + quarter).Fill(0, 0, 0, 0, default);
            if (!sprite.Exists)
                continue;
            quads[start + quarter].Source = mesh!.SourceOf(this, sprite.LangId);
            // On false the quarter stays empty, as it was made above. Place and Uvs write to two
            // separate arrays because Fill takes both results at once.
            if (RadialFill.Quarter(quarter, percent, isClockwise, corners))
                quads[start + quarter].Fill(Place(corners, sprite.Padding, width, height, sprite), Uvs(corners, sprite.OuterUV));
        }
    }

    // Corners come from 0 to 1 across the sprite.
    static Vector2[] scratchPlaces = new Vector2[4], scratchUvs = new Vector2[4];

    /// <summary>
    /// Returns a shared static array, good until the next call. With left at 20 and right at 160, a
    /// corner at 0.5 lands at 90.
    /// </summary>
    static ReadOnlySpan<Vector2> Place(ReadOnlySpan<Vector2> corners, Vector4 padding, float width, float height, in SpriteInfo sprite)
    {
        float left = padding.X / sprite.Width * width, right = (sprite.Width - padding.Z) / sprite.Width * width;
        float bottom = padding.Y / sprite.Height * height, top = (sprite.Height - padding.W) / sprite.Height * height;
        for (var i = 0; i < corners.Length; i++)
            scratchPlaces[i] = new(left + (right - left) * corners[i].X, bottom + (top - bottom) * corners[i].Y);
        return scratchPlaces;
    }

    /// <summary>
    /// Shares its array between calls just as Place does. For a uv from 0.2 to 0.6 across, a corner
    /// at 0.25 gives 0.3.
    /// </summary>
    static ReadOnlySpan<Vector2> Uvs(ReadOnlySpan<Vector2> corners, Vector4 uv)
    {
        for (var i = 0; i < corners.Length; i++)
            scratchUvs[i] = new(uv.X + (uv.Z - uv.X) * corners[i].X, uv.Y + (uv.W - uv.Y) * corners[i].Y);
        return scratchUvs;
    }
}
