/*
 * Behaviour that plays a PlayableAsset and controls its time, wrap and graph. It is also the
 * IReferenceTable for exposed references, and it separately binds tracks to objects.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public sealed class TimelineDirector : Behaviour, IReferenceTable
{
    /// <summary>
    /// May be null when nothing is assigned.
    /// </summary>
    public PlayableAsset? Asset { get; set; }
    public double Time { get; set; }
    public double InitialTime { get; set; }
    public double Duration => throw null!;
    public DirectorState State => throw null!;
    public DirectorWrap Wrap { get; set; }
    public bool PlayOnAwake { get; set; }
    public PlayableGraph Graph => throw null!;
    public void Play() => throw null!;
    public void Pause() => throw null!;
    public void Resume() => throw null!;
    public void Stop() => throw null!;
    public void Evaluate() => throw null!;
    public void RebuildGraph() => throw null!;
    public VeltObject? GetBinding(TrackAsset t) => throw null!;
    /// <summary>
    /// Bindings are keyed by track, unlike the string keys of SetReference, and null is accepted.
    /// </summary>
    public void SetBinding(TrackAsset t, VeltObject? o) => throw null!;
    /// <summary>
    /// Read known first: a null result alone does not show that the key is missing.
    /// </summary>
    public VeltObject? GetReference(string key, out bool known) => throw null!;
    public void SetReference(string key, VeltObject? o) => throw null!;
}
