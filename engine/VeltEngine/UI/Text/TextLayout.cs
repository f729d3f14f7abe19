/*
 * Turns styled characters into placed glyphs and lines, and keeps the result until the next
 * `Arrange`. Glyphs and advances are found first, then lines are broken by width, then text that
 * does not fit is cut if the overflow setting asks for it, and last the lines are stacked to give
 * baselines and the total size. Cutting shortens the caller's own list, so that list and the
 * places stay in step by index. The buffers are reused, so the spans handed out are valid just
 * until the next run.
 */
using System.Runtime.InteropServices;

namespace VeltEngine.Sdft;

/// <summary>Breaks a text into lines and gives every character its place, one glyph each.</summary>
internal sealed class TextLayout
{
    /// <summary>Letter and line spacing are hundredths of the font size.</summary>
    public readonly record struct Settings(FontAsset Font, float Size, float Width, float Height, bool Wrapping, Overflow Overflow, float LetterSpacing, float LineSpacing);

    public struct Placed
    {
        public SdfGlyph Glyph;
        public float X, Advance;
        public int Line;
    }

    /// <summary>Characters from First up to End; the baseline is measured down from the text's top.</summary>
    public record struct Line(int First, int End, float Width, float Ascent, float Descent, float Baseline);

    const int Ellipsis = 0x2026;

    /// <summary>
    /// `glyphs`, `placed` and the text share one index: whatever adds or removes an entry must do
    /// so in all three.
    /// </summary>
    readonly List<(FontFile, int)> glyphs = [];
    readonly List<Placed> placed = [];
    readonly List<Line> lines = [];

    public ReadOnlySpan<Placed> Characters => CollectionsMarshal.AsSpan(placed);
    public ReadOnlySpan<Line> Lines => CollectionsMarshal.AsSpan(lines);
    public Vector2 Size { get; private set; }

    public void Arrange(List<StyledCharacter> text, in Settings settings)
    {
        FindGlyphs(text, settings);
        Break(text, settings);
        // `Cut` needs the lines of the first pass, and leaves them out of date when it drops
        // something, so the shortened text is broken again.
        if (settings.Overflow != Overflow.Overflow && Cut(text, settings))
            Break(text, settings with { Overflow = Overflow.Overflow });
        StackLines(settings);
    }

    void FindGlyphs(List<StyledCharacter> text, in Settings settings)
    {
        glyphs.Clear();
        foreach (var c in text)
            glyphs.Add(settings.Font.Find(c.Code is '\n' or '\t' ? ' ' : c.Code));
        // All glyphs are announced to the atlas together before the first one is fetched from it.
        SdfAtlas.Prepare(CollectionsMarshal.AsSpan(glyphs));
        placed.Clear();
        for (var i = 0; i < text.Count; i++)
        {
            var (file, index) = glyphs[i];
            var glyph = SdfAtlas.Get(file, index);
            var advance = text[i].Code switch { '\n' => 0, '\t' => glyph.Advance * 4, _ => glyph.Advance };
            // Glyph advances are per unit of size. With size 36 and letter spacing 10, each
            // character gets 3.6 more; a newline has no advance but that spacing, and a tab is
            // four spaces wide.
            placed.Add(new Placed { Glyph = glyph, Advance = advance * text[i].Size + settings.LetterSpacing / 100 * text[i].Size });
        }
    }

    void Break(List<StyledCharacter> text, in Settings settings)
    {
        lines.Clear();
        var (first, lastBreak, x) = (0, -1, 0f);
        for (var i = 0; i < text.Count; i++)
        {
            var code = text[i].Code;
            // A break stands before character `i`. Spaces are passed over, so they stay at the end
            // of the line they follow; two neighbours that both keep together are not parted.
            if (i > first && !LineBreaking.IsSpace(code) && !(text[i].KeepsTogether && text[i - 1].KeepsTogether) && LineBreaking.IsAllowed(text[i - 1].Code, code))
                lastBreak = i;
            // Spaces and newlines may hang over the edge without starting a line. `i > first`
            // leaves at least one character on each line, even when it is wider than the line.
            if (settings.Wrapping && x + placed[i].Advance > settings.Width && i > first && !LineBreaking.IsSpace(code) && code != '\n')
            {
                // A word longer than the line is broken where the line ends.
                var next = lastBreak > first ? lastBreak : i;
                EndLine(text, first, next, settings);
                (first, lastBreak, x) = (next, -1, 0);
                // The characters after the break were placed on the old line and must be placed
                // anew. With "aa bb", 10 per character, width 45 and a break allowed after the
                // space, the last b would end at 50: the line ends at 3, the first b moves to 0
                // and the last one goes to 10.
                for (var moved = next; moved < i; moved++)
                    Place(moved, ref x);
            }
            Place(i, ref x);
            if (code != '\n')
                continue;
            EndLine(text, first, i + 1, settings);
            (first, lastBreak, x) = (i + 1, -1, 0);
        }
        // Runs for an empty text and after a final newline too, so there is at least one line and
        // the caret has somewhere to stand.
        EndLine(text, first, text.Count, settings);
    }

