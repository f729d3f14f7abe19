/*
 * Gives the light on characters from timeline clips to a volume of weather parameters. There are
 * two kinds of track, one for direction, colours and strengths, the other for a mask of light
 * layers. Their behaviours both write to the volume in Set, where isOn decides whether a value
 * counts as overridden. Both work on the same type of volume but override different parameters in
 * the code here.
 */
using Halvor.Rendering;
using Magic;
using VeltEngine;

namespace Cutscene;

// Clips that light all characters.

public sealed class ActorLightTrack : VolumeTrack<ActorLightBehaviour, ZFarshoreWeatherParamsVolume>;
public sealed class ActorLight : PlayableAssetEx<ActorLightBehaviour>;

/// <summary>Each number may follow a curve over the hours of the day.</summary>
[Serializable]
public sealed class ActorLightBehaviour : VolumeBehaviour<ActorLightBehaviour, ZFarshoreWeatherParamsVolume>
{
    /// <summary>
    /// Goes to the volume's ComponentWeight whether the clip is on or not.
    /// </summary>
    public float weight = 1;

    /// <summary>Where the light comes from, as the camera sees it.</summary>
    public Vector3 creatureCameraLightAngle;
    /// <summary>
    /// The state of the angle is used twice in Set: as the fourth number of the value, and together
    /// with isOn for Overridden.
    /// </summary>
    public bool creatureCameraLightAngleOverrideState, cameraLight2WorldOverrideState, cameraLight2World;

    public bool creatureSunlightColorOverrideState, creatureSkylightColorOverrideState;
    public Color creatureSunlightColor = Color.White, creatureSkylightColor = Color.White;

    /// <summary>
    /// From here on each number has four fields with one stem: whether it overrides, whether it
    /// follows its curve, the fixed number and the curve.
    /// </summary>
    public bool creatureSunlightColorIntensityOverrideState, creatureSunlightColorIntensityEnableCurve;
    public float creatureSunlightColorIntensity = 1;
    public KeyframeCurve creatureSunlightColorIntensityCurve = TimelineUtil.GetDayTimeCurve(1);

    public bool creatureSunlight_LowLightIntensityOverrideState, creatureSunlight_LowLightIntensityEnableCurve;
    /// <summary>
    /// The same 0.6 builds the curve below. Change both together, or a new clip starts from two
    /// different defaults.
    /// </summary>
    public float creatureSunlight_LowLightIntensity = 0.6f;
    public KeyframeCurve creatureSunlight_LowLightIntensityCurve = TimelineUtil.GetDayTimeCurve(0.6f);

    public bool creatureSunlight_ToonIntensityScaleOverrideState, creatureSunlight_ToonIntensityScaleEnableCurve;
    public float creatureSunlight_ToonIntensityScale = 0.36f;
    public KeyframeCurve creatureSunlight_ToonIntensityScaleCurve = TimelineUtil.GetDayTimeCurve(0.36f);

    public bool creatureSunlight_ToonSaturationScaleOverrideState, creatureSunlight_ToonSaturationScaleEnableCurve;
    public float creatureSunlight_ToonSaturationScale = 0.36f;
    public KeyframeCurve creatureSunlight_ToonSaturationScaleCurve = TimelineUtil.GetDayTimeCurve(0.36f);

    public bool creatureSkylightColorIntensityOverrideState, creatureSkylightColorIntensityEnableCurve;
    public float creatureSkylightColorIntensity = 1;
    public KeyframeCurve creatureSkylightColorIntensityCurve = TimelineUtil.GetDayTimeCurve(1);

    public bool creatureSkyight_LowLightIntensityOverrideState, creatureSkyight_LowLightIntensityEnableCurve;
    public float creatureSkyight_LowLightIntensity = 1;
    public KeyframeCurve creatureSkyight_LowLightIntensityCurve = TimelineUtil.GetDayTimeCurve(1);

    public bool creatureSkylight_ToonIntensityScaleOverrideState, creatureSkylight_ToonIntensityScaleEnableCurve;
    public float creatureSkylight_ToonIntensityScale = 0.35f;
    public KeyframeCurve creatureSkylight_ToonIntensityScaleCurve = TimelineUtil.GetDayTimeCurve(0.35f);

    public bool creatureSkylight_ToonSaturationScaleOverrideState, creatureSkylight_ToonSaturationScaleEnableCurve;
    public float creatureSkylight_ToonSaturationScale = 0.6f;
    public KeyframeCurve creatureSkylight_ToonSaturationScaleCurve = TimelineUtil.GetDayTimeCurve(0.6f);

    public bool creaturePointlightColorIntensityOverrideState, creaturePointlightColorIntensityEnableCurve;
    public float creaturePointlightColorIntensity = 1;
    public KeyframeCurve creaturePointlightColorIntensityCurve = TimelineUtil.GetDayTimeCurve(1);

    private protected override void Set(ZFarshoreWeatherParamsVolume volume, bool isOn)
    {
        // The base goes first, so the weight and the angle written below stand over anything it
        // sets for them.
        base.Set(volume, isOn);
        volume.ComponentWeight = weight;
        // Turns the angles into a direction of length 1. With angles of 0, 0, 0 the rotation
        // changes nothing and the result is Vector3.Back itself.
        var ahead = Quaternion.Euler(creatureCameraLightAngle) * Vector3.Back;
        // The fourth number is 1 or 0 by the override state alone, while Overridden also needs
        // isOn. A clip that is off with the state set thus writes 1 there but does not override.
        var angle = volume.creatureCameraLightAngle;
        (angle.Value, angle.Overridden) = (new(ahead.X, ahead.Y, ahead.Z, creatureCameraLightAngleOverrideState ? 1 : 0), isOn && creatureCameraLightAngleOverrideState);
    }
}

public sealed class MultiLightLayerTrack : VolumeTrack<MultiLightLayerBehaviour, ZFarshoreWeatherParamsVolume>;
public sealed class MultiLightLayerPlayable : PlayableAssetEx<MultiLightLayerBehaviour>;

/// <summary>Switches lamps by the part of the game that they belong to.</summary>
[Serializable]
public sealed class MultiLightLayerBehaviour : VolumeBehaviour<MultiLightLayerBehaviour, ZFarshoreWeatherParamsVolume>
{
    /// <summary>
    /// A new clip starts with the full mask.
    /// </summary>
    public MultiLightLayer MultiLightLayer = MultiLightLayer.Everything;

    /// <summary>
    /// The base is not called, as the mask is the one setting here. It is written even when isOn is
    /// false, but then does not override.
    /// </summary>
    private protected override void Set(ZFarshoreWeatherParamsVolume volume, bool isOn) =>
        (volume.multiLightLayerParameter.Value, volume.multiLightLayerParameter.Overridden) = (MultiLightLayer, isOn);
}
