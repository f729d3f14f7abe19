/*
 * Puts filled rectangles and text into the one mesh that all windows share while a Paint event
 * runs. Places come in the open area's pixels, are moved by Top.Origin, cut at Top.Clip and turned
 * by ToMesh into the canvas's coordinates. Write sends each letter through GlyphOf, which caches
 * atlas entries, and on to Add, which cuts it. Reserve and FillReserved work as a pair around a
 * box, since its background must come first in the mesh but its size is known last.
 */
using System.Text;
using VeltEngine.Sdft;

namespace VeltEngine.UI.Immediate;

public sealed partial class Gui
{
    readonly Dictionary<int, SdfGlyph> glyphs = [];
    /// <summary>
    /// BeginPainting replaces this with the mesh to be filled, so vertex numbers from Reserve hold
    /// only within one painting.
    /// </summary>
    UIMesh mesh = new();
    Texture? atlas;
    FontAsset? cachedFont;

    internal FontAsset Font => Skin.Font ?? FontAsset.Common ?? throw new InvalidOperationException("There is no font for windows.");

    public float LineHeight(float fontSize) => MathF.Ceiling(fontSize * 1.25f);

    /// <summary>Of the widest line.</summary>
    public Vector2 Measure(ReadOnlySpan<char> text, float fontSize)
    {
        // Empty text still measures one line. At size 20 a line is 25 pixels high, so "a\nb" is 50
        // high.
        var (width, widest, lines) = (0f, 0f, 1);
        foreach (var rune in text.EnumerateRunes())
            if (rune.Value == '\n')
                (width, lines) = (0, lines + 1);
            else
                widest = Math.Max(widest, width += GlyphOf(rune).Advance * fontSize);
        return new Vector2(MathF.Ceiling(widest), lines * LineHeight(fontSize));
    }

    public void Fill(Rect place, Color color)
    {
        if (!IsPainting || color.A <= 0)
            return;
        var shown = Intersect(OnScreen(place), Top.Clip);
        if (shown is { Width: > 0, Height: > 0 })
            mesh.AddRectangle(ToMesh(shown.X, shown.Y + shown.Height), ToMesh(shown.X + shown.Width, shown.Y), SdfAtlas.Solid, SdfAtlas.Solid, color);
    }

    /// <summary>Text in a rectangle, by the style's alignment. What stands out of the rectangle shows too.</summary>
    public void Write(Rect place, ReadOnlySpan<char> text, GuiStyle style)
    {
        if (!IsPainting || text.IsEmpty || !OnScreen(place).Overlaps(Top.Clip))
            return;
        var (size, line) = (style.FontSize, LineHeight(style.FontSize));
        // Alignments count in rows of three: value 4 gives 0.5 across and 0.5 down, the middle
        // both ways. Text of several lines moves as one block, and its lines share a left edge.
        var (across, down) = ((int)style.Alignment % 3 * 0.5f, (int)style.Alignment / 3 * 0.5f);
        var extent = across > 0 || down > 0 ? Measure(text, size) : default;
        var room = new Vector2(place.Width - 2 * style.Padding, place.Height);
        var start = new Vector2(place.X + style.Padding + (room.X - extent.X) * across, place.Y + (room.Y - extent.Y) * down) + Top.Origin;
        // The pen runs along the baseline, 0.78 of a line below the top: 19.5 pixels at size 20.
        var pen = new Vector2(start.X, start.Y + line * 0.78f);
        foreach (var rune in text.EnumerateRunes())
        {
            if (rune.Value == '\n')
            {
                pen = new Vector2(start.X, pen.Y + line);
                continue;
            }
            var glyph = GlyphOf(rune);
            if (glyph.HasShape)
                Add(glyph, pen, size, style.TextColor);
            pen.X += glyph.Advance * size;
        }
    }

    /// <summary>Letters are cut at the area's edges, texture and all.</summary>
    void Add(in SdfGlyph glyph, Vector2 pen, float size, Color color)
    {
        var (min, max) = (new Vector2(pen.X + glyph.Min.X * size, pen.Y - glyph.Max.Y * size), new Vector2(pen.X + glyph.Max.X * size, pen.Y - glyph.Min.Y * size));
        var (low, high) = (Most(min, Top.Clip.Min), Least(max, Top.Clip.Max));
        // Also keeps a glyph without width or height from the divisions below.
        if (low.X >= high.X || low.Y >= high.Y)
            return;
        // Texture distance per pixel, so that a cut letter isn't squeezed. If 10 pixels span 0.2
        // to 0.3 and 4 are cut at the left, the left edge becomes 0.24. UvMin belongs to the
        // bottom of the letter, hence max.Y with UvMin.Y.
        var scale = new Vector2((glyph.UvMax.X - glyph.UvMin.X) / (max.X - min.X), (glyph.UvMax.Y - glyph.UvMin.Y) / (max.Y - min.Y));
        mesh.AddRectangle(ToMesh(low.X, high.Y), ToMesh(high.X, low.Y),
            new Vector2(glyph.UvMin.X + (low.X - min.X) * scale.X, glyph.UvMin.Y + (max.Y - high.Y) * scale.Y),
            new Vector2(glyph.UvMax.X - (max.X - high.X) * scale.X, glyph.UvMax.Y - (low.Y - min.Y) * scale.Y), color);
    }

    SdfGlyph GlyphOf(Rune rune)
    {
        // Entries hold for one atlas texture and one font; a change of either empties the cache.
        if (!ReferenceEquals(atlas, SdfAtlas.Texture) || !ReferenceEquals(cachedFont, Font))
        {
            glyphs.Clear();
            (atlas, cachedFont) = (SdfAtlas.Texture, Font);
        }
        if (!glyphs.TryGetValue(rune.Value, out var glyph))
        {
            var (file, number) = Font.Find(rune.Value);
            glyphs[rune.Value] = glyph = SdfAtlas.Get(file, number);
        }
        return glyph;
    }

    /// <summary>Canvases count upwards from their middle.</summary>
    static Vector2 ToMesh(float x, float y) => new(x - Screen.Width * 0.5f, Screen.Height * 0.5f - y);

    void Paint(Rect place, GuiStyle? style, bool isHovered)
    {
        if (style != null)
            Fill(place, isHovered && style.Hovered.A > 0 ? style.Hovered : style.Background);
    }

    /// <summary>A background of no size yet, below all that follows.</summary>
    int Reserve(GuiStyle? style)
    {
        if (!IsPainting || style is not { Background.A: > 0 })
            return -1;
        mesh.AddRectangle(default, default, SdfAtlas.Solid, SdfAtlas.Solid, style.Background);
        // The first of the rectangle's four vertices; -1 above tells Close that there is nothing
        // to fill.
        return mesh.Count - 4;
    }

    void FillReserved(int first, Rect place)
    {
        // Close has already removed the box, so this origin and clip are those of the group around
        // it.
        var shown = Intersect(OnScreen(place), Top.Clip);
        var (min, max) = (ToMesh(shown.X, shown.Y + shown.Height), ToMesh(shown.X + shown.Width, shown.Y));
        // The order is that of the rectangle's corners: bottom left, top left, top right, bottom
        // right.
        var corners = mesh.Vertices.Slice(first, 4);
        (corners[0].Position, corners[1].Position) = (new Vector3(min.X, min.Y), new Vector3(min.X, max.Y));
        (corners[2].Position, corners[3].Position) = (new Vector3(max.X, max.Y), new Vector3(max.X, min.Y));
    }
}
