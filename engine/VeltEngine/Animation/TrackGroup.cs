using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>Tracks with keys at the same times. What they have at one time lies side by side, so that a time is looked up once for all of them.</summary>
sealed class TrackGroup
{
    readonly int[] tracks;
    readonly float[] times;
    readonly float keysPerSecond;
    // By key, then by track. Slopes are there where the tracks bend between their keys.
    readonly Vector128<float>[][] values, arriving = [], leaving = [];

    /// <param name="tracks">which of the clip's, at least one</param>
    public TrackGroup(ClipTrack[] clip, int[] tracks)
    {
        this.tracks = tracks;
        var first = clip[tracks[0]];
        times = Array.ConvertAll(first.Curves[0], key => key.Time);
        if (times.Length > 1)
            keysPerSecond = (times.Length - 1) / (times[^1] - times[0]);
        values = Collect(key => key.Value);
        if (!IsStraight(first))
            (arriving, leaving) = (Collect(key => key.InTangent), Collect(key => key.OutTangent));

        Vector128<float>[][] Collect(Func<CurveKey, float> take) => [.. Enumerable.Range(0, times.Length).Select(key => Array.ConvertAll(tracks, track =>
        {
            var numbers = Vector4.Zero;
            for (var i = 0; i < clip[track].Curves.Length; i++)
                numbers[i] = take(clip[track].Curves[i][key]);
            return Skeleton.Pack(numbers);
        }))];
    }

    /// <summary>Whether all numbers of a track have the same times, and no steps.</summary>
    public static bool Takes(ClipTrack track) => track.Curves is [{ Length: > 0 } first, ..]
        && Array.TrueForAll(track.Curves, curve => HaveSameTimes(curve, first) && Array.TrueForAll(curve, key => float.IsFinite(key.InTangent) && float.IsFinite(key.OutTangent)));

    /// <summary>Whether two tracks can be in one group, if they can be in any.</summary>
    public static IEqualityComparer<ClipTrack> Together { get; } = EqualityComparer<ClipTrack>.Create(
        (a, b) => HaveSameTimes(a!.Curves[0], b!.Curves[0]) && IsStraight(a) == IsStraight(b), track => track.Curves[0].Length);

    /// <param name="into">one for each track of the clip</param>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public void Evaluate(float time, Span<Vector128<float>> into)
    {
        var key = Find(time);
        var next = Math.Min(key + 1, times.Length - 1);
        var span = times[next] - times[key];
        var part = span > 0 && time > times[key] ? (time - times[key]) / span : 0;
        ReadOnlySpan<int> tracks = this.tracks;
        ReadOnlySpan<Vector128<float>> from = values[key], to = values[next];
        if (arriving.Length == 0)
        {
            for (var i = 0; i < tracks.Length; i++)
                into[tracks[i]] = from[i] + (to[i] - from[i]) * part;
            return;
        }
        float part2 = part * part, part3 = part2 * part;
        var (a, b, leave, arrive) = (2 * part3 - 3 * part2 + 1, 3 * part2 - 2 * part3, span * (part3 - 2 * part2 + part), span * (part3 - part2));
        for (var i = 0; i < tracks.Length; i++)
            into[tracks[i]] = from[i] * a + to[i] * b + leaving[key][i] * leave + arriving[next][i] * arrive;
    }

    /// <summary>The last key that has come, or the first.</summary>
    int Find(float time)
    {
        if (!(time > times[0]))
            return 0;
        // Most keys stand at even distances, so that the guess is right.
        var i = (int)Math.Min((time - times[0]) * keysPerSecond, times.Length - 1);
        while (times[i] > time)
            i--;
        while (i + 1 < times.Length && times[i + 1] <= time)
            i++;
        return i;
    }

    static bool HaveSameTimes(CurveKey[] a, CurveKey[] b)
    {
        var isSame = a.Length == b.Length;
        for (var i = 0; isSame && i < a.Length; i++)
            isSame = a[i].Time == b[i].Time;
        return isSame;
    }

    static bool IsStraight(ClipTrack track) => Array.TrueForAll(track.Curves, curve =>
    {
        for (var i = 1; i < curve.Length; i++)
        {
            var slope = (curve[i].Value - curve[i - 1].Value) / (curve[i].Time - curve[i - 1].Time);
            var allowed = 1e-4f * MathF.Max(1, MathF.Abs(slope));
            if (MathF.Abs(curve[i - 1].OutTangent - slope) > allowed || MathF.Abs(curve[i].InTangent - slope) > allowed)
                return false;
        }
        return true;
    });
}
