/*
 * Carries a glyph's pixel metrics and texture coordinates out of Font.
 */
namespace VeltEngine;

public struct GlyphInfo { public int Advance, GlyphWidth, GlyphHeight, MinX, MaxX, MinY, MaxY; public Vector2 UvBottomLeft, UvBottomRight, UvTopRight, UvTopLeft; }
