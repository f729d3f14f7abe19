/*
 * Plays timeline clips through the AnimPlayer of an actor. AnimControllerTrack binds that player
 * and, for player characters, swaps clips for those of the right gender; UnBind puts the stored
 * ones back and releases the loaded ones. On each frame AnimControllerMixer keeps one state for
 * each clip with weight on the player's entry 0, led by the director's time. What the body played
 * before is kept in own and resumed when no clip is left or the mixer is reset.
 */
using DAraz;
using Magic;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Playback;
using VeltEngine.Timeline;
using ZResource;

namespace Cutscene;

// Clips that an actor's own player plays, so that all that hangs on it (steps, sounds, limbs) goes along.

public sealed class AnimControllerTrack : TrackAssetEx<AnimControllerMixer, AnimControllerBehaviour>, IAsyncBindable
{
    /// <summary>What the clips were stored with, where the player's gender wants another one.</summary>
    readonly List<(AnimController Clip, AnimationClip Stored, AnimationClip Loaded)> changed = [];

    /// <summary>
    /// The name of the track's group says which actor is meant; without a group or an actor nothing
    /// is bound.
    /// </summary>
    public async VeltTask AsyncBind(ITrackBindHandler handler, ZCancelSource cancelSource)
    {
        if (Group is not { } group || !group || await handler.LoadActorModelDataAsync(group.Name, cancelSource) is not { } actor)
            return;
        handler.director!.SetBinding(this, actor.ZAnimController?.AnimPlayer);
        if (actor is not { ActorType: EActorType.Player or EActorType.UnrealPlayer, Model: { } model })
            return;
        // For a model that is neither EF nor EM both strings are MaleStr. The test below asks for
        // a name that lacks the one and has the other, so nothing is changed then.
        var (own, other) = model.ModelGender == EModelGender.EF ? (handler.FemaleStr, handler.MaleStr) : (handler.MaleStr, model.ModelGender == EModelGender.EM ? handler.FemaleStr : handler.MaleStr);
        // The name decides, but the address is rewritten. If the strings were "_f" and "_m", a
        // female actor would get "walk_f" for "walk_m".
        foreach (var clip in Clips)
            if (clip.Asset is AnimController { Clip: { } stored } asset && stored && stored.Address is { } address && !stored.Name.Contains(own) && stored.Name.Contains(other))
                await Change(asset, stored, address.Replace(other, own), cancelSource);
    }

    public void UnBind()
    {
        foreach (var (clip, stored, loaded) in changed)
        {
            // A copy, since a foreach variable cannot be passed by ref. The asset is released even
            // if the clip has meanwhile got another animation, which is then left in place.
            var own = loaded;
            if (clip.Clip == loaded)
                clip.behaviour!.AnimationClip = stored;
            ZResLoader.Instance.ReleaseAsset(ref own!);
        }
        changed.Clear();
    }

    async VeltTask Change(AnimController asset, AnimationClip stored, string address, ZCancelSource cancelSource)
    {
        // If nothing could be loaded, the stored clip stays and UnBind has nothing to release.
        if (await ZResLoader.Instance.LoadAssetAsync<AnimationClip>(address, cancelSource.CreateToken(), allowFail: true) is not { } loaded)
            return;
        changed.Add((asset, stored, loaded));
        asset.behaviour!.AnimationClip = loaded;
    }
}

public sealed class AnimController : PlayableAssetEx<AnimControllerBehaviour>
{
    const string Unnamed = "(空)";

    public AnimationClip? Clip => behaviour?.AnimationClip;

    /// <summary>
    /// A length of 0, as for a missing clip, would leave nothing to play, so the base duration
    /// stands in.
    /// </summary>
    public override double Duration => TimelineUtil.GetAnimationClipLength(Clip) is var length && length > 0 ? length : base.Duration;

    public override ClipCaps Caps
    {
        get
        {
            var caps = ClipCaps.Extrapolation | ClipCaps.SpeedMultiplier | ClipCaps.Blending;
            if (Clip is not { } clip || !clip)
                return caps;
            if (!clip.IsEmpty)
                caps |= ClipCaps.ClipIn;
            // && binds before ||: 1 loops in any case, 0 only if the clip itself loops, and 2 does
            // not.
            return behaviour!.Loop == 1 || behaviour.Loop == 0 && clip.IsLooping ? caps | ClipCaps.Looping : caps;
        }
    }

