namespace VeltEngine.Sdft;

/// <summary>A glyph in the atlas: where its quad stands about the pen, in parts of the font size, and its texture coordinates.</summary>
internal readonly record struct SdfGlyph(float Advance, Vector2 Min, Vector2 Max, Vector2 UvMin, Vector2 UvMax)
{
    public bool HasShape => Max.X > Min.X;
}
