/*
 * Builds the mixer of the track from mixBehav, then replaces that field with the behaviour the
 * playable holds, so that Init and OnCreateMixer reach the one that runs. Afterwards each clip
 * whose asset is a PlayableAssetEx of the same Behav is prepared with director, track and clip.
 */
using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

/// <summary>A track that also has a behaviour of its own, which hears of all its clips.</summary>
public abstract class TrackAssetEx<Mixer, Behav> : TrackAsset where Mixer : PlayableBehaviourEx, new() where Behav : PlayableBehaviourEx, new()
{
    public Mixer mixBehav = new();
    [NonSerialized] public Scenode? controller;

    public sealed override Playable CreateTrackMixer(PlayableGraph g, Scenode owner, int inputs)
    {
        var director = owner.GetComponent<TimelineDirector>();
        var mixer = ScriptPlayable.Create(g, mixBehav, inputs);
        mixBehav = mixer.Behaviour<Mixer>()!;
        mixBehav.Init(director, this, null);
        OnCreateMixer(director, controller, mixBehav);
        foreach (var clip in Clips)
            (clip.Asset as PlayableAssetEx<Behav>)?.Prepare(director, this, clip);
        return mixer;
    }

    protected virtual void OnCreateMixer(TimelineDirector? director, Scenode? controller, Mixer behaviour) { }
}
