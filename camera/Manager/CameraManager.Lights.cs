/*
 * Lights people through two components of the camera's volume profile. CheckCurSceneVolume looks
 * both up, so where the profile lacks one, calls change nothing in it. UpdateCharacterLight writes
 * its numbers straight to the lamp, while UpdateFixedLight copies a block of data by way of
 * SetFixedLight and then has the weather environment apply its parameters.
 */
using Halvor.Rendering;
using VeltEngine;

namespace Orvex.ZGame;

// Light that falls on people only, as the camera wants it.
partial class CameraManager
{
    CharacterLightVolume? characterLight_;
    ZFarshoreWeatherParamsVolume? weatherParamsVolume_;

    /// <summary>Lets a lamp of their own shine on people.</summary>
    public void UpdateCharacterLight(bool enabled, float intensity = 0, float range = 1, Color color = default)
    {
        // Switching off ends here, so the lamp goes inactive but keeps its last numbers.
        if (!Switch(characterLight_, enabled))
            return;
        characterLight_!.Intensity.Override(intensity);
        characterLight_.Range.Override(range);
        characterLight_.LightColor.Override(color);
    }

    /// <summary>Lights people from a side of the picture, and in colours, that the weather knows nothing of.</summary>
    public void UpdateFixedLight(bool enabled, float weight, FixedLightData? data)
    {
        if (!UsePostProcess || FarshoreEnvInterface.instance?.EnvMgr is not { } environment)
            return;
        if (Switch(weatherParamsVolume_, enabled) && data?.Share is { } light)
        {
            SetFixedLight(weatherParamsVolume_!, light);
            weatherParamsVolume_!.ComponentWeight = weight;
        }
        // Stands outside the branch above so that switching off reaches the environment too.
        // Enabled without data, the volume is active with whatever it held before.
        environment.ApplyWeatherParams();
    }

    internal static void SetFixedLight(ZFarshoreWeatherParamsVolume volume, FixedLightDataShare light)
    {
        // With the camera angle in use this is Back turned by those angles, and the fourth number
        // below is 1; otherwise all four numbers are 0.
        var way = light.UseCameraLightAngle ? Quaternion.Euler(light.CameraLightParm) * Vector3.Back : default;
        volume.creatureCameraLightAngle.Override(new Vector4(way.X, way.Y, way.Z, light.UseCameraLightAngle ? 1 : 0));
        volume.cameraLight2World.Override(light.CameraToWorld);
        volume.creatureSunlightColorIntensity.Override(light.CreatureSunlightColorIntensity);
        volume.creatureSunlightColor.Override(light.CameraLightColor);
        volume.creatureSunlight_LowLightIntensity.Override(light.CreatureSunlight_LowLightIntensity);
        volume.creatureSunlight_ToonIntensityScale.Override(light.CreatureSunlight_ToonIntensityScale);
        volume.creatureSunlight_ToonSaturationScale.Override(light.creatureSunlight_ToonSaturationScale);
        volume.creatureSkylightColor.Override(light.AmbientColor);
        volume.creatureSkylightColorIntensity.Override(light.creatureSkylightColorIntensity);
        volume.creatureSkyight_LowLightIntensity.Override(light.creatureSkyight_LowLightIntensity);
        volume.creatureSkylight_ToonIntensityScale.Override(light.creatureSkylight_ToonIntensityScale);
        volume.creatureSkylight_ToonSaturationScale.Override(light.creatureSkylight_ToonSaturationScale);
    }
}
