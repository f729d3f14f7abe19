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
    public bool IgnoreTargetRotation;

    [NonSerialized] public Transform? Target;
}

/// <summary>Has one handle for the limb, between the targets of all clips that run.</summary>
[Serializable]
public sealed class ActorLimbIKMixer : PlayableBehaviourEx
{
    Transform? handle;

    /// <summary>Null while it leads none.</summary>
    ZAnimIK? limbs;

    ActorLimbIKTrack Limb => (ActorLimbIKTrack)track!;

    protected override void OnPlayableCreateCallback(Playable p) => (handle, limbs) = (null, null);

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        if (limbs is not null || Limb.AnimIK is not { } own || !own)
            return;
        limbs = own;
        handle = new Scenode($"{own.Name}_{Limb.LimbType}IKHandle").Transform;
        Originals.Keep(own, own.RememberIKType);
        (own.Enabled, own.IKType) = (true, EAnimIKType.ECutscene);
        own.SetTarget(Limb.LimbType, handle, 0);
        own.BeforeUpdateCutsceneIK += UpdateIK;
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (limbs is not { } own)
            return;
        own.SetTarget(Limb.LimbType, null, 0);
        own.BeforeUpdateCutsceneIK -= UpdateIK;
        Originals.Restore(own);
        if (handle is { } made && made)
            VeltObject.Destroy(made.Scenode);
        (handle, limbs) = (null, null);
    }

    // The animation may have set another kind meanwhile.
    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        if (limbs is { } own && own && own.IKType != EAnimIKType.ECutscene)
            own.IKType = EAnimIKType.ECutscene;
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
        limbs!.SetTarget(Limb.LimbType, own, total);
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
public sealed class DisableIKBehaviour : ChangeBehaviour
{
    public ExposedReference<Transform> Target;

    private protected override object? Changed => Limbs;

    ZAnimIK? Limbs => (track as DisableIKTrack)!.HumanIK is { } limbs && limbs ? limbs : null;

    private protected override System.Action Remember() => Limbs!.RememberIKType();

    private protected override void Change()
    {
        if (Limbs is { } limbs && limbs.IKType != EAnimIKType.ENone)
            limbs.IKType = EAnimIKType.ENone;
    }
}

static class LimbTypes
{
    /// <returns>brings back the present one</returns>
    public static System.Action RememberIKType(this ZAnimIK limbs)
    {
        var type = limbs.IKType;
        return () =>
        {
            if (limbs)
                limbs.IKType = type;
        };
    }
}
