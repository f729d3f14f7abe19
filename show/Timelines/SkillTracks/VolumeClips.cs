/*
 * Lets clips distort, colour or blur the picture, or change the weight of a whole volume. Most
 * behaviours here only join a record, a volume component and a message: VolumeClipBehaviour picks
 * the component at the start and calls OverrideVolume for it, or Tell if there is none. The values
 * themselves come from VolumeValues. CameraVolumeWeightBehaviour skips that layer and works on the
 * bound volume directly.
 */
using Halvor.Rendering;
using Orvex.ZEffect;
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

// Clips for the picture as a whole: what air, lenses and motion do to it.

public sealed class CameraAirDistortionTrack : PictureTrack<CameraAirDistortionBehaviour>;

public sealed class CameraAirDistortion : PlayableAssetEx<CameraAirDistortionBehaviour>;

[Serializable]
public sealed class CameraAirDistortionBehaviour : VolumeClipBehaviour<CameraAirDistortionData, ZAirDistortionVolume, CameraAirDistortionChange>
{
    /// <summary>
    /// Only reached with a living component, so it needs no check of its own. The type and speed of
    /// the distortion are constant, its strength follows a curve.
    /// </summary>
    private protected override void OverrideVolume(ZAirDistortionVolume volume, CameraAirDistortionData data, float progress) => VolumeValues.Write(volume, data, progress);

    private protected override void Tell(CameraAirDistortionChange change) => Preview.MessageInvoke(change);
}

public sealed class CameraColorAdjustmentsTrack : PictureTrack<CameraColorAdjustmentsBehaviour>;

public sealed class CameraColorAdjustments : PlayableAssetEx<CameraColorAdjustmentsBehaviour>;

[Serializable]
public sealed class CameraColorAdjustmentsBehaviour : VolumeClipBehaviour<CameraColorAdjustmentsData, ZColorAdjustmentVolume, CameraColorAdjustmentsChange>
{
    /// <summary>
    /// Contrast and saturation come from a list in the record; if that is too short they keep what
    /// the volume had.
    /// </summary>
    private protected override void OverrideVolume(ZColorAdjustmentVolume volume, CameraColorAdjustmentsData data, float progress) => VolumeValues.Write(volume, data, progress);

    private protected override void Tell(CameraColorAdjustmentsChange change) => Preview.MessageInvoke(change);
}

public sealed class CameraLensDistortionTrack : PictureTrack<CameraLensDistortionBehaviour>;

public sealed class CameraLensDistortion : PlayableAssetEx<CameraLensDistortionBehaviour>;

[Serializable]
public sealed class CameraLensDistortionBehaviour : VolumeClipBehaviour<CameraLensDistortionData, ZLensDistortionVolume, CameraLensDistortionChange>
{
    /// <summary>
    /// Needs five extra values to set everything; with fewer, the multipliers, centre or scale that
    /// are missing stay untouched.
    /// </summary>
    private protected override void OverrideVolume(ZLensDistortionVolume volume, CameraLensDistortionData data, float progress) => VolumeValues.Write(volume, data, progress);

    private protected override void Tell(CameraLensDistortionChange change) => Preview.MessageInvoke(change);
}

public sealed class CameraMotionBlurTrack : PictureTrack<CameraMotionBlurBehaviour>;

public sealed class CameraMotionBlur : PlayableAssetEx<CameraMotionBlurBehaviour>;

/// <summary>
/// Is held back only if the director carries a binder that says the skill is not the player's;
/// without a director or binder the blur is shown. When it is held back, Show returns before it
/// marks the clip as shown, so End neither switches off the component nor sends a message.
/// </summary>
[Serializable]
public sealed class CameraMotionBlurBehaviour : VolumeClipBehaviour<CameraMotionBlurData, ZMotionBlurVolume, CameraMotionBlurChange>
{
    /// <summary>Whose skill it is sees it.</summary>
    private protected override bool IsWanted => director?.GetComponent<EffectBinder_Runtime>() is not { IsBelongPlayer: false };

