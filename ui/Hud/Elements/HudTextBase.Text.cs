using VeltEngine;

namespace Orvex.Hud;

// Lines of text.
partial class HudTextBase
{
    /// <summary>Shadows come first, so that none lies over the letter before.</summary>
    /// <param name="scale">of the font's own letters</param>
    /// <returns>width and height</returns>
    protected (float Width, float Height) PushLine(ReadOnlySpan<char> text, HudTextAttr look, float scale, float x, float y)
    {
        if (HudMgr.Instance.HudFont is not { } font)
            return default;
        // Letters stand on y, and some hang below their line.
        y += (font.LineHeight - font.Ascent) * scale;
        Color32 shadow = look.ClrShadow, leftUp = look.ClrLeftUp, leftDown = look.ClrLeftDown, rightUp = look.ClrRightUp, rightDown = look.ClrRightDown;
        if (look.Style == HudTextAttr.EEffect.EShadow)
            Each(text, (x, y), true);
        return (Each(text, (x, y), false), font.LineHeight * scale);

        float Each(ReadOnlySpan<char> text, (float X, float Y) from, bool isShadow)
        {
            var pen = from.X;
            foreach (var letter in text)
            {
                if (letter == '\n' || !HudGlyphs.Get(font, letter, out var glyph))
                    continue;
                if (glyph.GlyphWidth > 0 && isShadow)
                    PushShadow(glyph, letter, scale, pen, from.Y, shadow, look.ShadowX, look.ShadowY);
                else if (glyph.GlyphWidth > 0)
                    PushChar(glyph, letter, scale, pen, from.Y, leftUp, leftDown, rightUp, rightDown);
                pen += glyph.Advance * scale + look.CharGap;
            }
            return MathF.Max(pen - from.X - look.CharGap, 0);
        }
    }
}
