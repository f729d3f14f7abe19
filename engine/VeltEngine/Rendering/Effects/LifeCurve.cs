using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>A curve over a particle's life, read often.</summary>
sealed class LifeCurve
{
    const int Steps = 64;

    readonly float[] values = new float[Steps + 2];

    public float Largest { get; private set; }

    /// <summary>Null for a curve that changes nothing.</summary>
    public static LifeCurve? Of(KeyframeCurve? source)
    {
        if (source is not { Length: > 0 })
            return null;
        var curve = new LifeCurve();
        for (var i = 0; i < curve.values.Length; i++)
            curve.values[i] = source.Evaluate(MathF.Min(i, Steps) / Steps);
        curve.Largest = curve.values.Max();
        return curve;
    }

    /// <summary>Always inlined: a call would drive the sums of a loop over particles out of the registers.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public float At(float life)
    {
        var at = life * Steps;
        var step = (int)at;
        return values[step] + (values[step + 1] - values[step]) * (at - step);
    }
}
