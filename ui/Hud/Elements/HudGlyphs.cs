using VeltEngine;

namespace Orvex.Hud;

/// <summary>All letters come from one size, so that one picture serves every text.</summary>
static class HudGlyphs
{
    public const int Size = 40;

    /// <summary>What a text style of size 1 makes of them.</summary>
    public const float UsualScale = 1 / 1.8f;

    /// <summary>False for what the font doesn't draw.</summary>
    public static bool Get(Font font, char letter, out GlyphInfo glyph)
    {
        if (font.GetCharacter(letter, out glyph, Size))
            return true;
        font.RequestCharacter(letter, Size);
        return font.GetCharacter(letter, out glyph, Size);
    }
}
