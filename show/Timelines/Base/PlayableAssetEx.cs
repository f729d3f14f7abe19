using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

/// <summary>A clip that holds the settings of its behaviour, and later the behaviour that was made last.</summary>
public abstract class PlayableAssetEx<Behav> : PlayableAsset where Behav : PlayableBehaviourEx, new()
{
    public Behav? behaviour = new();
    [NonSerialized] public System.Action? onSetupClip;

    public sealed override Playable CreatePlayable(PlayableGraph g, Scenode owner)
    {
        if (behaviour == null)
            return default;
        var playable = ScriptPlayable.Create(g, behaviour, 1);
        behaviour = playable.Behaviour<Behav>()!;
        if (behaviour.director is null && owner)
            behaviour.director = owner.GetComponent<TimelineDirector>();
        OnCreatePlayable(g, owner, behaviour);
        onSetupClip?.Invoke();
        return playable;
    }

    /// <summary>What timelines that play already hold is theirs: the next one gets its own.</summary>
    internal void Prepare(TimelineDirector? director, TrackAsset track, TimelineClip clip)
    {
        if (behaviour is { IsPlayed: true })
            behaviour = (Behav)behaviour.Detach();
        behaviour?.Init(director, track, clip);
        OnSetupClip(clip);
    }

    protected virtual void OnCreatePlayable(PlayableGraph g, Scenode source, Behav behaviour) { }

    protected virtual void OnSetupClip(TimelineClip clip) { }
}
