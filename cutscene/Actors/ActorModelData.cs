/*
 * Collects, once and at construction, the parts of an actor's model that a cutscene works with:
 * animators, IK components, the holder and the settings of the binding. Tracks read these fields
 * instead of searching the model again; AnimControllerTrack takes the player from ZAnimController,
 * and FollowTrack finds the ActorFollow on Holder. Holder is the place and Scenode the body, and
 * the methods at the end move the body relative to that place or to the ground. Nearly all
 * references may be null, so callers have to test them.
 */
using Cutscene;
using DAraz;
using VeltEngine;

namespace Orvex.ZGame.Timeline;

/// <summary>Who plays a part, with all that moves him, and what he gets back afterwards.</summary>
public sealed class ActorModelData
{
    public readonly string ActorName;
    public readonly EActorType ActorType;
    public readonly EModelLod LodLevel;
    public readonly int ActorId, ActorEntId;
    public readonly AnimatorCullingMode AnimatorCullingMode;

    /// <summary>Null once somebody else may have it.</summary>
    public ZModel? Model;

    public readonly Scenode? Scenode;
    public readonly Animator? WholeAnim, HeadAnim, HairAnim, RightWeaponAnim, LeftWeaponAnim;

    /// <summary>Carries the place to stand.</summary>
    public readonly Animator? TraceAnim;

    /// <summary>
    /// Set to Generic only together with GenericIK; otherwise it keeps the enum's default, even if
    /// there is no look-at component at all.
    /// </summary>
    public readonly EActorIKType IKType;
    public readonly ZAnimIK? HumanIK;
    public readonly ZAnimLookAt? HumanLookAt;
    public readonly HeadIK? GenericIK;
    /// <summary>
    /// All false if the body was already gone at construction, whatever the binding says.
    /// </summary>
    public readonly bool SyncPosToServer, StayOriginPos, StayOriginRot, DisableDynamicBone, PauseKinetor, ResetAnim;
    public readonly ZAnimController? ZAnimController;
    public readonly Transform? Holder;

    /// <summary>Null until the cutscene has changed it.</summary>
    public int? OriginLayer;

    /// <summary>Where he stood when the cutscene stopped.</summary>
    public Vector3 StopPos;
    public Quaternion StopRot = Quaternion.Identity;

    /// <summary>Tracks that changed the model put it right before it goes.</summary>
    public Action? OnModelRecycle;

    public ActorModelData(ExtraBindingActor actorInfo, ZModel model)
    {
        ActorName = actorInfo.EditorData.Name ?? "";
        (ActorType, ActorId, ActorEntId, Model) = (actorInfo.ActorType, actorInfo.ModelId, actorInfo.EntId, model);
        (AnimatorCullingMode, LodLevel) = (actorInfo.AnimatorCullingMode, actorInfo.LodLevel);
        // A model without a ModelGoComp is refused with an exception, whereas one whose body is
        // missing or destroyed is accepted.
        Scenode = (model.ModelGoComp as ModelGoComp ?? throw new InvalidOperationException($"{model} has no body for a cutscene.")).UGo;
        // From here on everything needs the body. Without it only the name, type, ids, model,
        // culling mode and LOD are filled in, and the rest keeps its defaults.
        if (Scenode is null || !Scenode)
            return;
        Holder = actorInfo.Holder;
        // The animator sits on the holder's parent, so a holder at the top of the hierarchy leaves
        // TraceAnim null.
        if (Holder is { Parent: { } trace } && Holder)
            TraceAnim = trace.Scenode.GetComponent<Animator>();
        ZAnimController = (model.AnimComp as AnimComp)?.Controller;
        WholeAnim = ZAnimController?.AnimPlayer.Animator;
        HeadAnim = AnimatorOf(model.HeadComp?.HeadScenode);
        HairAnim = AnimatorOf(model.HairComp?.HairScenode);
        HumanIK = Scenode.GetComponent<ZAnimIK>();
        HumanLookAt = Scenode.GetComponent<ZAnimLookAt>();
        // HeadIK is looked for only where there is no ZAnimLookAt, so GenericIK and HumanLookAt
        // are never both set.
        if (HumanLookAt is null && (GenericIK = Scenode.GetComponent<HeadIK>()) is not null)
            IKType = EActorIKType.Generic;
        (SyncPosToServer, StayOriginPos, StayOriginRot) = (actorInfo.SyncPosToServer, actorInfo.StayOriginPos, actorInfo.StayOriginRot);
        (DisableDynamicBone, PauseKinetor, ResetAnim) = (actorInfo.DisableDynamicBone, actorInfo.PauseKinetor, actorInfo.ResetAnim);
        RightWeaponAnim = AnimatorOf(model.MountComp?.GetModelScenode(EAttrModelType.EModelCMountWeaponR));
        LeftWeaponAnim = AnimatorOf(model.MountComp?.GetModelScenode(EAttrModelType.EModelCMountWeaponL));
    }

    /// <summary>His model belongs to a stage of the screens, which shows and moves it.</summary>
    public bool IsOfStage => ActorType is EActorType.UnrealModel or EActorType.UnrealPlayer or EActorType.GenericModel;

    /// <summary>His model was made for this cutscene.</summary>
    public bool IsOwned => ActorType <= EActorType.SceneObject;

    public override string ToString() => $"ActorName:{ActorName} ActorType:{ActorType} ActorId:{ActorId} ActorEntId:{ActorEntId}";

    /// <summary>
    /// Has to run while the body still exists. For an actor without SyncPosToServer nothing is
    /// recorded, and StopPos and StopRot keep zero and identity.
    /// </summary>
    public void RecordStopPos()
    {
        if (SyncPosToServer && Scenode is { } body && body)
            (StopPos, StopRot) = (body.Transform.Position, body.Transform.Rotation);
    }

    public void SetParent(Transform? parent, bool worldPositionStays, bool resetTrans) => Scenode?.SetParent(parent, worldPositionStays, resetTrans);

    /// <summary>
    /// The parent comes first, because the ground is searched from the position the body has after
    /// the move.
    /// </summary>
    public void SetParentToHolder(bool worldPositionStays, bool resetTrans, bool attachToGround)
    {
        SetParent(Holder, worldPositionStays, resetTrans);
        if (attachToGround)
            AttachToGround();
    }

    /// <summary>Stays where he is over a hole.</summary>
    public void AttachToGround()
    {
        if (Scenode is { } body && body && ZPhysics.TryGetGroundStickPoint(body.Transform.Position, out var ground, true))
            body.Transform.Position = ground;
    }

    /// <summary>
    /// Takes over the holder's world position and rotation without changing the parent, so it also
    /// works for a body that hangs elsewhere.
    /// </summary>
    public void RefreshModelPos()
    {
        if (Scenode is { } body && body && Holder is { } place && place)
            body.Transform.SetPositionAndRotation(place.Position, place.Rotation);
    }

    /// <summary>
    /// Null as soon as one link is missing, also for a part of another kind than ZModelScenode.
    /// </summary>
    static Animator? AnimatorOf(ZModelScenodeBase? part) => (part as ZModelScenode)?.UGo?.GetComponent<Animator>();
}
