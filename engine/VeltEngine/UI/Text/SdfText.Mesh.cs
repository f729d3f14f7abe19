/*
 * Turns the text into quads and records in TextInfo where each character stands. OnPopulateMesh
 * reads the markup, arranges it, adds a quad for each visible character, keeps their colours and
 * adds underlines and strokes last. FindLink and UpdateVertexColors work from that record, so they
 * see the text as it was last laid out. The static markup and layout hold this text's results only
 * until another text uses them.
 */
using VeltEngine.UI;

namespace VeltEngine.Sdft;

public partial class SdfText
{
    /// <summary>
    /// Sideways shift for each unit of height: a corner 30 above the baseline moves 6 right, one 10
    /// below it moves 2 left.
    /// </summary>
    const float Slant = 0.2f;

    /// <summary>What was laid out last, one entry for each shown character and an empty one at the end.</summary>
    public TextInfo TextInfo { get; } = new() { Meshes = new MeshInfo[1] };

    /// <summary>Lays the text out now, for code that asks for places in the same frame.</summary>
    public void ForceMeshUpdate()
    {
        SetVerticesDirty();
        Rebuild(CanvasStage.PreRender);
    }

    /// <summary>Shows the colours that were written into <see cref="TextInfo"/>; they last until the next layout.</summary>
    public void UpdateVertexColors()
    {
        var vertices = Renderer.Mesh.Vertices;
        var colors = TextInfo.Meshes[0].Colors;
        // VertexCount covers the glyph quads only, so lines behind them keep their colours. The
        // smaller bound holds if the mesh has fewer vertices than were recorded.
        for (var i = 0; i < Math.Min(vertices.Length, TextInfo.Meshes[0].VertexCount); i++)
            vertices[i].Color = colors[i];
        CanvasTree.Touch(Transform);
    }

    protected override void OnPopulateMesh(UIMesh m)
    {
        if (Font is not { } font)
            return;
        var size = ShownSize;
        markup.Read(Shown, size, style_, richText_ && !isPlain, !isPlain);
        var area = RectTransform.Rect;
        // The rectangle starts at its bottom, so W is the lower margin and Y the upper one. A
        // height of 100 with Y 10 and W 20 leaves 70, starting 20 up.
        area = new Rect(area.X + margin_.X, area.Y + margin_.W, area.Width - margin_.X - margin_.Z, area.Height - margin_.Y - margin_.W);
        layout.Arrange(markup.Characters, new TextLayout.Settings(font, size, area.Width, area.Height, wrapping_, overflow_, characterSpacing_, lineSpacing_));

        var info = TextInfo;
        // Counted after Arrange, which may shorten the list.
        var count = markup.Characters.Count;
        // One more for the end entry. The array isn't shortened for a shorter text, so readers
        // must go by CharacterCount.
        if (info.Characters.Length < count + 1)
            info.Characters = new CharacterInfo[Math.Max(count + 1, info.Characters.Length * 2)];
        (info.CharacterCount, info.LineCount) = (count, layout.Lines.Length);
        info.LinkCount = markup.Links.Count;
        info.Links = info.LinkCount == 0 ? [] : [.. markup.Links];

        // Height 100 with text 40 high leaves 60. Centred, the text starts 30 below the upper
        // edge.
        var top = area.Y + area.Height - Down(area.Height - layout.Size.Y);
        for (var i = 0; i < count; i++)
        {
            ref readonly var character = ref layout.Characters[i];
            ref readonly var line = ref layout.Lines[character.Line];
            // Each line is aligned by its own spare width, while all lines share one top.
            var at = new Vector2(area.X + Along(area.Width - line.Width) + character.X, top - line.Baseline);
            // Characters beyond the limit still get their places, so showing more of them later
            // doesn't move the text.
            info.Characters[i] = AddCharacter(m, markup.Characters[i], character, at, i < maxVisibleCharacters, font.BoldStrength, line);
        }
        info.Characters[count] = EndOf(area, top, m.Count);
        // Must run before AddLines, so that the recorded count ends with the glyphs.
        KeepColors(m);
        AddLines(m);
    }

