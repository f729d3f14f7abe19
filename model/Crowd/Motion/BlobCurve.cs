namespace Orvex.ZGame;

/// <summary>Values of curves that lie in blobs. They leave a key with its slope and come to the next one with that of its own.</summary>
public static class BlobCurve
{
    /// <summary>Before the first key and after the last one the curve stands still.</summary>
    public static float SampleAnimationCurve(ReadOnlySpan<KeyFrame> keys, float time) => new CurveMoment(time).ValueOf(keys);

    /// <param name="l">a share of the way between them</param>
    public static float EvaluateBezierCurve(in KeyFrame f0, in KeyFrame f1, float l)
    {
        if (l >= 1)
            return f1.v;
        // Steps have no slope.
        if (!float.IsFinite(f0.outTan) || !float.IsFinite(f1.inTan))
            return f0.v;
        float d = f1.time - f0.time, l2 = l * l, l3 = l2 * l;
        return f0.v * (2 * l3 - 3 * l2 + 1) + f0.outTan * d * (l3 - 2 * l2 + l) + f1.inTan * d * (l3 - l2) + f1.v * (3 * l2 - 2 * l3);
    }
}
