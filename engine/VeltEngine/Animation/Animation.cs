/*
 * Plays one clip at a time by name on layer 0 of an AnimPlayer beside it. The indexer wraps a clip
 * in a state on first request and keeps it under its name; Play hands that state to the layer.
 * IsPlaying and the restart test in Play then read the layer's current state.
 */
using VeltEngine.Playback;

namespace VeltEngine;

/// <summary>Clips that scripts play by name, one at a time.</summary>
public sealed class Animation : Behaviour
{
    [SerializeField] AnimationClip[] clips_ = [];
    readonly Dictionary<string, AnimationState> states = [];
    AnimPlayer? player;

    public AnimationClip[] Clips { get => clips_; set => clips_ = value; }

    public bool IsPlaying => Layer.Current is { IsPlaying: true } state && (state.IsLooping || state.NormalizedTime < 1);

    /// <summary>Null for names that it lacks.</summary>
    public AnimationState? this[string clip]
    {
        get
        {
            // A kept state wins over the array, so setting Clips later does not replace it.
            if (!states.TryGetValue(clip, out var state) && Array.Find(clips_, known => known && known.Name == clip) is { } found)
                states.Add(clip, state = new(found));
            return state;
        }
    }

    /// <summary>From its beginning, unless it plays already.</summary>
    public bool Play(string clip)
    {
        if (this[clip] is not { State: var state })
            return false;
        if (!ReferenceEquals(Layer.Current, state) || !IsPlaying)
            state.Time = 0;
        Layer.Play(state);
        return true;
    }

    public void Stop() => Layer.Stop();

    PlayLayer Layer
    {
        get
        {
            // Even a read of IsPlaying comes here and can add both components.
            if (player is null && GetComponent<Animator>() is null)
                Scenode.AddComponent<Animator>();
            return (player ??= GetComponent<AnimPlayer>() ?? Scenode.AddComponent<AnimPlayer>())[0];
        }
    }
}
