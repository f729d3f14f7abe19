/*
 * Turns an actor's gaze, through ZAnimLookAt or else HeadIK, to the weighted middle of what the
 * running clips look at. AsyncBind stores both on the track, where the mixer reads them, and
 * fetches the points for clips of type Point. On play the mixer takes a handle and notes the
 * original weights, in each frame it moves the handle and sets the weights, and on pause it puts
 * the noted weights back. After UnBind it finds neither and changes no weights.
 */
using DAraz;
using Magic;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;

namespace Cutscene;

// Clips that turn an actor's head and body to something. Those that overlap lead the look from one to the other.

public sealed class ActorLookatTrack : TrackAssetEx<ActorLookatMixer, ActorLookatBehaviour>, IAsyncSecondBindable
{
    [NonSerialized] public ZAnimLookAt? HumanIK;
    [NonSerialized] public HeadIK? GenericIK;

    public async VeltTask AsyncBind(ITrackBindHandler handler, ZCancelSource cancelSource)
    {
        if (handler.ActorOf(this) is not { } actor)
            return;
        (HumanIK, GenericIK) = (actor.HumanLookAt, actor.GenericIK);
        foreach (var clip in Clips)
            if (clip.Asset is ActorLookat { behaviour: { TargetType: ELookatTargetType.Point } look })
                look.Point = await handler.FollowPoint(look.LookAtModel, look.LookAtMount, cancelSource);
    }

    public void UnBind() => (HumanIK, GenericIK) = (null, null);
}

public sealed class ActorLookat : PlayableAssetEx<ActorLookatBehaviour>
{
    public override ClipCaps Caps => ClipCaps.Blending;
}

[Serializable]
public sealed class ActorLookatBehaviour : PlayableBehaviourEx
{
    public ELookatTargetType TargetType;

    /// <summary>A point of an actor, which goes before the target.</summary>
    public string LookAtModel = "", LookAtMount = "";
    public ExposedReference<Transform> Target;

    /// <summary>How far the body turns, too.</summary>
    public float BodyWeight = 0.3f;

    [NonSerialized] public Transform? Point;

    /// <summary>
    /// A fetched point goes first; if there is none, or it is no longer alive, the reference is
    /// resolved anew at each call.
    /// </summary>
    internal Transform? Seen => Point is { } point && point ? point : Target.Resolve(director!);
}

[Serializable]
public sealed class ActorLookatMixer : PlayableBehaviourEx
{
    Transform? handle;
    float originalWeight, originalBodyWeight;
    bool isOn;

    ZAnimLookAt? Human => (track as ActorLookatTrack)!.HumanIK is { } look && look ? look : null;
    HeadIK? Creature => (track as ActorLookatTrack)!.GenericIK is { } look && look ? look : null;

    protected override void OnPlayableCreateCallback(Playable p) => (handle, isOn) = (null, false);

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        // A second play without a pause between would note weights that the clips have already
        // changed as the originals.
        if (isOn)
            return;
        isOn = true;
        if (Human is { } human)
        {
            handle = new Scenode(human.Name + "_HumanLookAtHandle").Transform;
            (human.Enabled, originalWeight, originalBodyWeight) = (true, human.LookAtWeight, human.LookAtBodyWeight);
            // Starts from 0, so the head does not turn to the new handle before a frame has placed
            // it.
            human.LookAtWeight = 0;
            human.LookAt = handle;
        }
        else if (Creature is { } creature)
        {
            (creature.Enabled, originalWeight) = (true, creature.Weight);
            creature.Active = true;
            handle = creature.LookAtHandle;
        }
    }

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        var (place, weight, body) = (Vector3.Zero, 0f, 0f);
        // Two clips at 0.25 and 0.75 that see X = 0 and X = 4 give a place of 3 and a weight of 1.
        // One alone at 0.5 that sees X = 4 gives 2 / 0.5 = 4, and only the weight is half.
        for (var i = 0; i < p.InputCount; i++)
            if (p.InputWeight(i) is > 0 and var share && p.Input(i).Behaviour<ActorLookatBehaviour>() is { } look && look.Seen is { } seen && seen)
                (place, weight, body) = (place + seen.Position * share, weight + share, body + look.BodyWeight * share);
        // Who begins or ends to look looks at one point all the time.
        if (weight > 0 && handle is { } point && point)
            point.Position = place / weight;
        SetWeight(weight, body);
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (!isOn)
            return;
        isOn = false;
        // This handle is the creature's own and must outlive the clip; only the one made for a
        // human is destroyed below.
        if (Creature is { } creature && Human is null)
        {
            creature.Weight = originalWeight;
            return;
        }
        if (Human is { } human)
        {
            human.ResetLookAt();
            (human.LookAtWeight, human.LookAtBodyWeight) = (originalWeight, originalBodyWeight);
        }
        if (handle is { } made && made)
            VeltObject.Destroy(made.Scenode);
        handle = null;
    }

    void SetWeight(float weight, float body)
    {
        // A body sum of 0, as when no clip has weight, brings the noted body weight instead. A
        // BodyWeight of 0.3 at half share gives 0.15.
        if (Human is { } human)
            (human.LookAtWeight, human.LookAtBodyWeight) = (weight, body == 0 ? originalBodyWeight : body);
        else if (Creature is { } creature)
            creature.Weight = weight;
    }
}
