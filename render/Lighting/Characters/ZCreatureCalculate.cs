/*
 * Changes the saturation of a colour by a trip through hue, saturation and value, then scales its
 * brightness.
 */
namespace Halvor.Rendering;

/// <summary>Colours of the light that characters get from the sun and the sky.</summary>
public static class ZCreatureCalculate
{
    /// <summary>Hue, saturation and value, each from 0 to 1.</summary>
    public static Vector3 RGBtoHSV(Vector3 rgb)
    {
        // These two steps sort the channels without branches for each hue sector: q.X ends as the
        // largest, and q.Z holds the hue offset that belongs to it. For (1, 0.5, 0), q is (1, 0,
        // 0, 0.5), so the hue is 0.5 / 6 = 0.083, with saturation and value 1.
        var p = rgb.Y >= rgb.Z ? new Vector4(rgb.Y, rgb.Z, 0, -1f / 3) : new Vector4(rgb.Z, rgb.Y, -1, 2f / 3);
        var q = rgb.X >= p.X ? new Vector4(rgb.X, p.Y, p.Z, p.X) : new Vector4(p.X, p.Y, p.W, rgb.X);
        var spread = q.X - MathF.Min(q.W, q.Y);
        // The tiny addends keep grey and black from dividing by zero.
        return new Vector3(MathF.Abs(q.Z + (q.W - q.Y) / (6 * spread + 1e-10f)), spread / (q.X + 1e-10f), q.X);
    }

    public static Vector3 HSVtoRGB2(Vector3 hsv)
    {
        return new Vector3(Channel(1), Channel(2f / 3), Channel(1f / 3));

        float Channel(float turn)
        {
            var hue = hsv.X + turn;
            return hsv.Z * ((Mathf.Clamp01(MathF.Abs((hue - MathF.Floor(hue)) * 6 - 3) - 1) - 1) * hsv.Y + 1);
        }
    }

    public static Vector3 ScaleSaturation(Vector3 color, float scale)
    {
        var hsv = RGBtoHSV(color);
        // With a scale of 0.5, (1, 0.5, 0) becomes (1, 0.75, 0.5): the largest channel stays.
        return HSVtoRGB2(hsv with { Y = hsv.Y * scale });
    }

    public static Vector3 UE_LightColor(Color color, float saturationScale, float intensityScale) => ScaleSaturation(new Vector3(color.R, color.G, color.B), saturationScale) * intensityScale;
    public static Vector3 UE_SkylightColor(Color color, float saturationScale, float intensityScale) => UE_LightColor(color, saturationScale, intensityScale);
}
