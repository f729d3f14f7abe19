using VeltEngine;

namespace Orvex.Utility.MathExt;

/// <summary>Arithmetic on the red, green and blue of a colour; alpha stays as it is.</summary>
public static class ColorExtent
{
    // The brightest channel of a bright colour is stored below 255, which leaves room above.
    const float BrightestByte = 191, Ln2 = 0.6931472f;

    public static Color Add(this in Color thisColor, float f) => new(thisColor.R + f, thisColor.G + f, thisColor.B + f, thisColor.A);
    public static Color Multi(this in Color thisColor, float f) => new(thisColor.R * f, thisColor.G * f, thisColor.B * f, thisColor.A);
    public static Color Div(this in Color thisColor, Color f) => new(thisColor.R / f.R, thisColor.G / f.G, thisColor.B / f.B, thisColor.A);

    /// <summary>Brings the colour to length 1 in place. Black stays, and <paramref name="clen"/> is then its squared length.</summary>
    public static Color normalize3(this ref Color color, out float clen)
    {
        clen = color.R * color.R + color.G * color.G + color.B * color.B;
        if (clen > 0)
        {
            clen = MathF.Sqrt(clen);
            color = new(color.R / clen, color.G / clen, color.B / clen, color.A);
        }
        return color;
    }

    /// <summary>Splits a colour that may be brighter than white into one of 8 bits and an exposure in stops.</summary>
    public static float DecomposeHdrColor(this in Color thisColor, out Color32 baseColor, out float intensity)
    {
        baseColor = thisColor;
        var brightest = MathF.Max(thisColor.R, MathF.Max(thisColor.G, thisColor.B));
        if (brightest is 0 or >= 1 / 255f and <= 1)
        {
            intensity = 0;
            baseColor = new(Plain(thisColor.R), Plain(thisColor.G), Plain(thisColor.B), baseColor.A);
            return 1;
        }
        var scale = BrightestByte / brightest;
        intensity = MathF.Log(255 / scale) / Ln2;
        baseColor = new(Scaled(thisColor.R), Scaled(thisColor.G), Scaled(thisColor.B), baseColor.A);
        return 1;

        static byte Plain(float channel) => (byte)(int)Math.Round(channel * 255.0);
        byte Scaled(float channel) => (byte)(int)MathF.Min(BrightestByte, MathF.Ceiling(scale * channel));
    }
}