    protected override void OnSetupClip(TimelineClip clip)
    {
        if (string.IsNullOrEmpty(clip.DisplayName))
            clip.DisplayName = Clip is { Name.Length: > 0 } own ? own.Name : Unnamed;
    }
}

[Serializable]
public sealed class AnimControllerBehaviour : PlayableBehaviourEx
{
    /// <summary>
    /// Read when a state is made; a change while the clip is showing appears only with its next
    /// state.
    /// </summary>
    public AnimationClip? AnimationClip;

    /// <summary>Runs by itself once it has begun, instead of being led.</summary>
    public bool PlayOnly;

    /// <summary>0 as the clip says, 1 yes, 2 no.</summary>
    public int Loop;
}

/// <summary>Has a state on the actor's player for each clip that is seen.</summary>
[Serializable]
public sealed class AnimControllerMixer : PlayableBehaviourEx
{
    Dictionary<AnimControllerBehaviour, ClipPlayState> states = [];
    AnimPlayer? player;
    /// <summary>What the body did by itself, and does again afterwards.</summary>
    PlayState? own;

    protected override void OnPlayableCreateCallback(Playable p) => (states, player, own) = ([], null, null);

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f) => Reset();

    protected override void OnPlayableDestroyCallback(Playable p)
    {
        // Reset leaves player set, which is still needed to switch off root motion.
        Reset();
        if (player is { } own && own)
            own.Animator.ApplyRootMotion = false;
    }

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        // While the body is hidden the states stay as they were; nothing is advanced or removed.
        if (playerData is not AnimPlayer bound || !bound.Scenode.ActiveInHierarchy || bound.Scenode.Layer == ZLayerUtils.LAYER_INVISIBLE)
            return;
        // Reset works on the old player, so it has to come before the new one is stored.
        if (player != bound)
            Reset();
        player = bound;
        var isMoved = false;
        // |= calls Show for every clip, even once isMoved is true; a short-circuiting || would
        // leave the later clips without an update.
        for (var i = 0; i < p.InputCount; i++)
            if (p.Input(i).Behaviour<AnimControllerBehaviour>() is { AnimationClip: { } clip } each && clip)
                isMoved |= Show(each, clip, p.InputWeight(i), f.SeekOccurred);
        // GoOn forgets own after playing it, so calling it on every empty frame restarts nothing.
        // If something else has started beside the clips, it becomes own and is silenced until
        // they are over.
        if (states.Count == 0)
            GoOn();
        else if (bound[0].Current is { Key: not AnimControllerBehaviour } other)
            (own = other).Weight = 0;
        if (bound.Animator.ApplyRootMotion != isMoved)
            bound.Animator.ApplyRootMotion = isMoved;
    }

    /// <returns>whether the clip takes the whole body along</returns>
    bool Show(AnimControllerBehaviour each, AnimationClip clip, float weight, bool isSought)
    {
        var isKnown = states.TryGetValue(each, out var state);
        // A state that is no longer valid is dropped here, and a new one is made on the next frame
        // if the clip still has weight.
        if (weight <= 0 || isKnown && !state!.IsValid)
        {
            state?.AttachTo(null);
            states.Remove(each);
            return false;
        }
        var time = (float)each.clip!.ToLocalTime(director!.Time);
        // A led state has speed 0 and gets its time from the director on each frame, set directly
        // after a seek and through PlayTo otherwise. With PlayOnly only the first time is given.
        if (!isKnown)
        {
            states.Add(each, state = new() { Clip = clip, Key = each, Speed = each.PlayOnly ? (float)each.clip.TimeScale : 0 });
            // The first takes the place of what the body did by itself; the others come beside it.
            if (states.Count == 1)
            {
                // Has to be read before Play, which puts the new state in its place.
                own = player![0].Current ?? own;
                player[0].Play(state);
            }
            else
                player![0].Add(state);
            state.Time = time;
        }
        else if (!each.PlayOnly && isSought)
            state!.Time = time;
        else if (!each.PlayOnly)
            state!.PlayTo(time);
        state!.Weight = weight;
        return clip.HasMotionCurves;
    }

    void Reset()
    {
        foreach (var state in states.Values)
            state.AttachTo(null);
        states.Clear();
        GoOn();
    }

    void GoOn()
    {
        if (own is { IsValid: true } && player is { } body && body)
            body[0].Play(own);
        own = null;
    }
}
