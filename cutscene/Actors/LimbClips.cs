using Magic;
using Orvex;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;

namespace Cutscene;

// Clips that lead an actor's hands and feet, or leave them to his movements.

public sealed class ActorLimbIKTrack : TrackAssetEx<ActorLimbIKMixer, ActorLimbIKBehaviour>, ISecondBindable
{
    public LimbGoal LimbType;

    /// <summary>The limb turns as the clips say, whatever its target does.</summary>
    public bool IgnoreTargetRotation;

    [NonSerialized] public ZAnimIK? AnimIK;

    public void Bind(ITrackBindHandler handler)
    {
        if (handler.ActorOf(this) is not { } actor)
            return;
        AnimIK = actor.HumanIK;
        foreach (var clip in Clips)
            if (clip.Asset is ActorLimbIK { behaviour: { } limb })
                limb.Target = limb.TargetType == ELookatTargetType.Position ? limb.PositionHandle.Resolve(handler.director!)
                    : handler.TryGetActorModelData(limb.TargetModel, out var other) && other.Scenode?.GetComponent<ZTransCollect>()?.TryGetTransform(limb.TargetMount, out var bone) == true ? bone : null;
    }
}

public sealed class ActorLimbIK : PlayableAssetEx<ActorLimbIKBehaviour>
{
    public override ClipCaps Caps => ClipCaps.Blending;
}

[Serializable]
public sealed class ActorLimbIKBehaviour : PlayableBehaviourEx
{
    public ELookatTargetType TargetType;

    /// <summary>A bone or point of an actor, or a thing of the story.</summary>
    public string TargetModel = "", TargetMount = "";
    public ExposedReference<Transform> PositionHandle;

    /// <summary>Turns with the target unless it is one of the world.</summary>
    public bool IsWorldOffset;
    public Vector3 OffsetPosition, OffsetRotation;

    [NonSerialized] public Transform? Target;
}

/// <summary>Has one handle for the limb, between the targets of all clips that run.</summary>
[Serializable]
public sealed class ActorLimbIKMixer : PlayableBehaviourEx
{
    Transform? handle;
    System.Action? update;
    EAnimIKType originalIKType;

    ActorLimbIKTrack Limb => (ActorLimbIKTrack)track!;

    protected override void OnPlayableCreateCallback(Playable p) => (handle, update) = (null, null);

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        if (update != null || Limb.AnimIK is not { } limbs || !limbs)
            return;
        handle = new Scenode($"{limbs.Name}_{Limb.LimbType}IKHandle").Transform;
        (limbs.Enabled, originalIKType, limbs.IKType) = (true, limbs.IKType, EAnimIKType.ECutscene);
        limbs.SetTarget(Limb.LimbType, handle, 0);
        limbs.BeforeUpdateCutsceneIK += update = UpdateIK;
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (update == null)
            return;
        if (Limb.AnimIK is { } limbs && limbs)
        {
            limbs.IKType = originalIKType;
            limbs.SetTarget(Limb.LimbType, null, 0);
            limbs.BeforeUpdateCutsceneIK -= update;
        }
        if (handle is { } made && made)
            VeltObject.Destroy(made.Scenode);
        (handle, update) = (null, null);
    }

    // The animation may have set another kind meanwhile.
    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        if (update != null && Limb.AnimIK is { } limbs && limbs && limbs.IKType != EAnimIKType.ECutscene)
            limbs.IKType = EAnimIKType.ECutscene;
    }

    /// <summary>Once the targets have their poses of this frame.</summary>
    void UpdateIK()
    {
        if (!Self.IsValid() || handle is not { } own || !own)
            return;
        var (place, angles, total) = (Vector3.Zero, Vector3.Zero, 0f);
        for (var i = 0; i < Self.InputCount; i++)
        {
            if (Self.InputWeight(i) is not (> 0 and var weight) || Self.Input(i).Behaviour<ActorLimbIKBehaviour>() is not { Target: { } target } clip || !target)
                continue;
            place += (target.Position + (clip.IsWorldOffset ? clip.OffsetPosition : target.Rotation * clip.OffsetPosition)) * weight;
            angles += (clip.OffsetRotation + (Limb.IgnoreTargetRotation ? default : target.Rotation.EulerAngles)) * weight;
            total += weight;
        }
        if (total > 0)
            own.SetPositionAndRotation(place / total, Quaternion.Euler(angles / total));
        Limb.AnimIK!.SetTarget(Limb.LimbType, own, total);
    }
}

public sealed class DisableIKTrack : TrackAssetEx<DisableIKBehaviour>, ISecondBindable
{
    [NonSerialized] public ZAnimIK? HumanIK;

    public void Bind(ITrackBindHandler handler) => HumanIK = handler.ActorOf(this) is { IKType: EActorIKType.Human } actor ? actor.HumanIK : null;
}

public sealed class DisableIKClip : PlayableAssetEx<DisableIKBehaviour>;

/// <summary>The animation may switch limbs on again meanwhile, so they are switched off in each frame.</summary>
[Serializable]
public sealed class DisableIKBehaviour : PlayableBehaviourEx
{
    EAnimIKType? originalIKType;

    ZAnimIK? Limbs => (track as DisableIKTrack)!.HumanIK is { } limbs && limbs ? limbs : null;

    protected override void OnPlayableCreateCallback(Playable p) => originalIKType = null;

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f) => originalIKType = Limbs?.IKType;

    protected override void PrepareFrameCallback(Playable p, FrameInfo f)
    {
        if (originalIKType != null && Limbs is { } limbs && limbs.IKType != EAnimIKType.ENone)
            limbs.IKType = EAnimIKType.ENone;
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (originalIKType is { } original && Limbs is { } limbs)
            limbs.IKType = original;
        originalIKType = null;
    }
}