    void Place(int i, ref float x)
    {
        // The span gives a reference into the list, so the struct is changed in place. The current
        // line is not in `lines` yet, which makes the count its index.
        ref var character = ref CollectionsMarshal.AsSpan(placed)[i];
        (character.X, character.Line) = (x, lines.Count);
        x += character.Advance;
    }

    /// <summary>Spaces at the end do not count, so that aligned text stands straight.</summary>
    void EndLine(List<StyledCharacter> text, int first, int end, in Settings settings)
    {
        var (width, ascent, descent) = (0f, 0f, 0f);
        for (var i = first; i < end; i++)
        {
            var (file, _) = glyphs[i];
            ascent = Math.Max(ascent, file.Ascent * text[i].Size);
            descent = Math.Max(descent, (file.Descent + file.Gap) * text[i].Size);
            if (!LineBreaking.IsSpace(text[i].Code) && text[i].Code != '\n')
                width = placed[i].X + placed[i].Advance;
        }
        // Just the last line can be empty, so the last character of the text is the newline before
        // it and gives the size.
        if (end == first)
            (ascent, descent) = EmptyLine(text, settings);
        lines.Add(new Line(first, end, width, ascent, descent, 0));
    }

    static (float, float) EmptyLine(List<StyledCharacter> text, in Settings settings)
    {
        if (settings.Font.SourceFont?.File is not { } file)
            return default;
        var size = text.Count == 0 ? settings.Size : text[^1].Size;
        return (file.Ascent * size, (file.Descent + file.Gap) * size);
    }

    void StackLines(in Settings settings)
    {
        var (y, width) = (0f, 0f);
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            // The extra room is a part of this line's own height: 50 with a height of 40 adds 20.
            // The first line gets none.
            if (i > 0)
                y += settings.LineSpacing / 100 * (line.Ascent + line.Descent);
            line.Baseline = y + line.Ascent;
            y = line.Baseline + line.Descent;
            width = Math.Max(width, line.Width);
            lines[i] = line;
        }
        Size = new Vector2(width, y);
    }

    /// <summary>Drops what does not fit; the end is marked by an ellipsis on demand. False when all fits.</summary>
    bool Cut(List<StyledCharacter> text, in Settings settings)
    {
        const float tolerance = 0.01f;
        var (height, keep) = (0f, text.Count);
        for (var i = 0; i < lines.Count; i++)
        {
            height += lines[i].Ascent + lines[i].Descent;
            // The first line stays even if it is too tall.
            if (i > 0 && height > settings.Height + tolerance)
            {
                keep = lines[i].First;
                break;
            }
            if (lines[i].Width <= settings.Width + tolerance)
                continue;
            // Keeps the characters that end within the width. Everything after them goes, later
            // lines included.
            for (keep = lines[i].First; keep < lines[i].End && placed[keep].X + placed[keep].Advance <= settings.Width; keep++) { }
            break;
        }
        if (keep == text.Count)
            return false;
        // With nothing kept there is no character to take the mark's style from, so no ellipsis is
        // added.
        if (settings.Overflow == Overflow.Truncate || keep == 0)
        {
            Drop(text, keep);
            return true;
        }
        var style = text[keep - 1];
        var (file, glyph) = settings.Font.Find(Ellipsis);
        var mark = new Placed { Glyph = SdfAtlas.Get(file, glyph) };
        mark.Advance = mark.Glyph.Advance * style.Size;
        var line = placed[keep - 1].Line;
        // Steps back until the mark fits and does not follow a space or newline, but stays on the
        // line and keeps one character. With width 100, characters of 12 and a mark of 10, eight
        // characters end at 96, so one more goes: 84 + 10 fits.
        while (keep > 1 && placed[keep - 1].Line == line && (placed[keep - 1].X + placed[keep - 1].Advance + mark.Advance > settings.Width || LineBreaking.IsSpace(text[keep - 1].Code) || text[keep - 1].Code == '\n'))
            keep--;
        Drop(text, keep);
        text.Add(style with { Code = Ellipsis });
        // The mark has no X or line yet; the second `Break` gives it both.
        placed.Add(mark);
        glyphs.Add((file, glyph));
        return true;
    }

    void Drop(List<StyledCharacter> text, int from)
    {
        text.RemoveRange(from, text.Count - from);
        placed.RemoveRange(from, placed.Count - from);
        glyphs.RemoveRange(from, glyphs.Count - from);
    }
}
