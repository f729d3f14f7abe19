/*
 * Hands requests for the two photo views to the state machine. Entering forces it into SelfPhoto
 * or VR, and leaving forces it to Default without asking which state it is in. Without a machine
 * the calls do nothing.
 */
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

// The cameras of photos that are taken of oneself, and through the character's eyes.
partial class CameraManager
{
    public void EnterSelfPhoto() => Machine?.ForceToTransit(ECameraState.SelfPhoto);

    public void ExitSelfPhoto() => Machine?.ForceToTransit(ECameraState.Default);

    public void SetSelfPhotoFov(float fov)
    {
        // Written straight to the lens, whether or not this view is the current one; without a
        // camera the value is dropped, not kept for later.
        if (Machine?.CmSelfPhoto is { } camera)
            camera.m_Lens.FieldOfView = fov;
    }

    public void EnterVR() => Machine?.ForceToTransit(ECameraState.VR);

    public void ExitVR() => Machine?.ForceToTransit(ECameraState.Default);

    public void SetVRFov(float fov)
    {
        if (Machine?.CmVR is { } camera)
            camera.m_Lens.FieldOfView = fov;
    }

    public void SetContextMember(EContextMember member, bool value) => StateMachineContext?.SetContextMember(member, value);
}
