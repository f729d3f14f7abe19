using Halvor.Rendering;
using Orvex;
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

public sealed partial class MagicMessageComponent
{
    ZBloomVolume? bloom_;
    ZRadialBlurVolume? radialBlur_;
    ZLensDistortionVolume? lensDistortion_;
    ZColorAdjustmentVolume? colorAdjustments_;
    ZDofVolume? dof_;
    ZMotionBlurVolume? motionBlur_;
    ZDarkSceneVolume? darkScene_;
    ZAirDistortionVolume? airDistortion_;
    ZRgbSplitGlitchVolume? rgbSplitGlitch_;
    ZFlickerVolume? flicker_;
    ZVignetteVolume? fastVignette_;
    ZScanLineVolume? scanLineVolume_;
    ZScreenEffectVolume? screenEffect_;
    CharacterLightVolume? characterLight_;
    ZVeltVignetteVolume? veltVignette_;
    ZFarshoreWeatherParamsVolume? weatherParamsVolume_;

    /// <summary>What the camera drew before only the sky was left.</summary>
    int oldLayerMask_;

    public void MessageInvoke(CameraRadialBlurChange change) => Write(radialBlur_, change, VolumeValues.Write);
    public void MessageInvoke(VeltVignetteChange change) => Write(veltVignette_, change, VolumeValues.Write);
    public void MessageInvoke(CameraLensDistortionChange change) => Write(lensDistortion_, change, VolumeValues.Write);
    public void MessageInvoke(CameraColorAdjustmentsChange change) => Write(colorAdjustments_, change, VolumeValues.Write);
    public void MessageInvoke(CameraMotionBlurChange change) => Write(motionBlur_, change, VolumeValues.Write);
    public void MessageInvoke(DarkSceneColorChange change) => Write(darkScene_, change, VolumeValues.Write);
    public void MessageInvoke(CameraAirDistortionChange change) => Write(airDistortion_, change, VolumeValues.Write);
    public void MessageInvoke(CharacterLightChange change) => Write(characterLight_, change, VolumeValues.Write);
    public void MessageInvoke(CameraRGBSplitGlitchChange change) => Write(rgbSplitGlitch_, change, VolumeValues.Write);
    public void MessageInvoke(CameraFastVignetteChange change) => Write(fastVignette_, change, VolumeValues.Write);
    public void MessageInvoke(ScreenEffectChange change) => Write(screenEffect_, change, VolumeValues.Write);
    public void MessageInvoke(CameraDofChange change) => Write(dof_, change, static (volume, data, progress) => VolumeValues.Write(volume, data, progress, data.Share.FocusTargetPos, 1));

    public void MessageInvoke(CameraScanLineChange change) => Write(scanLineVolume_, change, static (volume, data, progress) =>
    {
        var line = data.Share;
        volume.LinePos.Override(progress);
        volume.PositionType.Override((ScanPosType)line.PositionType);
        volume.MaxDistance.Override(line.MaxDistance);
        volume.Interval.Override(line.Interval);
        volume.MaskRrange.Override(line.MaskRange);
        volume.SecondRange.Override(line.SecondRange);
        volume.LineColor.Override(line.LineColor);
        volume.OverlayColor.Override(line.OverlayColor);
        volume.StyleTexture.Override(line.StyleTexture);
    });

    /// <summary>Its numbers are kept for when it is switched on again.</summary>
    public void MessageInvoke(CameraBloomChange change)
    {
        if (!IsThere(bloom_))
            return;
        bloom_.Active = change.enable;
        bloom_.threshold.Override(change.threshold);
        bloom_.intensity.Override(change.intensity);
    }

    public void MessageInvoke(CameraVolumeWeightChange change)
    {
        if (IsThere(volume_))
            volume_.Weight = change is { enable: true, data: { } data } ? data.Share.Weight * data.Share.WeightCurve.At(change.progress) : 1;
    }

    public void MessageInvoke(FixedLightChange change)
    {
        if (!IsThere(weatherParamsVolume_) || FarshoreEnvInterface.instance?.EnvMgr is not { } environment)
            return;
        Write(weatherParamsVolume_, change, static (volume, data, progress) =>
        {
            CameraManager.SetFixedLight(volume, data.Share);
            volume.ComponentWeight = data.Share.LightCurve.At(progress);
        });
        environment.ApplyWeatherParams();
    }

    public void MessageInvoke(CameraFlickerChange change)
    {
        if (!IsThere(flicker_))
            return;
        Write(flicker_, change, static (volume, data, _) => VolumeValues.Write(volume, data));
        if (!change.enable || !IsThere(camera_))
            return;
        var isSkyOnly = flicker_.onlySky.Value && flicker_.IsActive();
        if (oldLayerMask_ != 0 && !isSkyOnly)
            (camera_.CullingMask, oldLayerMask_) = (oldLayerMask_, 0);
        else if (oldLayerMask_ == 0 && isSkyOnly && ZFlickerRenderPass.Instance is { } pass)
            (oldLayerMask_, camera_.CullingMask) = (camera_.CullingMask, pass.FlickMask);
    }

    static void Write<TVolume, TData>(TVolume? volume, PictureChange<TData> change, Action<TVolume, TData, float> write) where TVolume : VolumeComponent where TData : ShowDataBase
    {
        if (!IsThere(volume))
            return;
        volume.Active = change.enable;
        if (change is { enable: true, data: { } data })
            write(volume, data, change.progress);
    }

    void TakeOverrides(VolumeProfile profile)
    {
        profile.TryGet(out bloom_);
        profile.TryGet(out radialBlur_);
        profile.TryGet(out lensDistortion_);
        profile.TryGet(out colorAdjustments_);
        profile.TryGet(out dof_);
        profile.TryGet(out motionBlur_);
        profile.TryGet(out darkScene_);
        profile.TryGet(out airDistortion_);
        profile.TryGet(out rgbSplitGlitch_);
        profile.TryGet(out flicker_);
        profile.TryGet(out fastVignette_);
        profile.TryGet(out scanLineVolume_);
        profile.TryGet(out screenEffect_);
        profile.TryGet(out characterLight_);
        profile.TryGet(out veltVignette_);
        profile.TryGet(out weatherParamsVolume_);
    }

    void DropOverrides()
    {
        Drop(ref bloom_);
        Drop(ref radialBlur_);
        Drop(ref lensDistortion_);
        Drop(ref colorAdjustments_);
        Drop(ref dof_);
        Drop(ref motionBlur_);
        Drop(ref darkScene_);
        Drop(ref airDistortion_);
        Drop(ref rgbSplitGlitch_);
        Drop(ref flicker_);
        Drop(ref fastVignette_);
        Drop(ref scanLineVolume_);
        Drop(ref screenEffect_);
        Drop(ref characterLight_);
        Drop(ref veltVignette_);
        Drop(ref weatherParamsVolume_);
    }

    static void Drop<T>(ref T? volume) where T : VolumeComponent
    {
        if (IsThere(volume))
            volume.Active = false;
        volume = null;
    }
}