    /// <summary>An empty entry behind the last character, or at the start of the line that a break at the end began.</summary>
    CharacterInfo EndOf(Rect area, float top, int vertex)
    {
        // Needs at least one line, even for an empty text.
        var (number, line) = (layout.Lines.Length - 1, layout.Lines[^1]);
        // After "a" the end is that letter's right edge. After a closing line break the last line
        // is empty, and the end is where alignment would start it.
        var x = line.End > line.First ? TextInfo.Characters[line.End - 1].BottomRight.X : area.X + Along(area.Width);
        var (foot, head) = (new Vector3(x, top - line.Baseline - line.Descent), new Vector3(x, top - line.Baseline + line.Ascent));
        return new CharacterInfo { Line = number, VertexIndex = vertex, BottomLeft = foot, TopLeft = head, TopRight = head, BottomRight = foot };
    }

    /// <summary>
    /// Boxes take their height from the line and their width from the advance, not from the glyph's
    /// shape, so spaces have boxes too. A character that isn't visible gets the index of the next
    /// quad, so check IsVisible before using VertexIndex.
    /// </summary>
    CharacterInfo AddCharacter(UIMesh m, in StyledCharacter c, in TextLayout.Placed placed, Vector2 at, bool shows, float boldStrength, in TextLayout.Line line)
    {
        var glyph = placed.Glyph;
        var info = new CharacterInfo
        {
            IsVisible = shows && glyph.HasShape && c.Code is not ('\n' or '\t'), VertexIndex = m.Count, Line = placed.Line, Place = c.Place,
            BottomLeft = new Vector3(at.X, at.Y - line.Descent), TopLeft = new Vector3(at.X, at.Y + line.Ascent),
            TopRight = new Vector3(at.X + placed.Advance, at.Y + line.Ascent), BottomRight = new Vector3(at.X + placed.Advance, at.Y - line.Descent),
        };
        if (!info.IsVisible)
            return info;
        var (min, max) = (glyph.Min * c.Size, glyph.Max * c.Size);
        var (low, high) = (c.Style & FontStyle.Italic) != 0 ? (min.Y * Slant, max.Y * Slant) : default;
        var bold = (c.Style & FontStyle.Bold) != 0 ? boldStrength : 0;
        // A tag replaces the colour but not the text's own opacity: alpha 128 in a text at 0.5
        // gives 64.
        var own = c.Color is { } tagged ? new Color32(tagged.R, tagged.G, tagged.B, (byte)(c.Alpha * color.A)) : (Color32)(color with { A = color.A * c.Alpha / 255 });
        // Corners go from bottom left over top left and top right to bottom right; Vertex puts the
        // bold strength into Uv0 beside the coordinates.
        m.AddQuad(
            Vertex(at.X + min.X + low, at.Y + min.Y, glyph.UvMin.X, glyph.UvMin.Y, Tint(own, gradient?.BottomLeft)),
            Vertex(at.X + min.X + high, at.Y + max.Y, glyph.UvMin.X, glyph.UvMax.Y, Tint(own, gradient?.TopLeft)),
            Vertex(at.X + max.X + high, at.Y + max.Y, glyph.UvMax.X, glyph.UvMax.Y, Tint(own, gradient?.TopRight)),
            Vertex(at.X + max.X + low, at.Y + min.Y, glyph.UvMax.X, glyph.UvMin.Y, Tint(own, gradient?.BottomRight)));
        return info;

        UIVertex Vertex(float x, float y, float u, float v, Color32 color) => new()
        {
            Position = new Vector3(x, y), Normal = Vector3.Back, Tangent = new Vector4(1, 0, 0, -1), Color = color, Uv0 = new Vector4(u, v, bold),
        };
    }

