using System.Runtime.InteropServices;
using VeltEngine;

namespace Orvex.Hud;

/// <summary>One quad as the graphics device reads it. y points up, and corners whose names end in u have the smaller one.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct HudInfo
{
    /// <summary>Texture coordinates of glyphs lie between 1 and 2, which tells them from sprites.</summary>
    const float GlyphShift = 1;

    public Vector2 VecRu, VecRd, VecLd, VecLu;
    public Vector2 UvRu, UvRd, UvLd, UvLu;
    public Color32 ClrRu, ClrRd, ClrLd, ClrLu;

    /// <summary>Moves all corners.</summary>
    public Vector2 Offset;
    public float HDRExposure;

    /// <summary>The atlas in the lowest bit, whether the size is the same for all players in the next, and the element's place above.</summary>
    public uint Source;

    /// <param name="size">0 or less means 1</param>
    public void InitChar(in GlyphInfo glyph, float size, out int width, out int height)
    {
        size = size > 0 ? size : 1;
        (width, height) = ((int)(size * glyph.Advance), (int)(size * (glyph.MaxY - glyph.MinY)));
        float left = size * glyph.MinX, right = size * glyph.MaxX, bottom = size * glyph.MinY, top = size * glyph.MaxY;
        (VecRu, VecRd, VecLd, VecLu) = (new(right, bottom), new(right, top), new(left, top), new(left, bottom));
        RebuildCharUv(glyph);
    }

    public void RebuildCharUv(in GlyphInfo glyph)
    {
        var shift = new Vector2(GlyphShift, GlyphShift);
        (UvRu, UvRd, UvLd, UvLu) = (glyph.UvBottomRight + shift, glyph.UvTopRight + shift, glyph.UvTopLeft + shift, glyph.UvBottomLeft + shift);
    }

    /// <summary>A part of a sprite, in white.</summary>
    /// <param name="uv">left, bottom, right, top</param>
    public void Fill(float left, float bottom, float right, float top, Vector4 uv)
    {
        (VecRu, VecRd, VecLd, VecLu) = (new(right, bottom), new(right, top), new(left, top), new(left, bottom));
        (UvRu, UvRd, UvLd, UvLu) = (new(uv.Z, uv.Y), new(uv.Z, uv.W), new(uv.X, uv.W), new(uv.X, uv.Y));
        SetColor(new(255, 255, 255, 255));
    }

    /// <summary>Four corners of any shape, in white.</summary>
    public void Fill(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vector2> uvs)
    {
        (VecRu, VecRd, VecLd, VecLu) = (corners[0], corners[1], corners[2], corners[3]);
        (UvRu, UvRd, UvLd, UvLu) = (uvs[0], uvs[1], uvs[2], uvs[3]);
        SetColor(new(255, 255, 255, 255));
    }

    public void SetColor(Color32 color) => ClrRu = ClrRd = ClrLd = ClrLu = color;

    public void SetColorAlpha(float alpha) => ClrRu.A = ClrRd.A = ClrLd.A = ClrLu.A = (byte)(Mathf.Clamp01(alpha) * 255 + 0.5f);
}
