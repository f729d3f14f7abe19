using DAraz;
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

/// <summary>
/// The playing states of one body, by the clip's name or the transition that they were made for. One that nobody asked for in a
/// while, and that cannot be seen any more, is given up.
/// </summary>
/// <param name="forget">hears of states that are given up</param>
public sealed partial class ZAnimStateCache(PlayNode root, Action<PlayState>? forget = null)
{
    const ulong RECYCLE_STATE_CACHE_INTERVAL = 5000;

    const int Usual = 16;

    readonly Dictionary<object, StateData> stateCacheDict_ = new(Usual);

    public bool TryGetClipState(string clipName, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out PlayState? state)
    {
        var isKnown = stateCacheDict_.TryGetValue(clipName, out var data);
        state = data?.Use();
        return isKnown;
    }

    /// <summary>It keeps the clip as long as the state.</summary>
    public PlayState? GetOrCreateClipState(string? clipName, AnimationClip? clip)
    {
        if (string.IsNullOrEmpty(clipName) || !clip)
            return null;
        return TryGetClipState(clipName, out var known) ? known : Add(clipName, ZClipStateData.Rent(clip!, ownsClip: true));
    }

    /// <returns>null for a transition that has nothing to play, with an error if a clip is missing</returns>
    public PlayState? GetOrCreateTransitionState(PlayTransition? transition)
    {
        if (transition == null)
            return null;
        if (stateCacheDict_.TryGetValue(transition, out var known))
            return known.Use();
        if (Make(transition) is not { } data)
            return null;
        (data.State.Key, data.State.Speed) = (transition, transition.Speed);
        return Add(transition, data);
    }

    public void Clear()
    {
        foreach (var data in stateCacheDict_.Values)
            data.Recycle();
        stateCacheDict_.Clear();
    }

    static StateData? Make(PlayTransition transition)
    {
        switch (transition)
        {
            case ClipTransition { Clip: { } clip } when clip:
                return ZClipStateData.Rent(clip);
            case LinearMixTransition { Animations.Length: > 0 } line when IsComplete(line, line.Animations):
                var steps = MixStateData<LinearMixState>.Rent(line.Animations, line.Speeds);
                (steps.Mix.Thresholds, steps.Mix.Parameter) = (line.Thresholds, line.DefaultParameter);
                return steps;
            case PlaneMixTransition { Animations.Length: > 0 } plane when IsComplete(plane, plane.Animations):
                return plane.Kind == PlaneMixKind.Cartesian ? Spread<CartesianMixState>(plane) : Spread<DirectionalMixState>(plane);
            case ClipTransition:
                ZDebug.LogError("clip is null, transition={0}", transition);
                return null;
            default:
                return null;
        }
    }

    static StateData Spread<T>(PlaneMixTransition plane) where T : PlaneMixState, new()
    {
        var data = MixStateData<T>.Rent(plane.Animations, plane.Speeds);
        (data.Mix.Thresholds, data.Mix.Parameter) = (plane.Thresholds, plane.DefaultParameter);
        return data;
    }

    static bool IsComplete(PlayTransition transition, AnimationClip?[] clips)
    {
        for (var i = 0; i < clips.Length; i++)
            if (!clips[i])
            {
                ZDebug.LogError("states[{0}] is null, transition={1}", i, transition);
                return false;
            }
        return true;
    }

    PlayState Add(object key, StateData data)
    {
        stateCacheDict_[key] = data;
        data.State.AttachTo(root);
        return data.Keep(this, key);
    }

    void Forget(PlayState state) => forget?.Invoke(state);
}
