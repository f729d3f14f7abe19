/*
 * Draws glyphs on demand as distance fields and packs them into one shared texture, in rows of
 * like height. Get and Prepare pass what is missing to DrawAll, which draws in parallel and then
 * adds the results one by one through Reserve. The dictionaries, texture and row position are
 * static and have no lock, so only Draw may run on other threads. When the texture grows or is
 * cleared, coordinates handed out before are void and Changed is raised.
 */
using static StbTrueTypeSharp.StbTrueType;

namespace VeltEngine.Sdft;

/// <summary>
/// One texture with the glyphs of all fonts as distances to their outlines: 128 is the outline, and each texel away from it
/// changes the value by a fifth of that. So all texts share a draw and stay sharp at any size.
/// </summary>
internal static unsafe class SdfAtlas
{
    const int FirstSize = 1024, LargestSize = 4096, SampleSize = 36, Reach = 5, RowStep = 4;

    /// <summary>
    /// A drawn glyph on its way into the texture, top row first. Width 0 means that it has no
    /// shape.
    /// </summary>
    readonly record struct Drawn(FontFile Font, int Glyph, byte[] Texels, int Width, int Height, int Left, int Top);

    static readonly Dictionary<(FontFile, int), SdfGlyph> known = [];
    /// <summary>Rows by their height: where the next glyph goes.</summary>
    static readonly Dictionary<int, (int X, int Y)> rows = [];
    static Texture2D? texture;
    static int nextRow;

    /// <summary>Texture and coordinates are others now: texts make their meshes again.</summary>
    public static event Action? Changed;

    public static Texture2D Texture => texture ??= Start();

    /// <summary>A texel block that is inside everywhere, for lines.</summary>
    public static Vector2 Solid => new Vector2(2, 2) / Texture.Width;

    public static SdfGlyph Get(FontFile font, int glyph)
    {
        if (!known.TryGetValue((font, glyph), out var found))
        {
            Prepare([(font, glyph)]);
            // Add stores its entry after Reserve, so the glyph is here even if making room cleared
            // all the others.
            found = known[(font, glyph)];
        }
        return found;
    }

    /// <summary>Draws the missing ones side by side: one takes about a millisecond.</summary>
    public static void Prepare(ReadOnlySpan<(FontFile Font, int Glyph)> wanted)
    {
        List<(FontFile Font, int Glyph)>? missing = null;
        // The second test drops repeats within the request, which would otherwise take room twice.
        foreach (var glyph in wanted)
            if (!known.ContainsKey(glyph) && missing?.Contains(glyph) != true)
                (missing ??= []).Add(glyph);
        if (missing != null)
            DrawAll(missing);
    }

    static void DrawAll(List<(FontFile Font, int Glyph)> missing)
    {
        var drawn = new Drawn[missing.Count];
        if (missing.Count == 1)
            drawn[0] = Draw(missing[0].Font, missing[0].Glyph);
        else
            Parallel.For(0, missing.Count, i => drawn[i] = Draw(missing[i].Font, missing[i].Glyph));
        // One at a time, since Add changes the shared rows and texture. If room runs out midway
        // and all is cleared, earlier glyphs of this batch go too, and Get draws them again when
        // asked.
        foreach (var glyph in drawn)
            Add(glyph);
    }

    public static void Clear()
    {
        known.Clear();
        rows.Clear();
        nextRow = 0;
        if (texture != null)
        {
            texture.GetPixels<byte>().Clear();
            // The block for lines was wiped with the rest. This also sets nextRow behind it.
            AddSolid(texture);
        }
        Changed?.Invoke();
    }

    /// <summary>Doubles the texture. Glyphs keep their texels, which are now a smaller part of it.</summary>
    static void Grow()
    {
        var old = Texture;
        texture = Make(old.Width * 2);
        // Copied row by row because the row length changes: row 3 moves from texel 3072 to 6144
        // when 1024 becomes 2048. Places in texels stay the same, so rows can go on being filled.
        for (var y = 0; y < old.Height; y++)
            old.GetPixels<byte>().Slice(y * old.Width, old.Width).CopyTo(texture.GetPixels<byte>()[(y * texture.Width)..]);
        texture.Apply();
        VeltObject.DestroyImmediate(old);
        // A glyph at texel 512 was at 0.5 of 1024 and is now at 0.25 of 2048. Only values of
        // present keys are replaced, which current .NET allows during the loop.
        foreach (var (key, glyph) in known)
            known[key] = glyph with { UvMin = glyph.UvMin * 0.5f, UvMax = glyph.UvMax * 0.5f };
        Changed?.Invoke();
    }

