/*
 * Carries settings of whole-picture effects from clips to those who draw them. PictureChange holds
 * what they share: a switch, a record and the progress of the clip. Each sealed type only fixes
 * the kind of record, which makes every effect a message type of its own. Bloom stands apart and
 * carries its two values directly.
 */
using Orvex.ZGame;

namespace Magic;

// What clips tell of effects over the whole picture.

public abstract class PictureChange<TData> where TData : ShowDataBase
{
    /// <summary>
    /// False in a new message, so a sender must set it to turn the effect on.
    /// </summary>
    public bool enable;
    /// <summary>
    /// May be null, also while enable is true; nothing here ties the two together.
    /// </summary>
    public TData? data;
    public float progress;
}

/// <summary>
/// Has no record and no progress, so its sender must work out the values for the moment before it
/// sends them.
/// </summary>
public sealed class CameraBloomChange
{
    public bool enable;
    public float intensity, threshold;
}

public sealed class CameraScanLineChange : PictureChange<CameraScanLineData>;

public sealed class CameraFlickerChange : PictureChange<CameraFlickerData>;

public sealed class CameraRadialBlurChange : PictureChange<CameraRadialBlurData>;

public sealed class VeltVignetteChange : PictureChange<VeltVignetteData>;

public sealed class CameraLensDistortionChange : PictureChange<CameraLensDistortionData>;

public sealed class CameraColorAdjustmentsChange : PictureChange<CameraColorAdjustmentsData>;

public sealed class CameraDofChange : PictureChange<CameraDofData>;

public sealed class CameraMotionBlurChange : PictureChange<CameraMotionBlurData>;

public sealed class DarkSceneColorChange : PictureChange<DarkSceneColorData>;

public sealed class CameraChromaticAberrationChange : PictureChange<CameraChromaticAberrationData>;

public sealed class CameraVolumeWeightChange : PictureChange<CameraVolumeWeightData>;

public sealed class CameraAirDistortionChange : PictureChange<CameraAirDistortionData>;

public sealed class FixedLightChange : PictureChange<FixedLightData>;

public sealed class CharacterLightChange : PictureChange<CharacterLightData>;

public sealed class CameraRGBSplitGlitchChange : PictureChange<CameraRGBSplitGlitchData>;

public sealed class CameraFastVignetteChange : PictureChange<CameraFastVignetteData>;

public sealed class ScreenEffectChange : PictureChange<ScreenEffectData>;
