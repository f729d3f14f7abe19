/*
 * Gives the colour at a time by finding the keys on both sides of it and mixing them as Mode says.
 * Evaluate joins two separate searches, so colour and alpha keys may differ in number and times.
 * In Perceptual mode the colours go through linear light into Oklab and back. The setters keep an
 * array in the order given, so sorting is up to whoever sets it.
 */
using MemoryPack;

namespace VeltEngine;

/// <summary>A colour over time from 0 to 1. Its stored form is the three properties in this order; keys are sorted by time.</summary>
[MemoryPackable]
public sealed partial class ColorGradient
{
    /// <summary>
    /// Null becomes an empty array, so the searches can read its length without a check.
    /// </summary>
    public GradientColorKey[] ColorKeys { get => colors; set => colors = value ?? []; }
    public GradientAlphaKey[] AlphaKeys { get => alphas; set => alphas = value ?? []; }
    public GradientMode Mode { get; set; }

    GradientColorKey[] colors = [];
    GradientAlphaKey[] alphas = [];

    /// <summary>White where there are no colour keys, opaque where there are no alpha keys.</summary>
    public Color Evaluate(float time)
    {
        var color = EvaluateColor(time);
        // Replaces whatever alpha the colour keys carry.
        color.A = EvaluateAlpha(time);
        return color;
    }

    Color EvaluateColor(float time)
    {
        if (colors.Length == 0)
            return Color.White;
        var next = 0;
        // Stops at the first key not before the time. With keys at 0, 0.5 and 1, time 0.6 stops at
        // index 2, and the part between keys 1 and 2 is 0.2.
        while (next < colors.Length && colors[next].Time < time)
            next++;
        // Outside the keys the nearest one holds: index 0 takes the first, an index past the end
        // the last.
        if (next == 0 || next == colors.Length)
            return colors[Math.Min(next, colors.Length - 1)].Color;
        GradientColorKey a = colors[next - 1], b = colors[next];
        // The search leaves a before the time and b not before it, so the divisor is above 0 even
        // where keys share a time.
        var part = (time - a.Time) / (b.Time - a.Time);
        // Fixed takes the later key, so the colour of a key fills the stretch that leads up to it.
        return Mode switch
        {
            GradientMode.Fixed => b.Color,
            GradientMode.Perceptual => BlendAsSeen(a.Color, b.Color, part),
            _ => Color.Lerp(a.Color, b.Color, part),
        };
    }

    float EvaluateAlpha(float time)
    {
        if (alphas.Length == 0)
            return 1;
        var next = 0;
        while (next < alphas.Length && alphas[next].Time < time)
            next++;
        if (next == 0 || next == alphas.Length)
            return alphas[Math.Min(next, alphas.Length - 1)].Alpha;
        GradientAlphaKey a = alphas[next - 1], b = alphas[next];
        // Only Fixed differs here; Perceptual mixes alpha in a straight line as Blend does. Alpha
        // 0 at time 0 and 1 at 0.5 give 0.4 at time 0.2.
        return Mode == GradientMode.Fixed ? b.Alpha : Mathf.Lerp(a.Alpha, b.Alpha, (time - a.Time) / (b.Time - a.Time));
    }

    /// <summary>Blends in the Oklab space, where equal steps look equal.</summary>
    static Color BlendAsSeen(Color a, Color b, float t)
    {
        // The matrices work on linear light, so both colours are made linear first and the result
        // goes back through Gamma.
        var lab = Vector3.Lerp(ToLab(a.Linear), ToLab(b.Linear), t);
        // Cubing undoes the cube roots that ToLab takes.
        float l = Cube(lab.X + 0.3963377774f * lab.Y + 0.2158037573f * lab.Z);
        float m = Cube(lab.X - 0.1055613458f * lab.Y - 0.0638541728f * lab.Z);
        float s = Cube(lab.X - 0.0894841775f * lab.Y - 1.2914855480f * lab.Z);
        // A mix in Oklab can leave the RGB range, so negative channels are cut to 0 before Gamma.
        return new Color(
            MathF.Max(0, 4.0767416621f * l - 3.3077115913f * m + 0.2309699292f * s),
            MathF.Max(0, -1.2684380046f * l + 2.6097574011f * m - 0.3413193965f * s),
            MathF.Max(0, -0.0041960863f * l - 0.7034186147f * m + 1.7076147010f * s)).Gamma;
    }

    /// <summary>
    /// Returns lightness in X and the two colour axes in Y and Z, the order BlendAsSeen reads. Each
    /// row of the first matrix sums to about 1, so white comes out near (1, 0, 0).
    /// </summary>
    static Vector3 ToLab(Color c)
    {
        var l = MathF.Cbrt(0.4122214708f * c.R + 0.5363325363f * c.G + 0.0514459929f * c.B);
        var m = MathF.Cbrt(0.2119034982f * c.R + 0.6806995451f * c.G + 0.1073969566f * c.B);
        var s = MathF.Cbrt(0.0883024619f * c.R + 0.2817188376f * c.G + 0.6299787005f * c.B);
        return new(
            0.2104542553f * l + 0.7936177850f * m - 0.0040720468f * s,
            1.9779984951f * l - 2.4285922050f * m + 0.4505937099f * s,
            0.0259040371f * l + 0.7827717662f * m - 0.8086757660f * s);
    }

    static float Cube(float v) => v * v * v;
}
