using VeltEngine;

namespace VeltContent.Sources;

/// <summary>Makes curves of clips from keys, one for each number of the values.</summary>
static class ClipKeys
{
    /// <summary>Straight lines from key to key, or steps. Slopes of the keys do not count.</summary>
    public static CurveKey[][] Straight(ClipKey[] keys, int width, bool isStepped = false) => Make(width, i =>
    {
        var curve = new CurveKey[keys.Length];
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

    public static CurveKey[][] Smooth(ClipKey[] keys, int width) => Make(width, i =>
        Array.ConvertAll(keys, key => new CurveKey { Time = key.Time, Value = key.Value[i], InTangent = key.In[i], OutTangent = key.Out[i] }));

    /// <summary>A rotation has two forms of opposite sign; neighbours of unlike signs would lead the long way round.</summary>
    public static void AlignRotations(ClipKey[] keys)
    {
        for (var i = 1; i < keys.Length; i++)
            if (Vector4.Dot(keys[i - 1].Value, keys[i].Value) < 0)
                keys[i] = new(keys[i].Time, keys[i].Value * -1, keys[i].In * -1, keys[i].Out * -1);
    }

    static CurveKey[][] Make(int width, Func<int, CurveKey[]> curve) => [.. Enumerable.Range(0, width).Select(curve)];
}
