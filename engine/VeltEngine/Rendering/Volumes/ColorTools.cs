namespace VeltEngine;

/// <summary>Numbers that shaders need for settings in an artist's terms.</summary>
public static class ColorTools
{
    /// <summary>Factors for the three kinds of cones that make light of another temperature look white. Both values run from -100 to 100.</summary>
    public static Vector3 WhiteBalance(float temperature, float tint)
    {
        // Steps on the curve of glowing bodies and across it, in xy.
        float t1 = temperature / 65, t2 = tint / 65;
        var x = 0.31271f - t1 * (t1 < 0 ? 0.1f : 0.05f);
        var y = 2.87f * x - 3 * x * x - 0.27509507f + t2 * 0.05f;
        var (white, chosen) = (new Vector3(0.949237f, 1.03542f, 1.08728f), ToCones(x, y));
        return new Vector3(white.X / chosen.X, white.Y / chosen.Y, white.Z / chosen.Z);
    }

    /// <summary>Colours of three ranges of brightness in linear light, each with an offset that moves the whole range.</summary>
    public static (Vector4 Shadows, Vector4 Midtones, Vector4 Highlights) ShadowsMidtonesHighlights(Vector4 s, Vector4 m, Vector4 h) => (Range(s), Range(m), Range(h));

    static Vector4 Range(Vector4 v)
    {
        Vector4 linear = ((Color)v).Linear;
        var offset = v.W * (v.W < 0 ? 1 : 4);
        return new Vector4(MathF.Max(linear.X + offset, 0), MathF.Max(linear.Y + offset, 0), MathF.Max(linear.Z + offset, 0));
    }

    static Vector3 ToCones(float x, float y)
    {
        var (wide, high) = (x / y, (1 - x - y) / y);
        return new Vector3(0.7328f * wide + 0.4296f - 0.1624f * high, -0.7036f * wide + 1.6975f + 0.0061f * high, 0.0030f * wide + 0.0136f + 0.9834f * high);
    }
}
