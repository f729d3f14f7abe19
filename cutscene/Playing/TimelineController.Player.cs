/*
 * Lets a clone of the player's model act in the player's place. PrepareActors takes over the
 * camera, loads the clone, binds the body and face tracks to its animators and loads the clips.
 * BindPlayer then shows the clone and hides the player, and ResetPlayer turns that round.
 * ForgetPlayer drops the references and has to come last, because ResetPlayer still reads them.
 */
using Cutscene;
using DAraz;
using Orvex.Utility;
using VeltEngine;
using VeltEngine.Camrig;
using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

// Cutscenes of the first kind have one actor, who looks like the player. Two tracks move his body and his face, and effects hang on his bones.
partial class TimelineController
{
    const string Character = "character", PointEnding = "_point", BodyTrack = "character_animation", FaceTrack = "emo_animation", Build = "pinch/pinchvalue/ch_m_skeleton_m";
    /// <summary>
    /// Taken is above free but below PausedPriority, so the camera held in a pause still goes
    /// first.
    /// </summary>
    const int TakenPriority = 10, FreePriority = 9;

    ZModel? playerModel_, playerCloneModel_;
    CamrigCameraBase? oldCamera_;
    Transform? cameraChild_;

    async VeltTask PrepareActors(ZCancelSource cancelSource)
    {
        var begun = turn;
        TakeCamera();
        foreach (var track in TimelineAsset?.OutputTracks.ToArray() ?? [])
        {
            if (track is not AnimationTrack || track.Name is not (BodyTrack or FaceTrack))
                continue;
            if (ZEntityMgr.Instance.PlayerEnt?.Model is not { } player)
            {
                ZDebug.LogError("Player Entity is null");
                continue;
            }
            playerModel_ = player;
            // Both tracks share one clone, which is loaded for the first of them and kept for
            // later calls until ForgetPlayer.
            playerCloneModel_ ??= await LoadActorZModel(new(), player, cancelSource);
            EnsureStill(begun);
            if (playerCloneModel_ is not { } clone)
                continue;
            if (track.Name == FaceTrack)
            {
                // The face has an animator of its own on the head. The names of its clips are made
                // with the prefixes of the player's model, not the clone's.
                director!.SetBinding(track, (clone.HeadComp?.HeadScenode as ZModelScenode)?.UGo?.GetComponent<Animator>());
                CheckFaceClips(track, player);
                continue;
            }
            director!.SetBinding(track, BodyOf(clone)?.GetComponent<Animator>());
            var character = FindChildRecursively(Transform, Character);
            // Each child whose name ends in "_point" follows the bone of the clone that Hold finds
            // under the child's full name. Children without such a bone are left alone.
            for (var i = 0; i < character?.ChildCount; i++)
                if (character.GetChild(i) is var point && point.Scenode.Name.EndsWith(PointEnding) && await Hold(point.Scenode.Name, clone, cancelSource) is { } bone)
                    FollowBind(point, bone, default, Quaternion.Identity, false, false);
        }
        // Comes after the loop, when all face clips have been queued.
        await LoadWantedClips(cancelSource);
        await LoadIdle(cancelSource);
    }

    /// <summary>What hangs on the cutscene's own camera hangs on the player's meanwhile.</summary>
    void TakeCamera()
    {
        oldCamera_ = Scenode.GetComponentInChildren<CamrigCameraBase>(true);
        if (Scenode.GetComponentInChildren<Camera>() is not { } camera)
            return;
        if (camera.Transform.ChildCount > 0 && CameraManager.Instance.MainCamTrans is { } main)
        {
            // Only the first child moves, and it does so before the camera is switched off, or it
            // would go dark with it.
            cameraChild_ = camera.Transform.GetChild(0);
            cameraChild_.SetParent(main, false, true);
        }
        camera.Scenode.SetActive(false);
    }

    void BindPlayer()
    {
        if (oldCamera_ is { } camera && camera)
            camera.m_Priority = TakenPriority;
        // Without both models only the camera's priority has changed.
        if (playerModel_ is not { } player || playerCloneModel_ is not { } clone)
            return;
        Mark(player, true);
        Mark(clone, true);
        clone.PinchComp?.ApplyPinchConfig(Build, false).Forget();
        if (BodyOf(clone) is { } body)
        {
            if (FindChildRecursively(Transform, Character) is { } character)
                body.SetParent(character);
            // Root motion lets the clips move the body about, and AlwaysAnimate keeps it moving
            // while no camera sees it.
            if (body.GetComponent<Animator>() is { } animator)
                (animator.ApplyRootMotion, animator.CullingMode) = (true, AnimatorCullingMode.AlwaysAnimate);
        }
        clone.SetAttrGoLayer(ZLayerUtils.LAYER_PLAYER);
        TimelineUtil.SetModelActive(clone, true, false, null);
        TimelineUtil.SetModelActive(player, false, false, null);
        // Follows the changes to both models, so that these are taken up together.
        player.CheckAttrChanged();
        clone.CheckAttrChanged();
    }

    void ResetPlayer()
    {
        if (oldCamera_ is { } camera && camera)
            camera.m_Priority = FreePriority;
        // The player comes back before the clone is looked at, so a clone without a body can't
        // keep the player hidden.
        if (playerModel_ is { } player)
        {
            Mark(player, false);
            TimelineUtil.SetModelActive(player, true, false, null);
            player.CheckAttrChanged();
        }
        if (playerCloneModel_ is not { } clone || BodyOf(clone) is not { } body)
            return;
        if (body.GetComponent<Animator>() is { } animator)
            animator.ApplyRootMotion = false;
        // The body leaves the cutscene's objects, under which BindPlayer has put it.
        body.SetParent((Transform?)null);
        ResetScale(clone);
        Mark(clone, false);
        clone.PinchComp?.ResetPinch().Forget();
        TimelineUtil.SetModelActive(clone, false, false, null);
        clone.CheckAttrChanged();
    }

    void ForgetPlayer()
    {
        // The child goes under the cutscene's root, so it doesn't stay on the player's camera.
        if (cameraChild_ is { } child && child)
            child.SetParent(Transform);
        (playerModel_, playerCloneModel_, oldCamera_, cameraChild_) = (null, null, null, null);
    }

    /// <summary>
    /// Null also stands for a body that has been destroyed, so callers need only one test.
    /// </summary>
    static Scenode? BodyOf(ZModel model) => (model.ModelGoComp as ModelGoComp)?.UGo is { } body && body ? body : null;
}
