using static StbTrueTypeSharp.StbTrueType;

namespace VeltEngine;

/// <summary>A font file, and glyphs drawn from it into a texture of its own, in whole pixels.</summary>
public sealed unsafe class Font : VeltObject
{
    /// <summary>The gap keeps letters apart in the smaller copies of the texture.</summary>
    const int FirstSize = 1024, LargestSize = 4096, Gap = 4;

    readonly Dictionary<(char, int, FontStyle), GlyphInfo> glyphs = [];
    Texture2D? texture;
    Material? material;
    int x, y, rowHeight;
    bool isRenewed;

    internal Font(string name, byte[] file)
    {
        Name = name;
        File = new FontFile(name, file);
    }

    /// <summary>A font's texture was made anew: all earlier coordinates are void.</summary>
    public static event Action<Font>? TextureRebuilt;

    internal FontFile File { get; }

    public int FontSize => 40;
    public int LineHeight => (int)MathF.Ceiling((File.Ascent + File.Descent + File.Gap) * FontSize);
    public int Ascent => (int)MathF.Round(File.Ascent * FontSize);

    public Material Material
    {
        get
        {
            if (material is null)
            {
                material = new Material(Shader.Find("Velt/UI")!) { Name = Name };
                texture ??= MakeTexture(FirstSize);
                material.SetTexture("_MainTex", texture);
            }
            return material;
        }
    }

    /// <summary>Makes sure that <see cref="GetCharacter"/> finds these. Size 0 is <see cref="FontSize"/>.</summary>
    public void RequestCharacters(string s, int size = 0, FontStyle style = 0) => Request(s, size, style);

    public void RequestCharacter(char c, int size = 0, FontStyle style = 0) => Request(new ReadOnlySpan<char>(in c), size, style);

    void Request(ReadOnlySpan<char> s, int size, FontStyle style)
    {
        size = size == 0 ? FontSize : size;
        bool changed = false, renewed = false;
        var largest = 0;
        for (var i = 0; i < s.Length; i++)
        {
            if (glyphs.ContainsKey((s[i], size, style)))
                continue;
            changed |= Add(s[i], size, style);
            if (!isRenewed)
                continue;
            // The new texture lacks what this text has asked for already. One that can't grow any more may be too small for it.
            (isRenewed, renewed) = (false, true);
            if (texture!.Width < LargestSize || largest++ == 0)
                i = -1;
        }
        if (changed)
            texture!.Apply();
        if (renewed)
            TextureRebuilt?.Invoke(this);
    }

    public bool GetCharacter(char c, out GlyphInfo g, int size = 0, FontStyle style = 0) => glyphs.TryGetValue((c, size == 0 ? FontSize : size, style), out g);

    internal override void Release()
    {
        File.Dispose();
        if (texture is not null)
            Destroy(texture);
    }

    bool Add(char c, int size, FontStyle style)
    {
        var glyph = File.GlyphOf(c);
        var scale = File.UnitScale * size;
        int w, h, left, top;
        var bitmap = stbtt_GetGlyphBitmap(File.Info, scale, scale, glyph, &w, &h, &left, &top);
        var info = new GlyphInfo
        {
            Advance = (int)MathF.Round(File.AdvanceOf(glyph) * size), GlyphWidth = w, GlyphHeight = h,
            MinX = left, MaxX = left + w, MinY = -top - h, MaxY = -top,
        };
        if (bitmap == null)
        {
            glyphs[(c, size, style)] = info;
            return false;
        }
        try
        {
            if (!Reserve(w, h))
            {
                EngineConsole.LogWarning($"{Name}: no room for the character '{c}' at size {size}.");
                return false;
            }
            var pixels = texture!.GetPixels<byte>();
            for (var row = 0; row < h; row++)
                new ReadOnlySpan<byte>(bitmap + (h - 1 - row) * w, w).CopyTo(pixels[((y + row) * texture.Width + x)..]);
            float size1 = texture.Width, left1 = x / size1, bottom = y / size1, right = (x + w) / size1, top1 = (y + h) / size1;
            (info.UvBottomLeft, info.UvBottomRight) = (new Vector2(left1, bottom), new Vector2(right, bottom));
            (info.UvTopRight, info.UvTopLeft) = (new Vector2(right, top1), new Vector2(left1, top1));
            glyphs[(c, size, style)] = info;
            x += w + Gap;
            rowHeight = Math.Max(rowHeight, h + Gap);
            return true;
        }
        finally
        {
            stbtt_FreeBitmap(bitmap, null);
        }
    }

    /// <summary>Finds room in the present row or the next. A full texture starts anew at twice the size, with only what is asked for from then on.</summary>
    bool Reserve(int w, int h)
    {
        texture ??= MakeTexture(FirstSize);
        if (x + w > texture.Width)
            (x, y, rowHeight) = (0, y + rowHeight, 0);
        if (y + h <= texture.Height)
            return w <= texture.Width;
        var old = texture;
        texture = MakeTexture(Math.Min(old.Width * 2, LargestSize));
        Destroy(old);
        glyphs.Clear();
        (x, y, rowHeight) = (0, 0, 0);
        material?.SetTexture("_MainTex", texture);
        isRenewed = true;
        return Reserve(w, h);
    }

    Texture2D MakeTexture(int size) => new(size, size, TextureFormat.Alpha8, mips: true, linear: true) { Name = Name, Wrap = TextureWrap.Clamp, Filter = FilterMode.Trilinear };
}
