/*
 * Puts the actors of a cutscene on their stage and undoes it afterwards. SetActorBind walks
 * actorModelDict_, and Take prepares each model, hides the source model it stands for and hangs it
 * on its holder; ResetActorBind leads back through ResetActor and HandBack. An actor's OriginLayer
 * links the two ways: Take fills it and ResetActor clears it, so it also tells who is on stage.
 * The reset has to run before ClearActors, which empties the dictionary that both walks need.
 */
using Cutscene;
using DAraz;
using Orvex.Utility;
using Orvex.ZAnim;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame.Timeline;

// The actors take their places when the picture begins, and give the world back when it ends.
partial class TimelineController
{
    /// <summary>
    /// Keyed by the follower, so a transform has one target at a time. LateUpdate applies the
    /// entries each frame and passes over followers that are gone.
    /// </summary>
    readonly Dictionary<Transform, FollwBindData> followBindDict_ = [];

    /// <summary>The first that is asked for counts.</summary>
    public void FollowBind(Transform source, Transform target, Vector3 offsetPosition, Quaternion offsetRotation, bool isLocal, bool disableRotate) =>
        followBindDict_.TryAdd(source, new(target, offsetPosition, offsetRotation, isLocal, disableRotate));

    void SetActorBind()
    {
        if (!IsNew)
            BindPlayer();
        foreach (var actor in actorModelDict_.Values)
            if (actor is { Model: { } model, Scenode: { } body, Holder: { } place } && body && place)
                Take(actor, model, body);
    }

