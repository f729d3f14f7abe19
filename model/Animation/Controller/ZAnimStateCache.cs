using DAraz;
using DAraz.Timer;
using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

/// <summary>
/// The playing states of one body, by the clip's name or the transition that they were made for. One that nobody asked for in a
/// while, and that cannot be seen any more, is given up.
/// </summary>
/// <param name="forget">hears of states that are given up</param>
public sealed class ZAnimStateCache(PlayNode root, Action<PlayState>? forget = null)
{
    const ulong RECYCLE_STATE_CACHE_INTERVAL = 5000;

    readonly Dictionary<object, Entry> stateCacheDict_ = [];

    public bool TryGetClipState(string clipName, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out PlayState? state)
    {
        var isKnown = stateCacheDict_.TryGetValue(clipName, out var entry);
        state = entry?.Use();
        return isKnown;
    }

    /// <summary>It keeps the clip as long as the state.</summary>
    public PlayState? GetOrCreateClipState(string? clipName, AnimationClip? clip)
    {
        if (string.IsNullOrEmpty(clipName) || !clip)
            return null;
        if (TryGetClipState(clipName, out var known))
            return known;
        ZAnimClipManager.Instance.RetainClip(clip);
        return Add(clipName, new ClipPlayState { Clip = clip, Key = clip }, clip);
    }

    /// <returns>null for a transition that has nothing to play, with an error if a clip is missing</returns>
    public PlayState? GetOrCreateTransitionState(PlayTransition? transition)
    {
        if (transition == null)
            return null;
        if (stateCacheDict_.TryGetValue(transition, out var entry))
            return entry.Use();
        if (Make(transition) is not { } state)
            return null;
        (state.Key, state.Speed) = (transition, transition.Speed);
        return Add(transition, state, null);
    }

    public void Clear()
    {
        foreach (var entry in stateCacheDict_.Values)
            entry.Release();
        stateCacheDict_.Clear();
    }

    static PlayState? Make(PlayTransition transition)
    {
        switch (transition)
        {
            case ClipTransition { Clip: { } clip } when clip:
                return new ClipPlayState { Clip = clip };
            case LinearMixTransition { Animations.Length: > 0 } line:
                return Mix(line, new LinearMixState { Thresholds = line.Thresholds, Parameter = line.DefaultParameter }, line.Animations, line.Speeds);
            case PlaneMixTransition { Animations.Length: > 0 } plane:
                PlaneMixState mix = plane.Kind == PlaneMixKind.Cartesian ? new CartesianMixState() : new DirectionalMixState();
                (mix.Thresholds, mix.Parameter) = (plane.Thresholds, plane.DefaultParameter);
                return Mix(plane, mix, plane.Animations, plane.Speeds);
            case ClipTransition:
                ZDebug.LogError("clip is null, transition={0}", transition);
                return null;
            default:
                return null;
        }
    }

    static MixPlayState? Mix(PlayTransition transition, MixPlayState mix, AnimationClip?[] clips, float[] speeds)
    {
        for (var i = 0; i < clips.Length; i++)
        {
            if (clips[i] is not { } clip || !clip)
            {
                ZDebug.LogError("states[{0}] is null, transition={1}", i, transition);
                return null;
            }
            mix.SetChild(i, new ClipPlayState { Clip = clip, Key = clip, Speed = i < speeds.Length ? speeds[i] : 1 });
        }
        return mix;
    }

    PlayState Add(object key, PlayState state, AnimationClip? clip)
    {
        state.AttachTo(root);
        return (stateCacheDict_[key] = new Entry(this, key, state, clip)).Use();
    }

    sealed class Entry
    {
        readonly ZAnimStateCache owner;
        readonly object key;
        readonly PlayState state;
        readonly AnimationClip? clip;
        readonly ZTimerCallback0 check;
        ulong timer, lastUse;

        public Entry(ZAnimStateCache owner, object key, PlayState state, AnimationClip? clip)
        {
            (this.owner, this.key, this.state, this.clip, check) = (owner, key, state, clip, Check);
            timer = ZTimer.GloabalTimer.Schedule(check, RECYCLE_STATE_CACHE_INTERVAL);
        }

        public PlayState Use()
        {
            lastUse = ZTimer.GloabalTimer.Now;
            return state;
        }

        public void Release()
        {
            ZTimer.GloabalTimer.Cancel(ref timer);
            state.AttachTo(null);
            if (clip is not null)
                ZAnimClipManager.Instance.ReleaseClip(clip);
            owner.Forget(state);
        }

        void Check()
        {
            var unused = ZTimer.GloabalTimer.Now - lastUse;
            if (unused < RECYCLE_STATE_CACHE_INTERVAL || state.IsActive || !state.IsStopped)
            {
                timer = ZTimer.GloabalTimer.Schedule(check, unused < RECYCLE_STATE_CACHE_INTERVAL ? RECYCLE_STATE_CACHE_INTERVAL - unused : RECYCLE_STATE_CACHE_INTERVAL);
                return;
            }
            owner.stateCacheDict_.Remove(key);
            Release();
        }
    }

    void Forget(PlayState state) => forget?.Invoke(state);
}