    /// <summary>
    /// Quality and clamp are constant over the clip; the intensity alone follows its curve.
    /// </summary>
    private protected override void OverrideVolume(ZMotionBlurVolume volume, CameraMotionBlurData data, float progress) => VolumeValues.Write(volume, data, progress);

    private protected override void Tell(CameraMotionBlurChange change) => Preview.MessageInvoke(change);
}

public sealed class CameraRadialBlurTrack : PictureTrack<CameraRadialBlurBehaviour>;

public sealed class CameraRadialBlur : PlayableAssetEx<CameraRadialBlurBehaviour>;

[Serializable]
public sealed class CameraRadialBlurBehaviour : VolumeClipBehaviour<CameraRadialBlurData, ZRadialBlurVolume, CameraRadialBlurChange>
{
    /// <summary>
    /// The curve moves the distance of the blur, not its intensity.
    /// </summary>
    private protected override void OverrideVolume(ZRadialBlurVolume volume, CameraRadialBlurData data, float progress) => VolumeValues.Write(volume, data, progress);

    private protected override void Tell(CameraRadialBlurChange change) => Preview.MessageInvoke(change);
}

public sealed class CameraRGBSplitGlitchTrack : PictureTrack<CameraRGBSplitGlitchBehaviour>;

public sealed class CameraRGBSplitGlitch : PlayableAssetEx<CameraRGBSplitGlitchBehaviour>;

[Serializable]
public sealed class CameraRGBSplitGlitchBehaviour : VolumeClipBehaviour<CameraRGBSplitGlitchData, ZRgbSplitGlitchVolume, CameraRGBSplitGlitchChange>
{
    /// <summary>
    /// The distance follows its curve, while the mask stays the same.
    /// </summary>
    private protected override void OverrideVolume(ZRgbSplitGlitchVolume volume, CameraRGBSplitGlitchData data, float progress) => VolumeValues.Write(volume, data, progress);

    private protected override void Tell(CameraRGBSplitGlitchChange change) => Preview.MessageInvoke(change);
}

public sealed class CameraVolumeWeightTrack : PictureTrack<CameraVolumeWeightBehaviour>;

public sealed class CameraVolumeWeight : PlayableAssetEx<CameraVolumeWeightBehaviour>;

/// <summary>How much a whole volume counts. Afterwards it counts in full again.</summary>
[Serializable]
public sealed class CameraVolumeWeightBehaviour : PictureBehaviour<CameraVolumeWeightData, CameraVolumeWeightChange>
{
    /// <summary>
    /// The bound volume while the clip lasts. Unlike VolumeClipBehaviour this looks for no other
    /// volume if the binding is none.
    /// </summary>
    Volume? volume_;

    private protected override void Begin()
    {
        // Needed even if a volume is bound: should that be destroyed during the clip, Show and End
        // fall back to the change made here.
        base.Begin();
        volume_ = Binding as Volume;
    }

    private protected override void Show(CameraVolumeWeightData data, float progress)
    {
        // The second check catches a volume that was destroyed though the reference is still
        // there. A recorded weight of 0.8 where the curve gives 0.5 results in 0.4.
        if (volume_ is not null && volume_)
            volume_.Weight = data.Share.Weight * data.Share.WeightCurve.At(progress);
        else
            base.Show(data, progress);
    }

    private protected override void End()
    {
        // The weight goes to 1 and not to what it was before the clip. Without a living volume the
        // base sends the change with enable set to false instead.
        if (volume_ is not null && volume_)
            volume_.Weight = 1;
        else
            base.End();
        // Dropped last, since the branch above still needs it; the next Begin reads the binding
        // again.
        volume_ = null;
    }

    /// <summary>
    /// Only used when no living volume is bound, both for showing and for the end.
    /// </summary>
    private protected override void Tell(CameraVolumeWeightChange change) => Preview.MessageInvoke(change);
}
