using VeltEngine;

namespace Orvex.Utility;

/// <summary>Colours as tables write them (hue in degrees, saturation and value in percent) and as shaders take them.</summary>
public static class ZShaderUtil
{
    // The brightest channel of a bright colour is sent at this part of 255.
    const float Brightest = 191, Ln2 = 0.6931472f;

    /// <summary>A value above 100 gives a colour brighter than white.</summary>
    public static void HSV2RGB(ref Vector3 hsv)
    {
        var color = Color.FromHsv(hsv.X / 360, hsv.Y * 0.01f, hsv.Z * 0.01f);
        hsv = new(color.R, color.G, color.B);
    }

    public static Vector3 GetHSV2RGB(Vector3 hsv)
    {
        HSV2RGB(ref hsv);
        return hsv;
    }

    /// <summary>All three from 0 to 1.</summary>
    public static Vector3 ConvertRgbToHsv(Vector3 rgb)
    {
        new Color(rgb.X, rgb.Y, rgb.Z).ToHsv(out var h, out var s, out var v);
        return new(h, s, v);
    }

    public static Vector3 ConvertRgbToTableHsv(Vector3 rgb)
    {
        var hsv = ConvertRgbToHsv(rgb);
        return new(hsv.X * 360, hsv.Y * 100, hsv.Z * 100);
    }

    /// <summary>Splits a colour brighter than white into one that can be shown and, in w, the power of 2 to multiply it by.</summary>
    public static Vector4 SplitMountHDRColor(Vector3 value)
    {
        var brightest = MathF.Max(MathF.Max(value.X, value.Y), value.Z);
        if (!(brightest > 1))
            return new(value.X, value.Y, value.Z, 0);
        var scale = Brightest / brightest;
        return new(Part(value.X), Part(value.Y), Part(value.Z), MathF.Log(255 / scale) / Ln2);

        float Part(float channel) => MathF.Min(channel * scale, Brightest) / 255;
    }
}
