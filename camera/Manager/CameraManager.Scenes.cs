/*
 * Hands the camera to model talks, the role screen and the scene of a screen, and gives it back.
 * Talks and the screen's scene are forced and change state at once, while the role screen goes
 * through the queues of the state machine context and waits for the next update. All of it needs
 * Machine to exist, except the getters, which answer null or 0 without one.
 */
using Halvor;
using Orvex.Utility;
using VeltEngine;
using VeltEngine.Camrig;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

// Screens and talks that take the camera away from the player for a while.
partial class CameraManager
{
    const int NoTemplate = -1;

    /// <summary>
    /// Remembers what was switched on, so that leaving switches off that same template even if the
    /// player has changed its ride meanwhile.
    /// </summary>
    int roleInfoOpeningCameraId_ = NoTemplate;

    public void GoToModelTalk()
    {
        if (CurrentState != ECameraState.ModelTalk)
            CameraInvoke(ECameraState.ModelTalk, true, isForce: true);
    }

    /// <summary>
    /// Does not look at the current state: it forces the default one even if no talk was on.
    /// </summary>
    public void EndModelTalk() => CameraInvoke(ECameraState.ModelTalk, false, isForce: true);

    public void SetModelTalkCameraTrans(Vector3 position, Quaternion rotation) => PlaceCamera(ECameraState.ModelTalk, position, rotation);

    /// <summary>Shows the player's character, and what it rides, beside a screen.</summary>
    public void EnterRoleInfo(int[]? ids)
    {
        // The follow target serves for both, so the camera also looks at the point it follows.
        if (GetDefaultCM() is { } look)
            Machine!.SetLookAtAndFollow(ECameraState.MiscSystem, look.Follow, look.Follow);
        CameraInvoke(ECameraState.MiscSystem, true, ids);
        SwitchRoleInfoTemplate(RideTemplate);
    }

    public void ExitRoleInfo()
    {
        CameraInvoke(ECameraState.MiscSystem, false);
        SwitchRoleInfoTemplate(NoTemplate);
    }

    /// <summary>
    /// Without a player, or a row for its ride, this is 0, which is still switched on as a
    /// template; only -1 means none.
    /// </summary>
    static int RideTemplate => ZEntityMgr.Instance.PlayerEnt is { } player && VehicleActionPreviewTableBase.Rows.TryGetValue(player.GetRideId(), out var row, false) ? row.RoleInfoCameraId : 0;

    /// <summary>
    /// From 5 to 7 it switches 5 off and 7 on, from 7 to 7 it only asks for 7 again, and to -1 it
    /// only switches 7 off.
    /// </summary>
    void SwitchRoleInfoTemplate(int template)
    {
        if (roleInfoOpeningCameraId_ != NoTemplate && roleInfoOpeningCameraId_ != template)
            SwitchCameraTemplate(0, roleInfoOpeningCameraId_, (int)ECameraState.MiscSystem);
        if (template != NoTemplate)
            SwitchCameraTemplate(1, template, (int)ECameraState.MiscSystem);
        roleInfoOpeningCameraId_ = template;
    }

    public CamrigFreeLook? GetUnrealSceneCM() => Machine?.GetStateInstance(ECameraState.UnrealScene)?.VirtualCamera as CamrigFreeLook;

    public void InitUnrealScene(Vector3 position, Quaternion rotation) => PlaceCamera(ECameraState.UnrealScene, position, rotation);

    public void SetUnrealSceneTarget(Transform? transform) => Machine!.SetLookAtAndFollow(ECameraState.UnrealScene, transform, transform);

    /// <summary>The scene of a screen is seen without the effects of the game's.</summary>
    public void GoToUnrealScene()
    {
        // A second call must not switch the effects off or force the state again.
        if (CurrentState == ECameraState.UnrealScene)
            return;
        SwitchVolume(false);
        ForceToTransit(ECameraState.UnrealScene);
    }

    public void EndUnrealScene()
    {
        SwitchVolume(true);
        ForceToTransit(ECameraState.Default);
    }

    /// <summary>
    /// Touches the main camera's volume only; the cutscene's shares the profile but has its own
    /// switch.
    /// </summary>
    internal void SwitchVolume(bool on)
    {
        if (CurVolume is { } volume)
            volume.Enabled = on;
    }

    public float GetUnrealCameraFov() => GetUnrealSceneCM()?.m_Lens.FieldOfView ?? 0;

    public float GetUnrealCameraXAxis() => GetUnrealSceneCM()?.m_XAxis.Value ?? 0;

    public float GetUnrealCameraYAxis() => GetUnrealSceneCM()?.m_YAxis.Value ?? 0;

    public float GetUnrealCameraZoom() => GetContextMember(EContextMember.CurZoom);

    void PlaceCamera(ECameraState state, Vector3 position, Quaternion rotation) =>
        ZMathExtension.SafeSetPositionAndRotation(Machine!.GetStateInstance(state)?.VirtualCamera?.Transform, position, rotation);
}
