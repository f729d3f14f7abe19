/*
 * Gives the shots of a timeline their cameras and passes their direction on to the player's.
 * BindCamrig goes through the tracks and hands each clip of a camera track to BindShot, which only
 * notes in two dictionaries whom a camera follows and looks at. Play applies these notes through
 * SetCameraBind, and ReleaseBinding undoes and empties them through ResetCameraBind. While the
 * cutscene runs, DoLateUpdate calls HandOverCamera, which acts once the time that BindShot noted
 * has come.
 */
using Cutscene;
using DAraz;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.Camrig;
using VeltEngine.Timeline;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame.Timeline;

// Shots are taken by cameras of the cutscene, which follow actors, or by those of the player, which two names stand for.
partial class TimelineController
{
    const string PlayersCamera = "Camrig FreeLook", StageCamera = "Camrig UnrealScene";

    /// <summary>How long before its shot the player's camera takes over the direction, in seconds.</summary>
    const float HandOverLead = 0.2f;

    readonly Dictionary<CamrigCameraBase, Transform> cameraFollowDict_ = [], cameraLookAtDict_ = [];
    Volume? skillVolume_;

    /// <summary>Whose direction the player's camera takes over, and when; 0 once that is done.</summary>
    CamrigFreeLook? finalFreelook_;
    double controlFreelookTiming_;

    /// <summary>Cameras stay where they are from now on, and still look at whom they look at.</summary>
    public void StopCameraFollow()
    {
        // Goes by the bindings, not by cameraFollowDict_, so cameras without an entry there stop
        // too. The dictionary keeps its entries, and the next Play sets them again.
        foreach (var binding in CameraBindingList)
            if (binding.CamrigCamera is { } camera && camera)
                camera.Follow = null;
    }

    async VeltTask BindCamrig(TimelineAsset? timeline, TimelineDirector? player, ZCancelSource cancelSource, bool isPreload)
    {
        skillVolume_ = CameraManager.Instance.CutsceneVolume;
        if (!timeline || player is null)
            return;
        // The loop awaits, and the turn may move on meanwhile. The one it began with is handed to
        // EnsureStill after each track.
        var begun = turn;
        // A copy is walked, because the timeline's own sequence could change during an await.
        foreach (var track in timeline!.OutputTracks.ToArray())
        {
            // The first kind that fits decides, so a track of two kinds is bound once.
            if (track is ISkillVolumeBindable look)
                look.Bind(this, player, skillVolume_);
            else if (track is IAsyncSkillVolumeBindable loading)
                await loading.AsyncBind(this, player, skillVolume_, cancelSource);
            else if (track is ICutsceneVolumeBindable or IAsyncBindable)
                await Bind(track, cancelSource);
            else if (track is CamrigTrack)
            {
                HasCamrigTrack = true;
                if (CameraManager.Instance.Brain is { } brain)
                    director!.SetBinding(track, brain);
                foreach (var clip in track.Clips)
                    await BindShot(clip, cancelSource, isPreload);
            }
            EnsureStill(begun);
        }
    }

    async VeltTask BindShot(TimelineClip clip, ZCancelSource cancelSource, bool isPreload)
    {
        if (clip.Asset is not CamrigShot shot)
            return;
        var isBound = TryGetCameraBindingItemByClip(shot, out var binding);
        // With one of these two names the shot gets a camera of CameraManager, and its binding
        // serves only the hand-over.
        if (clip.DisplayName is PlayersCamera or StageCamera)
        {
            director!.SetReference(shot.VirtualCamera.Key, clip.DisplayName == PlayersCamera ? CameraManager.Instance.GetDefaultCM() : CameraManager.Instance.GetUnrealSceneCM());
            // A shot that starts at 5 s notes about 4.8 s. A later shot of this kind overwrites an
            // earlier one. The cast gives null for another kind of camera, and HandOverCamera then
            // does nothing.
            if (ControlCamrigFreelook && clip.Start > 0 && isBound)
                (controlFreelookTiming_, finalFreelook_) = (clip.Start - HandOverLead, binding!.CamrigCamera as CamrigFreeLook);
        }
        else if (isBound && binding!.CamrigCamera is { } camera && camera)
        {
            if (await FindTarget(binding.FollowModel, binding.FollowMount, "Follow") is { } followed)
                cameraFollowDict_[camera] = followed;
            if (await FindTarget(binding.LookAtModel, binding.LookAtMount, "LookAt") is { } seen)
                cameraLookAtDict_[camera] = seen;
        }

        async VeltTask<Transform?> FindTarget(string actorName, string? mount, string role)
        {
            // Nobody is a choice, not a failure, so nothing is logged.
            if (actorName == ExtraBindingCamera.Nobody)
                return null;
            var model = binding!.GetRuntimePlayer ? ZEntityMgr.Instance.PlayerEnt?.Model : TryGetActorModelData(actorName, out var actor) ? actor.Model : null;
            var point = model?.ModelGoComp == null ? null : await Hold(mount, model, cancelSource);
            // A preload stays quiet about missing targets. The message names the mount only when
            // the model was found, with RootBone for an empty one.
            if (point is null && !isPreload)
                ZDebug.LogError($"[TimelineController]{Scenode.Name}相机{binding.CamrigCamera!.Scenode.Name} {role}未找到{actorName}{(model == null ? "" : $"的挂点{(string.IsNullOrEmpty(mount) ? RootBone : mount)}")}");
            return point;
        }
    }

    void SetCameraBind()
    {
        foreach (var (camera, target) in cameraFollowDict_)
            camera.Follow = target;
        foreach (var (camera, target) in cameraLookAtDict_)
            camera.LookAt = target;
    }

    void ResetCameraBind()
    {
        foreach (var camera in cameraFollowDict_.Keys)
            camera.Follow = null;
        foreach (var camera in cameraLookAtDict_.Keys)
            camera.LookAt = null;
        cameraFollowDict_.Clear();
        cameraLookAtDict_.Clear();
        (finalFreelook_, controlFreelookTiming_) = (null, 0);
    }

    /// <summary>The way back to the player is no jump.</summary>
    void HandOverCamera()
    {
        // 0 means that nothing is due. It needs its own check, because any running time has
        // already reached 0.
        if (!ControlCamrigFreelook || controlFreelookTiming_ == 0 || finalFreelook_ is not { } last || !last || director!.Time < controlFreelookTiming_)
            return;
        // Cleared before the names are compared, so a camera with neither name is tried once and
        // then dropped.
        controlFreelookTiming_ = 0;
        var isStage = !last.Scenode.Name.Contains(PlayersCamera) && last.Scenode.Name.Contains(StageCamera);
        if (!isStage && !last.Scenode.Name.Contains(PlayersCamera))
            return;
        var cameras = CameraManager.Instance;
        // The axes are taken over as they are, while the zoom is worked out from the height of the
        // first orbit, for the state that the camera belongs to.
        cameras.SetCameraParam(last.m_XAxis.Value, last.m_YAxis.Value, cameras.GetZoomByTopHeight(isStage ? ECameraState.UnrealScene : ECameraState.Default, last.m_Orbits[0].m_Height));
        if (isStage && UnrealSceneCameraLookatPoint is { } point && point)
            ZUnrealSceneMgr.Instance.SetLookAtWorldPos(point.Position);
    }
}
