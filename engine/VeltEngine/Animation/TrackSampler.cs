/*
 * Computes a track's value at a given time by blending between its keys. The constructor settles
 * on one of three ways: reading the curves one by one, a straight blend, or a cubic one with
 * slopes. Evaluate tells them apart by whether curves is set and whether arriving is empty. For
 * the two blends the keys are copied into arrays that share one index.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>A track in the form that poses are made from: its numbers at one time lie together, so that a time is looked up once for all of them.</summary>
sealed class TrackSampler
{
    // Where the numbers of a track have keys of their own, or steps, its curves are read one by one.
    readonly ClipTrack? curves;
    readonly float[] times = [];
    readonly Vector128<float>[] values = [];
    readonly Vector128<float>[] arriving = [], leaving = [];
    /// <summary>
    /// Mean density of the keys: times 0, 3 and 4 give 2 / 4 = 0.5. Stays 0 for a single key, which
    /// Evaluate answers before it needs a guess.
    /// </summary>
    readonly float keysPerSecond;

    public TrackSampler(ClipTrack track)
    {
        if (!HasCommonTimes(track))
        {
            curves = track;
            return;
        }
        var keys = track.Curves[0];
        times = Array.ConvertAll(keys, key => key.Time);
        values = Collect(track, key => key.Value);
        if (keys.Length > 1)
            keysPerSecond = (keys.Length - 1) / (times[^1] - times[0]);
        if (!IsStraight(track))
            (arriving, leaving) = (Collect(track, key => key.InTangent), Collect(track, key => key.OutTangent));
    }

    public Vector128<float> Evaluate(float time)
    {
        if (curves != null)
            return Unsafe.BitCast<Vector4, Vector128<float>>(curves.Evaluate(time));
        // Negated so that NaN also gets the first value. This and the next check leave only times
        // strictly between the first and last key, which keeps both loops below within the array.
        if (!(time > times[0]))
            return values[0];
        if (time >= times[^1])
            return values[^1];
        // Most keys stand at even distances, so that the guess is right.
        var i = Math.Min((int)((time - times[0]) * keysPerSecond), times.Length - 2);
        // Uneven keys need correction: with times 0, 3 and 4, time 2 guesses key 1, and this steps
        // back to 0.
        while (times[i] > time)
            i--;
        while (times[i + 1] <= time)
            i++;
        var span = times[i + 1] - times[i];
        var part = (time - times[i]) / span;
        if (arriving.Length == 0)
            return values[i] + (values[i + 1] - values[i]) * part;
        float part2 = part * part, part3 = part2 * part;
        // Cubic Hermite blend. Slopes are per second, hence the factor span. Halfway, the values
        // weigh 0.5 each and the slopes 0.125 and -0.125 times span.
        return values[i] * (2 * part3 - 3 * part2 + 1) + leaving[i] * (span * (part3 - 2 * part2 + part)) + arriving[i + 1] * (span * (part3 - part2)) + values[i + 1] * (3 * part2 - 2 * part3);
    }

    static Vector128<float>[] Collect(ClipTrack track, Func<CurveKey, float> take) => [.. Enumerable.Range(0, track.Curves[0].Length).Select(key =>
    {
        var numbers = Vector4.Zero;
        // Numbers that the track has no curve for stay 0.
        for (var i = 0; i < track.Curves.Length; i++)
            numbers[i] = take(track.Curves[i][key]);
        return Unsafe.BitCast<Vector4, Vector128<float>>(numbers);
    })];

    static bool HasCommonTimes(ClipTrack track) =>
        track.Curves is [{ Length: > 0 } first, ..] && Array.TrueForAll(track.Curves, curve => curve.Length == first.Length && !curve.Where((key, i) => key.Time != first[i].Time).Any())
        && Array.TrueForAll(track.Curves, curve => Array.TrueForAll(curve, key => float.IsFinite(key.InTangent) && float.IsFinite(key.OutTangent)));

    static bool IsStraight(ClipTrack track) => Array.TrueForAll(track.Curves, curve =>
    {
        for (var i = 1; i < curve.Length; i++)
        {
            var slope = (curve[i].Value - curve[i - 1].Value) / (curve[i].Time - curve[i - 1].Time);
            // Relative for steep slopes, absolute for flat ones: a slope of 50 may be off by
            // 0.005, one of 0.2 by 0.0001.
            var allowed = 1e-4f * MathF.Max(1, MathF.Abs(slope));
            if (MathF.Abs(curve[i - 1].OutTangent - slope) > allowed || MathF.Abs(curve[i].InTangent - slope) > allowed)
                return false;
        }
        return true;
    });
}