    /// <summary>Underlines and strokes run from the first to the last character of a row in one style.</summary>
    void AddLines(UIMesh m)
    {
        foreach (var (style, height) in (ReadOnlySpan<(FontStyle, float)>)[(FontStyle.Underline, -0.12f), (FontStyle.Strikethrough, 0.28f)])
            for (var i = 0; i < markup.Characters.Count; i++)
            {
                var c = markup.Characters[i];
                if ((c.Style & style) == 0 || c.Code == '\n')
                    continue;
                var end = i;
                // A run ends where the style, colour or line changes, or at a line break.
                while (end + 1 < markup.Characters.Count && markup.Characters[end + 1] is var next && (next.Style & style) != 0 && next.Code != '\n'
                    && next.Color == c.Color && TextInfo.Characters[end + 1].Line == TextInfo.Characters[i].Line)
                    end++;
                ref var from = ref TextInfo.Characters[i];
                // The box's foot lies one descent below the baseline, so adding that back gives
                // the baseline. At size 50 an underline is 6 below it.
                var baseline = from.BottomLeft.Y + layout.Lines[from.Line].Descent + height * c.Size;
                var thickness = Math.Max(c.Size * 0.06f, 1);
                m.AddRectangle(new Vector2(from.BottomLeft.X, baseline - thickness / 2), new Vector2(TextInfo.Characters[end].BottomRight.X, baseline + thickness / 2),
                    SdfAtlas.Solid, SdfAtlas.Solid, c.Color ?? color);
                // Goes on behind the run; otherwise each of its characters would start another
                // line over the same stretch.
                i = end;
            }
    }

    void KeepColors(UIMesh m)
    {
        ref var mesh = ref TextInfo.Meshes[0];
        mesh.VertexCount = m.Count;
        // Reused while long enough, so only the first VertexCount entries belong to the present
        // text.
        if (mesh.Colors == null || mesh.Colors.Length < m.Count)
            mesh.Colors = new Color32[m.Count];
        for (var i = 0; i < m.Count; i++)
            mesh.Colors[i] = m.Vertices[i].Color;
    }

    static Color32 Tint(Color32 c, Color? by) => by is { } tint ? (Color)c * tint : c;

    /// <summary>
    /// Room is negative for a line wider than the area: at -20, centred text sticks out by 10 on
    /// both sides.
    /// </summary>
    float Along(float room) => alignment_ switch
    {
        TextAlignment.Top or TextAlignment.Center or TextAlignment.Bottom => room / 2,
        TextAlignment.TopRight or TextAlignment.Right or TextAlignment.BottomRight => room,
        _ => 0,
    };

    /// <summary>
    /// Counted from the top, so text at the top needs no shift.
    /// </summary>
    float Down(float room) => alignment_ switch
    {
        TextAlignment.Left or TextAlignment.Center or TextAlignment.Right => room / 2,
        TextAlignment.BottomLeft or TextAlignment.Bottom or TextAlignment.BottomRight => room,
        _ => 0,
    };

    /// <summary>The link under a screen point, -1 for none.</summary>
    public int FindLink(Vector3 screen, Camera? cam)
    {
        if (!RectUtility.ScreenToLocal(RectTransform, screen, cam, out var local))
            return -1;
        // Tests the boxes of single characters, so a link broken over two lines is hit on both but
        // not in the empty space beside them. FirstCharacter counts shown characters, not places
        // in the string.
        for (var link = 0; link < TextInfo.LinkCount; link++)
            for (var i = 0; i < TextInfo.Links[link].Length; i++)
            {
                ref readonly var c = ref TextInfo.Characters[TextInfo.Links[link].FirstCharacter + i];
                if (local.X >= c.BottomLeft.X && local.X <= c.BottomRight.X && local.Y >= c.BottomLeft.Y && local.Y <= c.TopLeft.Y)
                    return link;
            }
        return -1;
    }
}
