/*
 * Switches the photo mode between its kinds: VR, self photo and default. SetPhotoType prepares the
 * player and the camera, then its local Take records the kind and restores the view size last used
 * for it. The server is told of the pose alongside, without holding up the switch, and EndPose
 * tidies up locally once that call is over.
 */
using DAraz;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zservice;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

partial class CameraFrameCtrl
{
    /// <summary>How wide each kind sees; it keeps that while others are used.</summary>
    float fovValue_, fovSelfValue_, fovARValue_;

    /// <param name="patternId">the number of a kind in <see cref="ECameraState"/></param>
    public void SetPhotoType(int patternId)
    {
        // Both flags are cleared first and set again only by the kind that needs them. An unknown
        // number therefore leaves them off and CameraState unchanged.
        PlayerInputController.Instance.IsSelfPhoto = false;
        Cameras?.SetContextMember(EContextMember.CameraForceVR, false);
        switch ((ECameraState)patternId)
        {
            case ECameraState.VR:
                Cameras?.SetContextMember(EContextMember.CameraForceVR, true);
                AsyncChangeCharFunctionState(EActorState.ActorStateDefault).Forget();
                Cameras?.EnterVR();
                Take(ECameraState.VR, fovARValue_);
                break;
            case ECameraState.SelfPhoto:
                ZEntityMgr.Instance.PlayerEnt?.PlayerCtrlComp?.ForceStopRiding(true, true);
                AsyncChangeCharFunctionState(EActorState.ActorStateSelfPhoto).Forget();
                PlayerInputController.Instance.IsSelfPhoto = true;
                PlayerInputController.Instance.Rotation(default);
                Take(ECameraState.SelfPhoto, fovSelfValue_);
                break;
            case ECameraState.Default:
                AsyncChangeCharFunctionState(EActorState.ActorStateDefault).Forget();
                Cameras?.ExitVR();
                Take(ECameraState.Default, fovValue_);
                break;
        }

        void Take(ECameraState kind, float size)
        {
            // Has to precede SetCameraSize, which picks field and camera by CameraState; otherwise
            // the new kind's size would overwrite that of the old one.
            CameraState = kind;
            SetCameraSize(size);
            ZModelLodManager.Instance.UseCameraForCenter = kind != ECameraState.SelfPhoto;
        }
    }

    /// <summary>
    /// Stores the size for the current kind as well as applying it: set 40 in self photo, visit VR,
    /// and self photo returns with 40. States other than VR and self photo share the default's
    /// size.
    /// </summary>
    public void SetCameraSize(float size)
    {
        switch (CameraState)
        {
            case ECameraState.VR:
                fovARValue_ = size;
                Cameras?.SetVRFov(size);
                break;
            case ECameraState.SelfPhoto:
                fovSelfValue_ = size;
                Cameras?.SetSelfPhotoFov(size);
                break;
            default:
                fovValue_ = size;
                Cameras?.SetCmFreeLook(ECmFreeLookType.Fov, size);
                break;
        }
    }

    public float GetDefineFov() => Cameras?.GetCmFreeLook(ECmFreeLookType.Fov) ?? 0;

    /// <summary>Others see the pose because the server tells them.</summary>
    async VeltTask AsyncChangeCharFunctionState(EActorState state)
    {
        var source = ZCancelSource.Rent();
        try
        {
            // Without a connection to the world the request is skipped, yet the code after the try
            // block still runs.
            if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is { } world)
                await world.ChangeCharFunctionState(state, source.CreateToken());
        }
        catch (ZCancelException) { }
        catch (Exception e)
        {
            ZDebug.LogError("[改变状态失败]" + e);
        }
        finally
        {
            ZCancelSource.Return(ref source!);
        }
        // Reached after success, refusal and cancellation alike, since the exceptions are caught
        // above.
        if (state == EActorState.ActorStateDefault)
            EndPose();
    }

    /// <summary>The server tells of the end of a pose that it knew. Of one that it refused or has lost it tells nothing.</summary>
    static void EndPose()
    {
        // The flag is checked again because the player may have gone back to self photo while the
        // call was awaited; that new pose must not be ended.
        if (!PlayerInputController.Instance.IsSelfPhoto && ZEntityMgr.Instance.PlayerEnt is { StateMachine.CurrentState: EActorState.ActorStateSelfPhoto } player)
            player.PlayerCtrlComp?.ForceSwitchState(EActorState.ActorStateDefault);
    }
}