    void Take(ActorModelData actor, ZModel model, Scenode body)
    {
        TryGetActorSrcModel(actor.ActorType, actor.ActorEntId, actor.ActorId, out var source, out var entity);
        var isThing = actor.ActorType == EActorType.SceneObject;
        if (actor.ResetAnim)
        {
            model.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.EIdle, -1, default));
            model.SetAttrAnimUpper(null, EAttrSyncType.ESelf);
            model.CheckAttrChanged();
        }
        // Noted by the first Take alone: a second one would otherwise take the cutscene layer for
        // the origin, and the reset would leave the model there.
        actor.OriginLayer ??= model.GetAttrGoLayer();
        if (!actor.IsOfStage && actor.OriginLayer != ZLayerUtils.LAYER_SCENE_OBJECT)
            model.SetAttrGoLayer(ZLayerUtils.LAYER_CUTSCENE);
        model.AnimHeadComp?.PlayCurrentState();
        if (actor.WholeAnim is { } animator && animator)
            animator.CullingMode = actor.AnimatorCullingMode;
        if (EnableEyebrowOut)
            model.RenderComp?.SetBrowOutline(true);
        Mark(model, true);
        if (actor.ActorType != EActorType.DialogueModel)
            model.SetAttr(EModelDynamicBoneEnabled, !actor.DisableDynamicBone);
        if (!actor.IsOfStage)
            TimelineUtil.SetModelActive(model, true, isThing, null);
        model.CheckAttrChanged();
        if (source != null)
        {
            Mark(source, true);
            TimelineUtil.SetModelActive(source, false, isThing, entity);
            source.CheckAttrChanged();
        }
        actor.SetParentToHolder(false, true, actor.ActorType == EActorType.DialogueModel);
        // Comes after the parenting, so that the source's position has the last word over the
        // place the holder gave.
        if (actor.StayOriginPos && source?.ModelGoComp is { } at)
            body.Transform.Position = at.Position;
        if (actor.StayOriginRot && source?.ModelGoComp is { } turned)
            body.Transform.Rotation = turned.Rotation;
        ResetScale(model);
    }

    void ResetActorBind()
    {
        if (!IsNew)
            ResetPlayer();
        foreach (var actor in actorModelDict_.Values)
            ResetActor(actor);
    }

    /// <summary>Whose looks he had is shown again, even if he himself is gone by now.</summary>
    void ResetActor(ActorModelData actor)
    {
        // No noted layer means that Take has not run or that the reset is already done, so a
        // second call changes nothing.
        if (actor.OriginLayer is not { } layer)
            return;
        actor.OriginLayer = null;
        TryGetActorSrcModel(actor.ActorType, actor.ActorEntId, actor.ActorId, out var source, out var entity);
        var isThing = actor.ActorType == EActorType.SceneObject;
        if (actor is { Model: { ModelGoComp: { } at } model, Scenode: { } body } && body)
        {
            actor.SetParent(null, true, false);
            // Moves the source while it is still hidden; it is shown at the end of the method, so
            // it does not appear at its old place first.
            HandBack(actor, at, source);
            ResetScale(model);
            if (!ZModelHelper.InEyeLook(model))
                ZModelHelper.MoveEyes(model, EAnimHeadLayerAdj.AdjEILayer, default);
            if (actor.DisableDynamicBone)
                model.SetAttr(EModelDynamicBoneEnabled, true);
            if (EnableEyebrowOut)
                model.RenderComp?.SetBrowOutline(false);
            Mark(model, false);
            if (!actor.IsOfStage)
            {
                model.SetAttrGoLayer(layer);
                TimelineUtil.SetModelActive(model, false, isThing, null);
            }
            model.CheckAttrChanged();
        }
        if (source == null)
            return;
        Mark(source, false);
        TimelineUtil.SetModelActive(source, true, isThing, entity);
        source.CheckAttrChanged();
    }

    /// <summary>Who goes along stays where the actor ends, or where the story wants him.</summary>
    void HandBack(ActorModelData actor, ModelGoCompBase at, ZModel? source)
    {
        // Three ways: without SyncPosToServer the model's transform is reset; for the player the
        // source is led to StopPos and StopRot; for others one synced place goes to both the actor
        // and its source, and if none is found neither moves.
        if (!actor.SyncPosToServer)
            at.ResetGoTransPositionAndRotation();
        else if (actor.ActorType == EActorType.Player)
        {
            CutsceneManager.Instance.SyncPlayerPos(id);
            if (source != null)
                Lead(source, actor.StopPos, actor.StopRot, true);
        }
        else if (CutsceneManager.Instance.TryGetActorSyncPos(id, actor, out var position, out var rotation))
            foreach (var go in (ReadOnlySpan<ModelGoCompBase?>)[at, source?.ModelGoComp])
                if (go != null)
                    (go.Position, go.Rotation) = (position, rotation);
    }

    /// <summary>Models that others have brought stay theirs.</summary>
    void ClearActors()
    {
        foreach (var actor in actorModelDict_.Values)
            GiveBack(actor);
        actorModelDict_.Clear();
    }

    /// <summary>
    /// The callback runs for models of others too, since it comes before the check of ownership.
    /// Remove fails once a model is out of the list, so two actors sharing a model that is listed
    /// once do not recycle it twice.
    /// </summary>
    void GiveBack(ActorModelData actor)
    {
        actor.OnModelRecycle?.Invoke();
        if (actor is not { IsOwned: true, Model: { } model } || !loadedModelList_.Remove(model))
            return;
        actor.Model = null;
        GiveBack(model);
    }

    /// <summary>Somebody else may get its body.</summary>
    static void GiveBack(ZModel model)
    {
        model.HairComp?.ResetBody();
        model.PinchComp?.ResetBody();
        ZModelManager.Instance.RecycleModel(model);
    }

    /// <summary>Entities go where their actors go.</summary>
    void SyncReferenceActor()
    {
        foreach (var actor in actorModelDict_.Values)
            if (actor is { SyncPosToServer: true, Scenode: { } body } && body && TryGetActorSrcModel(actor.ActorType, actor.ActorEntId, actor.ActorId, out var source, out _))
                Lead(source!, body.Transform.Position, body.Transform.Rotation, false);
    }

    /// <summary>
    /// A source without a host that can move stays where it is, without an error. HandBack asks for
    /// the ground at the end; SyncReferenceActor does not, so the actor's own height is passed on.
    /// </summary>
    static void Lead(ZModel source, Vector3 position, Quaternion rotation, bool isStickGround)
    {
        if (source.Host?.MoveModuleComp?.MoveComp is not { } mover)
            return;
        mover.SimpleMove(position, isStickGround, false, 0);
        mover.SimpleRot(rotation);
        mover.SimpleMoveGo(isStickGround);
        mover.SimpleRotGo(default);
    }

    /// <summary>
    /// Only sets the attributes; the callers run CheckAttrChanged afterwards, when their other
    /// changes are in as well.
    /// </summary>
    static void Mark(ZModel model, bool isIn)
    {
        model.SetAttr(EResetPinchComp, false);
        model.SetAttr(EInCutScene, isIn);
    }

    /// <summary>
    /// Uses one factor for all three axes: a final scale of 1.2 gives (1.2, 1.2, 1.2). Both callers
    /// run it after changing the parent, which can alter the local scale.
    /// </summary>
    static void ResetScale(ZModel model)
    {
        if ((model.ModelGoComp as ModelGoComp)?.UGo is { } body && body)
            body.Transform.LocalScale = Vector3.One * model.GetAttrGoScaleFinal();
    }
}
