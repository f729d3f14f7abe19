namespace Halvor.Rendering;

public sealed partial class FarshoreEnvMgr
{
    /// <summary>Seconds in which rain comes and goes.</summary>
    const float RainFade = 4;
    const string PostRain = "_POST_RAIN";
    /// <summary>Share of the sun's light that its clouds keep.</summary>
    const float SunBehindRain = 0.75f;

    static readonly int enableRain = Shader.PropertyId("_EnableRain"), enableSplash = Shader.PropertyId("_EnableSplash"), enablePostRain = Shader.PropertyId("_EnablePostRain"),
        rainColor = Shader.PropertyId("_RainColor"), rainScale = Shader.PropertyId("_RainScale"), rainSpeed = Shader.PropertyId("_RainSpeed"), rainContrast = Shader.PropertyId("_RainContrast");

    bool rains, splashes, veils;
    float rain;

    /// <summary>Rain begins or ends; surfaces, sky and haze follow by themselves.</summary>
    public void UpdateRainConfig(FarshoreEnvConfig config)
    {
        (rains, splashes, veils) = (config.EnableRain, config.EnableSplash, config.EnablePostRain);
        Shader.SetGlobalColor(rainColor, config.RainColor);
        Shader.SetGlobalFloat(rainScale, config.RainScale);
        Shader.SetGlobalFloat(rainSpeed, config.RainSpeed);
        Shader.SetGlobalFloat(rainContrast, config.RainContrast);
    }

    public void StopRain() => rains = false;

    void ApplyRain()
    {
        rain = Mathf.Clamp01(rain + Time.DeltaTime / RainFade * (rains ? 1 : -1));
        Shader.SetGlobalFloat(enableRain, rain);
        Shader.SetGlobalFloat(enableSplash, splashes ? rain : 0);
        Shader.SetGlobalFloat(enablePostRain, veils ? rain : 0);
        if (veils && rain > 0)
            Shader.EnableKeyword(PostRain);
        else
            Shader.DisableKeyword(PostRain);
    }
}
