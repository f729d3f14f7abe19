namespace Orvex.ZGame;

/// <summary>Values of curves that lie in blobs. They leave a key with its slope and come to the next one with that of its own.</summary>
public static class BlobCurve
{
    /// <summary>Before the first key and after the last one the curve stands still.</summary>
    public static float SampleAnimationCurve(ReadOnlySpan<KeyFrame> keys, float time)
    {
        var near = 0;
        return SampleAnimationCurve(keys, time, ref near);
    }

    /// <param name="near">the key before the time in a curve that may have its keys at the same times; takes that of this one</param>
    public static float SampleAnimationCurve(ReadOnlySpan<KeyFrame> keys, float time, ref int near)
    {
        if ((uint)near < (uint)(keys.Length - 1) && keys[near].time < time && time <= keys[near + 1].time)
            return Between(keys[near], keys[near + 1], time);
        if (keys.IsEmpty)
            return 0;
        int low = 0, high = keys.Length - 1;
        if (!(time > keys[low].time))
            return keys[low].v;
        if (time > keys[high].time)
            return keys[high].v;
        while (high - low > 1)
        {
            var middle = (low + high) / 2;
            if (keys[middle].time < time)
                low = middle;
            else
                high = middle;
        }
        near = low;
        return Between(keys[low], keys[high], time);
    }

    static float Between(in KeyFrame from, in KeyFrame to, float time) => EvaluateBezierCurve(from, to, (time - from.time) / (to.time - from.time));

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
