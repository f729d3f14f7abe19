/*
 * Gives the value of the curve at a time. Evaluate wraps a time outside the keys, answers at the
 * ends directly, and otherwise hands the two keys around the time to Between. Between uses a cubic
 * Hermite formula, or Weighted where a weight applies and both slopes are finite. Weighted has to
 * search first, because with free handle lengths time no longer runs evenly along the curve.
 */
namespace VeltEngine;

public sealed partial class KeyframeCurve
{
    /// <summary>
    /// With both handles a third of the span long, time runs evenly along the Bézier curve and it
    /// equals the plain Hermite one.
    /// </summary>
    const float PlainWeight = 1 / 3f;

    public float Evaluate(float time)
    {
        var keys = this.keys;
        if (keys.Length == 0)
            return 0;
        float start = keys[0].Time, end = keys[^1].Time;
        if (time < start || time > end)
            time = Wrap(time, start, end - start, time < start ? PreWrapMode : PostWrapMode);
        // Written as a negation so that NaN, which fails every comparison, also ends at the first
        // key.
        if (!(time > start))
            return keys[0].Value;
        if (time >= end)
            return keys[^1].Value;
        // Here the time lies strictly between the first and the last key.
        var next = Math.Min(FirstAfter(time), keys.Length - 1);
        return Between(keys[next - 1], keys[next], time);
    }

    /// <summary>
    /// With keys from 1 to 3, a looped time of 3.5 becomes 1.5. A span of 0 cannot be repeated, so
    /// the time then stays outside and Evaluate returns an end value.
    /// </summary>
    static float Wrap(float time, float start, float span, CurveWrap mode) => mode switch
    {
        CurveWrap.Loop when span > 0 => start + Mathf.Repeat(time - start, span),
        CurveWrap.PingPong when span > 0 => start + Mathf.PingPong(time - start, span),
        _ => time,
    };

    static float Between(in Keyframe a, in Keyframe b, float time)
    {
        float d = b.Time - a.Time, l = (time - a.Time) / d;
        // Only the sides that face each other count: out of a and into b. An infinite slope goes
        // to the plain formula, which makes a step of it.
        return ((a.Weighted & CurveWeights.Out) | (b.Weighted & CurveWeights.In)) != 0 && float.IsFinite(a.OutTangent) && float.IsFinite(b.InTangent)
            ? Weighted(a, b, d, l)
            : Between(a.Value, a.OutTangent, b.Value, b.InTangent, d, l);
    }

    /// <summary>From one value to the next with the slopes there, over a span of time of which a part has passed. An infinite slope holds the first.</summary>
    internal static float Between(float a, float slopeA, float b, float slopeB, float span, float part)
    {
        if (!float.IsFinite(slopeA) || !float.IsFinite(slopeB))
            return a;
        float l2 = part * part, l3 = l2 * part;
        // Slopes are per unit of time, hence the factor of the span. From 0 to 1 with flat slopes,
        // a part of 0.25 gives 0.15625.
        return a * (2 * l3 - 3 * l2 + 1) + slopeA * span * (l3 - 2 * l2 + part) + slopeB * span * (l3 - l2) + b * (3 * l2 - 2 * l3);
    }

    /// <summary>A Bézier curve whose handles are as long as the weights say: first find where it passes the time, then its value there.</summary>
    static float Weighted(in Keyframe a, in Keyframe b, float d, float l)
    {
        // Weights within 0 to 1 keep the time from running backwards along the curve, so one
        // answer exists to search for.
        var left = Mathf.Clamp01((a.Weighted & CurveWeights.Out) != 0 ? a.OutWeight : PlainWeight);
        var right = Mathf.Clamp01((b.Weighted & CurveWeights.In) != 0 ? b.InWeight : PlainWeight);
        float x1 = left, x2 = 1 - right, s = l, low = 0, high = 1;
        // Newton's method inside a bracket: low and high close in on the answer, and eight rounds
        // bound the cost.
        for (var i = 0; i < 8; i++)
        {
            var miss = Bezier(0, x1, x2, 1, s) - l;
            if (MathF.Abs(miss) < 1e-7f)
                break;
            if (miss > 0)
                high = s;
            else
                low = s;
            var slope = 3 * ((1 - s) * (1 - s) * x1 + 2 * (1 - s) * s * (x2 - x1) + s * s * (1 - x2));
            var step = s - miss / slope;
            // A step that leaves the bracket, as one from a slope of 0 does, gives way to the
            // middle.
            s = step > low && step < high ? step : (low + high) / 2;
        }
        // A handle rises by its slope times its length in time: slope 3, weight 0.5 and span 2
        // give 3.
        return Bezier(a.Value, a.Value + a.OutTangent * left * d, b.Value - b.InTangent * right * d, b.Value, s);
    }

    static float Bezier(float p0, float p1, float p2, float p3, float s)
    {
        var r = 1 - s;
        return r * r * r * p0 + 3 * r * r * s * p1 + 3 * r * s * s * p2 + s * s * s * p3;
    }
}
