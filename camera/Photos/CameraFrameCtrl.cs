/*
 * Switches the photo mode on and off and puts the picture back afterwards.
 * RecordCameraInitialParameters keeps the present look in before_ and changes the input mode;
 * ResetCameraInitialParameters writes that look back and gives input to the player again.
 * IsCameraState guards both: a second entry would overwrite the kept look, and leaving without an
 * entry would write back one that was not taken. UnInit leaves the mode first, then drops the
 * input actions and the event.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Hud;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>
/// The photo mode: its screens are scripts, which say here what the picture is to look like. Whatever they change is as before once
/// the mode is left.
/// </summary>
public sealed partial class CameraFrameCtrl : ZSingleton<CameraFrameCtrl>, ILifecycle, IUpdate
{
    public const string CameraLutPublicPath = "lut/camerasys/";

    /// <summary>What everybody saw before.</summary>
    (float Exposure, float Contrast, float Saturation, Vector2 Offset, Vector2 SelfOffset, float Dutch, float Fov, bool HudIsShown) before_;

    /// <summary>
    /// Made once, so that UnInit hands back the very object that Init has registered.
    /// </summary>
    public CameraFrameCtrl() => onInputReady_ = new(RegisterCameraActions);

    public static bool IsCameraState { get; private set; }

    /// <summary>The kind of photo: the usual one, of oneself, or through the character's eyes.</summary>
    public static ECameraState CameraState { get; private set; }

    /// <summary>
    /// Null as long as the manager is not initialized; callers then skip the camera's part and go
    /// on with the rest.
    /// </summary>
    static CameraManager? Cameras => CameraManager.IsInitialized ? CameraManager.Instance : null;

    public bool GetIsCameraState() => IsCameraState;

    public void Init() => ZWorld.Instance.RegWorldEvent(EEventLocalType.InputReady, onInputReady_);

    public void UnInit()
    {
        ResetCameraInitialParameters();
        // Leaving returns early outside the photo mode and then releases nothing, hence these two
        // calls. After a real leave they run a second time and have to bear that.
        releaseSecondLut();
        releaseUnionBg();
        // The actions are registered once input is ready, so before that there are none to take
        // back.
        if (ZInputManager.Instance.IsReady)
            UnRegisterCameraActions();
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.InputReady, onInputReady_);
    }

    /// <summary>Enters the photo mode. Nothing looks different yet.</summary>
    public void RecordCameraInitialParameters()
    {
        // What scripts have changed since is not what everybody saw before.
        if (IsCameraState)
            return;
        IsCameraState = true;
        ZInputMapModeMgr.Instance.ChangeInputMode(EInputMode.TakePhotoCommon, false);
        CameraState = ECameraState.Default;
        if (Cameras is { } cameras)
            before_ = (cameras.GetColorAdjustmentsValue(EFrameCtrType.Exposure), cameras.GetColorAdjustmentsValue(EFrameCtrType.Contrast),
                cameras.GetColorAdjustmentsValue(EFrameCtrType.Saturation), OffsetOf(ECameraState.Default), OffsetOf(ECameraState.SelfPhoto),
                cameras.GetCmFreeLook(ECmFreeLookType.Dutch), cameras.GetCmFreeLook(ECmFreeLookType.Fov), HudMgr.Instance.IsActive);
        // Has to follow the filling of before_: all three angles start from the one kept there.
        fovValue_ = fovSelfValue_ = fovARValue_ = before_.Fov;

        Vector2 OffsetOf(ECameraState state) => new(cameras.GetLookAtOffset(state, ETrackOffsetType.X), cameras.GetLookAtOffset(state, ETrackOffsetType.Y));
    }

    /// <summary>Leaves the photo mode.</summary>
    public void ResetCameraInitialParameters(bool recordCameraDefault = true)
    {
        if (!IsCameraState)
            return;
        // With false the kind of photo is left alone here; the next entry sets it to Default
        // anyway.
        if (recordCameraDefault)
        {
            CameraState = ECameraState.Default;
            SetPhotoType((int)ECameraState.Default);
        }
        ZModelLodManager.Instance.UseCameraForCenter = false;
        if (Cameras is { } cameras)
        {
            ReductionFrameData();
            // The manager resets the colours by itself, while offsets, tilt and field of view need
            // the values kept in before_.
            cameras.ResetColorAdjustments();
            Shift(cameras, ECameraState.Default, before_.Offset);
            Shift(cameras, ECameraState.SelfPhoto, before_.SelfOffset);
            cameras.SetCmFreeLook(ECmFreeLookType.Dutch, before_.Dutch);
            cameras.SetCmFreeLook(ECmFreeLookType.Fov, before_.Fov);
        }
        SetDepthTog(false);
        SetFocusTog(false);
        HudMgr.Instance.IsActive = before_.HudIsShown;
        ShowWeapon(true);
        IsCameraState = false;
        ZInputMapModeMgr.Instance.ChangeInputMode(EInputMode.Player, false);
        joystickValue_ = default;
        Cameras?.SetPhotoOffset(default, false);
        releaseSecondLut();
        releaseUnionBg();

        static void Shift(CameraManager cameras, ECameraState state, Vector2 offset)
        {
            cameras.SetLookAtOffset(state, ETrackOffsetType.X, offset.X);
            cameras.SetLookAtOffset(state, ETrackOffsetType.Y, offset.Y);
        }
    }
}
