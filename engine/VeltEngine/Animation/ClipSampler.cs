using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>The tracks of a clip in the form that poses are made from.</summary>
sealed class ClipSampler
{
    [ThreadStatic] static Vector128<float>[]? values;

    readonly ClipTrack[] tracks;
    readonly TrackGroup[] groups;
    // Where the numbers of a track have keys of their own, or steps, its curves are read one by one.
    readonly int[] single;

    public ClipSampler(ClipTrack[] tracks)
    {
        this.tracks = tracks;
        var all = Enumerable.Range(0, tracks.Length).ToLookup(i => TrackGroup.Takes(tracks[i]));
        single = [.. all[false]];
        groups = [.. all[true].GroupBy(i => tracks[i], TrackGroup.Together).Select(group => new TrackGroup(tracks, [.. group]))];
    }

    /// <summary>One for each track. They hold until this thread asks again.</summary>
    public ReadOnlySpan<Vector128<float>> Evaluate(float time)
    {
        if (values == null || values.Length < tracks.Length)
            values = new Vector128<float>[tracks.Length];
        var into = values.AsSpan(0, tracks.Length);
        foreach (var group in groups)
            group.Evaluate(time, into);
        foreach (var i in single)
            into[i] = Skeleton.Pack(tracks[i].Evaluate(time));
        return into;
    }
}
