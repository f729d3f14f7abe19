using Halvor.Rendering;
using Orvex;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

// Clips for the picture as a whole: what air, lenses and motion do to it.

public sealed class CameraAirDistortionTrack : TrackAssetEx<CameraAirDistortionBehaviour>;

public sealed class CameraAirDistortion : PlayableAssetEx<CameraAirDistortionBehaviour>;

[Serializable]
public sealed class CameraAirDistortionBehaviour : VolumeClipBehaviour<CameraAirDistortionData, ZAirDistortionVolume>
{
    private protected override void OverrideVolume(ZAirDistortionVolume volume, CameraAirDistortionData data, float progress)
    {
        volume.AirDistortionType.Override(data.Share.WarpTypeFlag);
        volume.AnimationTime.Override(data.Share.Speed);
        volume.DisslutionStrength.Override(data.Share.Strength * data.Share.StrengthCurve.At(progress));
    }
}

public sealed class CameraColorAdjustmentsTrack : TrackAssetEx<CameraColorAdjustmentsBehaviour>;

public sealed class CameraColorAdjustments : PlayableAssetEx<CameraColorAdjustmentsBehaviour>;

[Serializable]
public sealed class CameraColorAdjustmentsBehaviour : VolumeClipBehaviour<CameraColorAdjustmentsData, ZColorAdjustmentVolume>
{
    private protected override void OverrideVolume(ZColorAdjustmentVolume volume, CameraColorAdjustmentsData data, float progress)
    {
        volume.postExposure.Override(data.Share.PostExposure * data.Share.PostExposureCurve.At(progress));
        Override(volume.contrast, data.Share.ExtraParms, 0);
        volume.colorFilter.Override(data.Share.ColorFilter);
        Override(volume.saturation, data.Share.ExtraParms, 2, data.Share.SaturationCurve.At(progress));
    }
}

public sealed class CameraLensDistortionTrack : TrackAssetEx<CameraLensDistortionBehaviour>;

public sealed class CameraLensDistortion : PlayableAssetEx<CameraLensDistortionBehaviour>;

[Serializable]
public sealed class CameraLensDistortionBehaviour : VolumeClipBehaviour<CameraLensDistortionData, ZLensDistortionVolume>
{
    private protected override void OverrideVolume(ZLensDistortionVolume volume, CameraLensDistortionData data, float progress)
    {
        volume.intensity.Override(data.Share.Intensity * data.Share.IntensityCurve.At(progress));
        Override(volume.xMultiplier, data.Share.ExtraParms, 0);
        Override(volume.yMultiplier, data.Share.ExtraParms, 1);
        if (data.Share.ExtraParms is { Length: > 3 } more)
            volume.center.Override(new(more[2], more[3]));
        Override(volume.scale, data.Share.ExtraParms, 4);
    }
}

public sealed class CameraMotionBlurTrack : TrackAssetEx<CameraMotionBlurBehaviour>;

public sealed class CameraMotionBlur : PlayableAssetEx<CameraMotionBlurBehaviour>;

[Serializable]
public sealed class CameraMotionBlurBehaviour : VolumeClipBehaviour<CameraMotionBlurData, ZMotionBlurVolume>
{
    private protected override void OverrideVolume(ZMotionBlurVolume volume, CameraMotionBlurData data, float progress)
    {
        volume.quality.Override(data.Share.Quality);
        volume.intensity.Override(data.Share.Intensity * data.Share.IntensityCurve.At(progress));
        volume.clamp.Override(data.Share.Clamp);
    }
}

public sealed class CameraRadialBlurTrack : TrackAssetEx<CameraRadialBlurBehaviour>;

public sealed class CameraRadialBlur : PlayableAssetEx<CameraRadialBlurBehaviour>;

[Serializable]
public sealed class CameraRadialBlurBehaviour : VolumeClipBehaviour<CameraRadialBlurData, ZRadialBlurVolume>
{
    private protected override void OverrideVolume(ZRadialBlurVolume volume, CameraRadialBlurData data, float progress)
    {
        var share = data.Share;
        volume.Intensity.Override(share.Intensity);
        volume.Blur.Override(share.Distance * share.DistanceCurve.At(progress));
        volume.WorldPosition.Override(share.WorldPosition);
        volume.positionX.Override(share.PositionX);
        volume.positionY.Override(share.PositionY);
        if (share.MaskParms is { Length: > 4 } mask)
        {
            volume.MaskType.Override((RadiaoBlurMaskType)(int)mask[0]);
            volume.MaskParms.Override(new(mask[1], mask[2], mask[3], mask[4]));
        }
        volume.isGlitch.Override(share.IsGlitch);
        volume.GlitchIntensity.Override(share.GlitchIntensity);
        volume.GlitchSize.Override(share.GlitchSize);
    }
}

public sealed class CameraRGBSplitGlitchTrack : TrackAssetEx<CameraRGBSplitGlitchBehaviour>;

public sealed class CameraRGBSplitGlitch : PlayableAssetEx<CameraRGBSplitGlitchBehaviour>;

[Serializable]
public sealed class CameraRGBSplitGlitchBehaviour : VolumeClipBehaviour<CameraRGBSplitGlitchData, ZRgbSplitGlitchVolume>
{
    private protected override void OverrideVolume(ZRgbSplitGlitchVolume volume, CameraRGBSplitGlitchData data, float progress)
    {
        volume.Distance.Override(data.Share.Distance * data.Share.DistanceCurve.At(progress));
        volume.GradientMask.Override(data.Share.GradientMask);
    }
}

public sealed class CameraVolumeWeightTrack : TrackAssetEx<CameraVolumeWeightBehaviour>;

public sealed class CameraVolumeWeight : PlayableAssetEx<CameraVolumeWeightBehaviour>;

/// <summary>How much a whole volume counts. Afterwards it counts in full again.</summary>
[Serializable]
public sealed class CameraVolumeWeightBehaviour : PlayableBehaviourEx
{
    Volume? volume_;

    public CameraVolumeWeightData? data = new();

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        volume_ = director && track ? director!.GetBinding(track!) as Volume : null;
        Weigh();
    }

    protected override void PrepareFrameCallback(Playable p, FrameInfo f) => Weigh();

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (volume_ is not null && volume_)
            volume_.Weight = 1;
        volume_ = null;
    }

    public override void Release()
    {
        (data, volume_) = (null, null);
        base.Release();
    }

    void Weigh()
    {
        if (volume_ is not null && volume_ && data != null && !float.IsNaN(progress))
            volume_.Weight = data.Share.Weight * data.Share.WeightCurve.At(progress);
    }
}
