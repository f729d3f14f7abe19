/*
 * Loads the shared camera controller and one clip for each registered show that names a path, and
 * gives them back. LoadCameras and ReleaseCameras both walk showDataDict_, so it must be filled
 * before the first and still be full for the second. Load turns failure into null, so one bad
 * asset does not stop the others.
 */
using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

// How the camera flies while a great skill is shown.
partial class ZBattleDataMgr
{
    const string CAMERA_CONTROLLER_ADDRESS = "anim/camera/skill/as_camera_skill_controller";

    AnimatorController? cameraAnimatorController_;

    /// <summary>Its one state plays the clip of each skill in turn. Null until it is loaded.</summary>
    public AnimatorController? CameraAnimatorController => cameraAnimatorController_;

    async VeltTask LoadCameras(ZCancelSource source)
    {
        // A controller that is already there is kept; after a failed load the field is still null
        // and the next run tries again.
        cameraAnimatorController_ ??= await Load<AnimatorController>(CAMERA_CONTROLLER_ADDRESS, source);
        // Walks a copy, because showDataDict_ may change during the awaits, and going on through a
        // changed dictionary throws.
        foreach (var show in showDataDict_.Values.ToArray())
            if (show is { CameraAnimationPath: { } path, CameraAnimationClip: null })
                show.CameraAnimationClip = await Load<AnimationClip>(path, source);
    }

    void ReleaseCameras()
    {
        foreach (var show in showDataDict_.Values)
            if (show.CameraAnimationClip is { } clip)
            {
                // Cleared first, so that no show still points at a clip that has been given back.
                show.CameraAnimationClip = null;
                ZResLoader.Instance.ReleaseAsset(ref clip);
            }
        if (cameraAnimatorController_ != null)
            ZResLoader.Instance.ReleaseAsset(ref cameraAnimatorController_);
    }

    static async VeltTask<T?> Load<T>(string address, ZCancelSource source) where T : VeltObject
    {
        try
        {
            return await ZResLoader.Instance.LoadAssetAsync<T>(address, source.CreateToken());
        }
        catch (ZCancelException)
        {
            // Being cancelled is expected and is not logged.
            return null;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "[ZBattleDataMgr] " + address + " cannot be loaded");
            return null;
        }
    }
}
