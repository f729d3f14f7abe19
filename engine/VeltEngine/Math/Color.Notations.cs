/*
 * Converts colours to and from hue, saturation and value, and reads them from HTML text. Every
 * text form is first brought to one number with a byte each for red, green, blue and alpha, red
 * highest, which FromBytes then splits.
 */
using System.Globalization;

namespace VeltEngine;

public partial struct Color
{
    /// <summary>
    /// Red, green and blue only; TryParseHtml appends full alpha. Case doesn't matter.
    /// </summary>
    static readonly Dictionary<string, uint> Named = new(StringComparer.OrdinalIgnoreCase)
    {
        ["aqua"] = 0x00ffff, ["black"] = 0x000000, ["blue"] = 0x0000ff, ["brown"] = 0xa52a2a, ["cyan"] = 0x00ffff, ["darkblue"] = 0x0000a0,
        ["fuchsia"] = 0xff00ff, ["green"] = 0x008000, ["grey"] = 0x808080, ["lightblue"] = 0xadd8e6, ["lime"] = 0x00ff00, ["magenta"] = 0xff00ff,
        ["maroon"] = 0x800000, ["navy"] = 0x000080, ["olive"] = 0x808000, ["orange"] = 0xffa500, ["purple"] = 0x800080, ["red"] = 0xff0000,
        ["silver"] = 0xc0c0c0, ["teal"] = 0x008080, ["white"] = 0xffffff, ["yellow"] = 0xffff00,
    };

    /// <summary>Hue, saturation and value, each from 0 to 1.</summary>
    public static Color FromHsv(float h, float s, float v)
    {
        // The offsets shift one curve round the hue circle for red, green and blue. At hue 0, k is
        // 5, 3 and 1, the clamped factor 0, 1 and 1, so red stays at v and the others drop to v -
        // v * s.
        return new(Channel(5), Channel(3), Channel(1));

        float Channel(int n)
        {
            var k = Mathf.Repeat(n + h * 6, 6);
            return v - v * s * Math.Clamp(MathF.Min(k, 4 - k), 0, 1);
        }
    }

    public readonly void ToHsv(out float h, out float s, out float v)
    {
        v = MathF.Max(R, MathF.Max(G, B));
        var range = v - MathF.Min(R, MathF.Min(G, B));
        s = v > 0 ? range / v : 0;
        // Grey has no hue and gives 0, which also avoids dividing by zero. Where blue exceeds
        // green in a reddish colour the quotient is negative and Repeat wraps it: magenta gives
        // -1, then 5, then 5/6.
        h = range <= 0 ? 0
            : v == R ? Mathf.Repeat((G - B) / range, 6) / 6
            : v == G ? ((B - R) / range + 2) / 6
            : ((R - G) / range + 4) / 6;
    }

    /// <summary>Reads "#rgb", "#rgba", "#rrggbb", "#rrggbbaa" or the name of a common colour.</summary>
    public static bool TryParseHtml(string text, out Color c)
    {
        // Stays transparent black whenever the text is refused.
        c = default;
        if (string.IsNullOrEmpty(text))
            return false;
        if (text[0] != '#')
        {
            if (!Named.TryGetValue(text, out var rgb))
                return false;
            c = FromBytes(rgb << 8 | 0xff);
            return true;
        }

        var digits = text.AsSpan(1);
        if (digits.Length is not (3 or 4 or 6 or 8) || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
            return false;
        // Without alpha digits the colour is opaque.
        if (digits.Length is 3 or 6)
            bits = digits.Length == 3 ? bits << 4 | 0xf : bits << 8 | 0xff;
        // Spreads four digits to one per byte, and times 0x11 doubles each: "#f80" is 0xf80f by
        // now, becomes 0x0f08000f, then 0xff8800ff.
        if (digits.Length < 6)
            bits = ((bits >> 12 & 0xf) << 24 | (bits >> 8 & 0xf) << 16 | (bits >> 4 & 0xf) << 8 | bits & 0xf) * 0x11;
        c = FromBytes(bits);
        return true;
    }

    static Color FromBytes(uint rgba) => new Color32((byte)(rgba >> 24), (byte)(rgba >> 16), (byte)(rgba >> 8), (byte)rgba);
}
