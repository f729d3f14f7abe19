/*
 * Hands each clip of a fitting kind its director and track while the mixer is created, then lets
 * the subclass add its own work through OnCreateMixer.
 */
using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

/// <summary>A track whose clips know their place before they are played.</summary>
public abstract class TrackAssetEx<Behav> : TrackAsset where Behav : PlayableBehaviourEx, new()
{
    public sealed override Playable CreateTrackMixer(PlayableGraph g, Scenode owner, int inputs)
    {
        var director = owner.GetComponent<TimelineDirector>();
        var mixer = base.CreateTrackMixer(g, owner, inputs);
        foreach (var clip in Clips)
            (clip.Asset as PlayableAssetEx<Behav>)?.Prepare(director, this, clip);
        // Comes after the loop, so that overrides find the clips already prepared.
        OnCreateMixer(director);
        return mixer;
    }

    protected virtual void OnCreateMixer(TimelineDirector? director) { }
}
