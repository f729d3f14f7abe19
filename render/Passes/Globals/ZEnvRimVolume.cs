/*
 * Holds rim light values that a volume may override. ZGlobalParamsPass.UpdateGlobalRimParams takes
 * the overridden ones from here and the others from ZGlobalLightParamsSettings.
 */
namespace Halvor.Rendering;

/// <summary>Light along the rims of characters.</summary>
public sealed class ZEnvRimVolume : VolumeComponent, IVolumeComponent
{
    public ClampedFloatParameter RL_Intensity = new(1, 0, 1);
    public FloatParameter RL_Threshold = new(0), RL_BaseReflectFraction = new(0), RL_GroundAttenuation = new(0), RL_BacklightAttenuation = new(0),
        RL_ZenithAttenuation = new(0), RL_Exponent = new(0);
    public ColorParameter RL_LightColor = new(Color.White, true, true);

    public bool IsActive() => RL_Intensity.Value > 0;
}
