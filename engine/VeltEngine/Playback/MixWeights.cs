/*
 * Turns a parameter and the points of a mix into one weight for each point. Linear shares between
 * the two neighbours on a line. Cartesian and Directional compare each point with all others, keep
 * the smallest share that any of them leaves it, and then scale the results to a sum of 1. The
 * weights need at least as many places as there are thresholds.
 */
namespace VeltEngine.Playback;

/// <summary>How much each point of a mix has of a parameter. The weights add up to 1.</summary>
public static class MixWeights
{
    /// <param name="thresholds">in rising order</param>
    public static void Linear(float p, ReadOnlySpan<float> thresholds, Span<float> weights)
    {
        weights.Clear();
        if (thresholds.IsEmpty)
            return;
        var next = 0;
        while (next < thresholds.Length && thresholds[next] < p)
            next++;
        // Outside the range, or exactly on the first threshold, one point has all.
        if (next == 0 || next == thresholds.Length)
        {
            weights[Math.Min(next, thresholds.Length - 1)] = 1;
            return;
        }
        // For thresholds 0, 2 and 4 and a parameter of 2.5, the last gets 0.25 and the middle one
        // 0.75. The lower neighbour is below the parameter and the upper is not, so the divisor is
        // above 0.
        weights[next] = (p - thresholds[next - 1]) / (thresholds[next] - thresholds[next - 1]);
        weights[next - 1] = 1 - weights[next];
    }

    /// <summary>By distance.</summary>
    public static void Cartesian(Vector2 p, ReadOnlySpan<Vector2> thresholds, Span<float> weights)
    {
        for (var i = 0; i < thresholds.Length; i++)
        {
            weights[i] = 1;
            for (var j = 0; j < thresholds.Length; j++)
                if (j != i)
                {
                    var between = thresholds[j] - thresholds[i];
                    // How far the parameter has gone from this point towards the other. With
                    // points at (0, 0) and (4, 0) and a parameter of (1, 0), the first keeps 0.75
                    // and the second 0.25.
                    var share = 1 - Vector2.Dot(p - thresholds[i], between) / Vector2.Dot(between, between);
                    weights[i] = float.IsNaN(share) ? 0 : MathF.Min(weights[i], MathF.Max(0, share));
                }
        }
        Normalize(weights[..thresholds.Length]);
    }

    /// <summary>By length and direction, for steps to all sides.</summary>
    public static void Directional(Vector2 p, ReadOnlySpan<Vector2> thresholds, Span<float> weights)
    {
        var length = p.Length;
        for (var i = 0; i < thresholds.Length; i++)
        {
            weights[i] = 1;
            var own = thresholds[i].Length;
            for (var j = 0; j < thresholds.Length; j++)
                if (j != i)
                {
                    // Differences in length are measured against the mean of both lengths, so that
                    // they compare with angles whatever the scale.
                    var mean = 2 / (own + thresholds[j].Length);
                    float a = (length - own) * mean, b = (thresholds[j].Length - own) * mean;
                    float alpha = 2 * Angle(thresholds[i], p), beta = 2 * Angle(thresholds[i], thresholds[j]);
                    // For (1, 0) against (0, 1) and a parameter of length 1 halfway between, the
                    // lengths agree, alpha is half of beta, and the share is 0.5. A parameter
                    // turned to the other side makes the product negative, which Clamp01 limits to
                    // 1.
                    var share = 1 - (a * b + alpha * beta) / (b * b + beta * beta);
                    // Two equal points give 0 / 0; neither then limits the other.
                    weights[i] = MathF.Min(weights[i], float.IsNaN(share) ? 1 : Mathf.Clamp01(share));
                }
        }
        Normalize(weights[..thresholds.Length]);
    }

    /// <summary>In radians, with its direction; 0 where one has none.</summary>
    static float Angle(Vector2 a, Vector2 b) =>
        a.Length * b.Length > 0 ? MathF.Atan2(a.X * b.Y - a.Y * b.X, Vector2.Dot(a, b)) : 0;

    static void Normalize(Span<float> weights)
    {
        var sum = 0f;
        foreach (var weight in weights)
            sum += weight;
        // If all are 0 they stay so, rather than become NaN.
        if (sum > 0)
            foreach (ref var weight in weights)
                weight /= sum;
    }
}