    static Texture2D Start()
    {
        var made = Make(FirstSize);
        AddSolid(made);
        return made;
    }

    static Texture2D Make(int size) => new(size, size, GraphicsFormat.R8_UNorm) { Name = "text atlas", Wrap = TextureWrap.Clamp };

    static void AddSolid(Texture2D target)
    {
        for (var y = 0; y < 4; y++)
            target.GetPixels<byte>().Slice(y * target.Width, 4).Fill(255);
        target.Upload(new RectInt(0, 0, 4, 4));
        // Four rows for the block and one empty row, so that filtering doesn't mix it with glyphs.
        nextRow = 5;
    }

    static Drawn Draw(FontFile font, int glyph)
    {
        int w, h, left, top;
        var scale = font.UnitScale * SampleSize;
        // Values fall by 128 / 5 = 25.6 for each texel outwards and reach 0 at the padding's edge,
        // 5 texels out.
        var texels = stbtt_GetGlyphSDF(font.Info, scale, glyph, Reach, 128, 128f / Reach, &w, &h, &left, &top);
        if (texels == null)
            return new Drawn(font, glyph, [], 0, 0, 0, 0);
        // Copied so that the native buffer can be freed at once and the texels can wait for Add.
        var copy = new ReadOnlySpan<byte>(texels, w * h).ToArray();
        stbtt_FreeSDF(texels, null);
        return new Drawn(font, glyph, copy, w, h, left, top);
    }

    static void Add(in Drawn glyph)
    {
        var advance = glyph.Font.AdvanceOf(glyph.Glyph);
        // Glyphs without a shape, such as a space, are stored for their advance and take no room.
        if (glyph.Width == 0)
        {
            known[(glyph.Font, glyph.Glyph)] = new SdfGlyph(advance, default, default, default, default);
            return;
        }
        // Must come before Texture is read, as making room may replace the texture.
        var (x, y) = Reserve(glyph.Width, glyph.Height);
        var target = Texture;
        var pixels = target.GetPixels<byte>();
        // The bitmap starts with its top row and the texture with its bottom row, so rows are
        // turned over.
        for (var row = 0; row < glyph.Height; row++)
            glyph.Texels.AsSpan((glyph.Height - 1 - row) * glyph.Width, glyph.Width).CopyTo(pixels[((y + row) * target.Width + x)..]);
        target.Upload(new RectInt(x, y, glyph.Width, glyph.Height));

        const float toFont = 1f / SampleSize;
        var toUv = 1f / target.Width;
        // Top counts downwards from the baseline. With Top -30 and Height 40 the lower edge is (30
        // - 40) / 36, about -0.28 of the font size.
        var min = new Vector2(glyph.Left, -glyph.Top - glyph.Height) * toFont;
        known[(glyph.Font, glyph.Glyph)] = new SdfGlyph(advance, min, min + new Vector2(glyph.Width, glyph.Height) * toFont,
            new Vector2(x, y) * toUv, new Vector2(x + glyph.Width, y + glyph.Height) * toUv);
    }

    static (int X, int Y) Reserve(int w, int h)
    {
        var size = Texture.Width;
        // Rounds up to a step of 4 with at least one row to spare: 31 gives 32, and 32 gives 36.
        var height = (h + RowStep) / RowStep * RowStep;
        if (!rows.TryGetValue(height, out var place) || place.X + w > size)
        {
            if (nextRow + height > size)
            {
                if (size < LargestSize)
                    Grow();
                else
                    Clear();
                // Starts over, because growing widens the present rows and clearing removes them.
                return Reserve(w, h);
            }
            place = (0, nextRow);
            nextRow += height;
        }
        // The extra texel keeps neighbours in a row apart.
        rows[height] = (place.X + w + 1, place.Y);
        return place;
    }
}
