/*
 * Chooses the point a model looks at and says whether head and eyes may turn. FindTarget tries
 * what was set from outside, then a chosen model, then the place in the NPC's row. Asking has
 * effects: PointOfModel may forget a vanished model, choose the player or bind a bone, and
 * IsInterested remembers its roll.
 */
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// What the model looks at in this frame.
partial class AnimLookAtCompBase
{
    const float SeesPlayer = 20;

    bool modelInField_, autoLookAtModelSkiped_;

    /// <summary>
    /// The player is exempt from the level of detail; others stop looking from ELod3 on.
    /// </summary>
    bool CanLook => !lookAtDisabled_ && (Model.IsPlayer || CurrentLod < EModelLod.ELod3);
    bool CanTurnHead => CanLook && !Model.GetAttrLookAtHeadClose();
    bool CanTurnEyes => CanLook && (Model.InDialogue || Npc is { IsEyesLookAt: true } || Model.GetAttrLookAtEyeOpen());

    EActorState ActorState => (EActorState)(Model.Host?.GetLocalAttrState() ?? 0);

    Vector3? FindTarget() => main.In(Model) ?? PointOfModel() ?? PointOfPlace();

    /// <summary>That of the model looked at; people of the place take to the player by themselves.</summary>
    Vector3? PointOfModel()
    {
        // Forgetting a vanished model lets the next step choose the player again.
        if (lookAtModelUuid_ != 0 && !ZModelManager.Instance.TryGetModel(lookAtModelUuid_, out _))
            ResetMain();
        if (lookAtModelUuid_ == 0 && Npc is { LookAtPlayer.Length: > 0 } npc && (ActorState == EActorState.ActorStateInteraction || npc.LookAtPlayerPercent > 0) && ZEntityMgr.Instance.PlayerEnt?.Model is { } player)
            SetLookAt(player.ModelUuid, npc.LookAtPlayer);
        if (lookAtModelUuid_ == 0 || !ZModelManager.Instance.TryGetModel(lookAtModelUuid_, out var target))
            return null;
        // The bone is bound late and tried again in each call until the target has loaded; until
        // then there is no point.
        if (lookAtModelBone_.IsNotBound && !(target.Loaded && target.ModelGoComp?.TryBindTransform(lookAtModelMountName_, ref lookAtModelBone_) == true)
            || !lookAtModelBone_.TryGetPosition(out var point))
            return null;
        var isFree = ActorState is EActorState.ActorStateDefault or EActorState.ActorStateAction or EActorState.ActorStateInteraction;
        // A forced look skips both the state and the roll, but it still needs the bone.
        return Model.GetAttr<bool>(EAttrModelType.EModelForceLook) || isFree && IsInterested(point) ? LookAtUtil.ToLocal(Model, point) : null;
    }

    /// <summary>Decided once for each time that somebody comes near.</summary>
    bool IsInterested(Vector3 point)
    {
        if (Model.EntType != EEntityType.EntNpc)
            return true;
        // Leaving the field clears the flag, so the next approach is rolled anew.
        if (!LookAtUtil.InNpcField(Model, lookAtModelUuid_, point))
            return modelInField_ = false;
        if (ActorState == EActorState.ActorStateInteraction)
            return true;
        // With LookAtPlayerPercent 30 a roll of 31 or more skips the look. The result holds until
        // the model leaves the field; rolling in each update would make the head twitch.
        if (!modelInField_)
            (modelInField_, autoLookAtModelSkiped_) = (true, Npc is { } npc && EngineRandom.Range(0, 101) > npc.LookAtPlayerPercent);
        return !autoLookAtModelSkiped_;
    }

    /// <summary>A place that people look at while the player is near.</summary>
    Vector3? PointOfPlace() =>
        Npc is { } npc && npc.LookAtPosition != Vector3.Zero && ActorState is EActorState.ActorStateDefault or EActorState.ActorStateAction
        && ZEntityMgr.Instance.PlayerEnt?.Model?.ModelGoComp is { } player && Vector3.Distance(player.Position, Model.ModelGoComp?.Position ?? default) < SeesPlayer ? Npc!.LookAtPosition : null;
}
