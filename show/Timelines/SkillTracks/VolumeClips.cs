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
    private protected override void OverrideVolume(ZAirDistortionVolume volume, CameraAirDistortionData data, float progress) => VolumeValues.Write(volume, data, progress);
}

public sealed class CameraColorAdjustmentsTrack : TrackAssetEx<CameraColorAdjustmentsBehaviour>;

public sealed class CameraColorAdjustments : PlayableAssetEx<CameraColorAdjustmentsBehaviour>;

[Serializable]
public sealed class CameraColorAdjustmentsBehaviour : VolumeClipBehaviour<CameraColorAdjustmentsData, ZColorAdjustmentVolume>
{
    private protected override void OverrideVolume(ZColorAdjustmentVolume volume, CameraColorAdjustmentsData data, float progress) => VolumeValues.Write(volume, data, progress);
}

public sealed class CameraLensDistortionTrack : TrackAssetEx<CameraLensDistortionBehaviour>;

public sealed class CameraLensDistortion : PlayableAssetEx<CameraLensDistortionBehaviour>;

[Serializable]
public sealed class CameraLensDistortionBehaviour : VolumeClipBehaviour<CameraLensDistortionData, ZLensDistortionVolume>
{
    private protected override void OverrideVolume(ZLensDistortionVolume volume, CameraLensDistortionData data, float progress) => VolumeValues.Write(volume, data, progress);
}

public sealed class CameraMotionBlurTrack : TrackAssetEx<CameraMotionBlurBehaviour>;

public sealed class CameraMotionBlur : PlayableAssetEx<CameraMotionBlurBehaviour>;

[Serializable]
public sealed class CameraMotionBlurBehaviour : VolumeClipBehaviour<CameraMotionBlurData, ZMotionBlurVolume>
{
    private protected override void OverrideVolume(ZMotionBlurVolume volume, CameraMotionBlurData data, float progress) => VolumeValues.Write(volume, data, progress);
}

public sealed class CameraRadialBlurTrack : TrackAssetEx<CameraRadialBlurBehaviour>;

public sealed class CameraRadialBlur : PlayableAssetEx<CameraRadialBlurBehaviour>;

[Serializable]
public sealed class CameraRadialBlurBehaviour : VolumeClipBehaviour<CameraRadialBlurData, ZRadialBlurVolume>
{
    private protected override void OverrideVolume(ZRadialBlurVolume volume, CameraRadialBlurData data, float progress) => VolumeValues.Write(volume, data, progress);
}

public sealed class CameraRGBSplitGlitchTrack : TrackAssetEx<CameraRGBSplitGlitchBehaviour>;

public sealed class CameraRGBSplitGlitch : PlayableAssetEx<CameraRGBSplitGlitchBehaviour>;

[Serializable]
public sealed class CameraRGBSplitGlitchBehaviour : VolumeClipBehaviour<CameraRGBSplitGlitchData, ZRgbSplitGlitchVolume>
{
    private protected override void OverrideVolume(ZRgbSplitGlitchVolume volume, CameraRGBSplitGlitchData data, float progress) => VolumeValues.Write(volume, data, progress);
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
