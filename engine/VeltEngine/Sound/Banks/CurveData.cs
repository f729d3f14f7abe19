/*
 * Turns a parameter's value into a result by straight lines between points, holding the first or
 * last result outside their range.
 */
using MemoryPack;
using VeltEngine;

namespace Sonvex;

/// <summary>How something follows a parameter.</summary>
[MemoryPackable]
sealed partial class CurveData
{
    [WholeText] public string Parameter = "";
    public CurveTarget Target;
    /// <summary>Pairs of a parameter's value and the result, ascending.</summary>
    public float[][] Points = [];

    public float Evaluate(float value)
    {
        var next = 0;
        while (next < Points.Length && Points[next][0] < value)
            next++;
        if (next == 0 || next == Points.Length)
            return Points.Length == 0 ? 0 : Points[Math.Min(next, Points.Length - 1)][1];
        float[] a = Points[next - 1], b = Points[next];
        // With points (0, -10) and (100, 0), a value of 25 gives -10 + 10 * 25 / 100 = -7.5.
        return a[1] + (b[1] - a[1]) * (value - a[0]) / (b[0] - a[0]);
    }
}
