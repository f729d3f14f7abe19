/*
 * Keeps the state of the rain and passes it to the shaders as global values. UpdateRainConfig
 * switches the rain and uploads a config's look through tables of compiled field readers, StopRain
 * only switches it off, and ApplyRain writes the present strength. Look and strength are apart, so
 * rain can fade out with the look it had.
 */
using System.Linq.Expressions;

namespace Halvor.Rendering;

public sealed partial class FarshoreEnvMgr
{
    /// <summary>Seconds in which rain comes and goes.</summary>
    const float RainFade = 4;
    const string PostRain = "_POST_RAIN";
    /// <summary>Share of the sun's light that its clouds keep.</summary>
    const float SunBehindRain = 0.75f;

    static readonly int enableRain = Shader.PropertyId("_EnableRain"), enableSplash = Shader.PropertyId("_EnableSplash"), enablePostRain = Shader.PropertyId("_EnablePostRain"),
        rainColor = Shader.PropertyId("_RainColor");

    // Fields are called like the values of shaders, without the line in front.
    static readonly (int Id, Func<FarshoreEnvConfig, float> Of)[] rainNumbers = Named<float>(
        "_RainScale", "_RainSpeed", "_RainContrast", "_RainDev", "_NormalBlendMin", "_NormalBlendMax", "_NormalBlendIntensity", "_NoiseNormaIntensity", "_NoiseNormaTiling", "_Splash_Intensity",
        "_Splash_UVTiling", "_GradientOffset_EdgeBlur", "_GradientOffset_Threshold", "_Param", "_Param1_FlowValue", "_Param2_FlowValue", "_Param_1", "_Param_5", "_Param_6", "_HeightBias");
    static readonly (int Id, Func<FarshoreEnvConfig, Vector4> Of)[] rainVectors = Named<Vector4>("_Flow_Param1", "_Flow_Param2", "_HeightMapSize", "_MinPos");
    static readonly (int Id, Func<FarshoreEnvConfig, Texture2D?> Of)[] rainTextures =
        Named<Texture2D?>("_NoiseNormalMap", "_SplashTexture", "_PostRainTexture", "_Splash2Texture", "_SceneHeightMap");

    /// <summary>
    /// Whether rain is wanted, and whether it splashes and veils the picture. The last two keep the
    /// values of the latest config that rained.
    /// </summary>
    bool rains, splashes, veils;
    float rain;

    /// <summary>Rain begins or ends; surfaces, sky and haze follow by themselves.</summary>
    public void UpdateRainConfig(FarshoreEnvConfig config)
    {
        rains = config.EnableRain;
        // What falls goes on as it was while it ends.
        if (!rains)
            return;
        (splashes, veils) = (config.EnableSplash, config.EnablePostRain);
        Shader.SetGlobalColor(rainColor, config.RainColor);
        foreach (var (id, of) in rainNumbers)
            Shader.SetGlobalFloat(id, of(config));
        foreach (var (id, of) in rainVectors)
            Shader.SetGlobalVector(id, of(config));
        foreach (var (id, of) in rainTextures)
            Shader.SetGlobalTexture(id, of(config));
    }

    public void StopRain() => rains = false;

    /// <summary>None falls on stages.</summary>
    float RainInPicture => MultiLightManager.Instance.CurLightLayer == MultiLightLayer.VirtualScene ? 0 : rain;

    void ApplyRain()
    {
        // One reading for all that follows. A stage gives 0 without touching the strength itself,
        // so the rain is back as soon as the layer changes.
        var falling = RainInPicture;
        Shader.SetGlobalFloat(enableRain, falling);
        Shader.SetGlobalFloat(enableSplash, splashes ? falling : 0);
        Shader.SetGlobalFloat(enablePostRain, veils ? falling : 0);
        // The keyword needs both: a config with the veil and a strength above 0.
        if (veils && falling > 0)
            Shader.EnableKeyword(PostRain);
        else
            Shader.DisableKeyword(PostRain);
    }

    static (int, Func<FarshoreEnvConfig, T>)[] Named<T>(params string[] properties) => Array.ConvertAll(properties, name =>
    {
        // Builds a reader for each name: "_RainScale" becomes config => config.RainScale,
        // converted to T. A name without such a field throws while the static tables are built, so
        // field and shader property have to be renamed together.
        var config = Expression.Parameter(typeof(FarshoreEnvConfig));
        return (Shader.PropertyId(name), Expression.Lambda<Func<FarshoreEnvConfig, T>>(Expression.Convert(Expression.Field(config, name[1..]), typeof(T)), config).Compile());
    });
}
