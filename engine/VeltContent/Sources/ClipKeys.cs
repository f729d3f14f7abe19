using VeltEngine;

namespace VeltContent.Sources;

/// <summary>Makes curves of clips from keys.</summary>
static class ClipKeys
{
    /// <summary>Straight lines from key to key, or steps.</summary>
    public static CurveKey[][] Straight(IReadOnlyList<(float Time, Vector4 Value)> keys, int width, bool isStepped = false) => Make(width, i =>
    {
        var curve = new CurveKey[keys.Count];
        for (var k = 0; k < curve.Length; k++)
        {
            curve[k] = new() { Time = keys[k].Time, Value = keys[k].Value[i] };
            if (isStepped)
                curve[k].OutTangent = float.PositiveInfinity;
            else if (k > 0 && curve[k].Time > curve[k - 1].Time)
                curve[k].InTangent = curve[k - 1].OutTangent = (curve[k].Value - curve[k - 1].Value) / (curve[k].Time - curve[k - 1].Time);
        }
        return curve;
    });

    /// <summary>With the slopes at each key, before and after it.</summary>
    public static CurveKey[][] Smooth(IReadOnlyList<(float Time, Vector4 Value, Vector4 In, Vector4 Out)> keys, int width) => Make(width, i =>
        [.. keys.Select(key => new CurveKey { Time = key.Time, Value = key.Value[i], InTangent = key.In[i], OutTangent = key.Out[i] })]);

    /// <summary>A rotation has two forms of opposite sign; neighbours of unlike signs would lead the long way round.</summary>
    public static float SignNextTo(Vector4 before, Vector4 rotation) => Vector4.Dot(before, rotation) < 0 ? -1 : 1;

    static CurveKey[][] Make(int width, Func<int, CurveKey[]> curve) => [.. Enumerable.Range(0, width).Select(curve)];
}
