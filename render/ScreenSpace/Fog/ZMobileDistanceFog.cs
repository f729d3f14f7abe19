/*
 * Hands the fog volume's haze settings to shaders as global values, for materials that fog
 * themselves. OnConfigure refuses while ZPostFogPass is active, so the two kinds of fog don't add
 * up. OnSetup uploads the settings through Tell and then raises the flag through Show, and
 * OnCleanup lowers it again. ZPostFogPass calls Tell too, but leaves this flag alone.
 */
namespace Halvor.Rendering;

/// <summary>Haze that the things of the scene take on themselves, for grades without fog over the finished picture.</summary>
public sealed class ZMobileDistanceFog : ZScriptableRendererPassSingleton<ZMobileDistanceFog>
{
    static readonly int enabled = Shader.PropertyId("_EnableMobileFog"), start = Shader.PropertyId("_MobileFogStart"), exponent = Shader.PropertyId("_MobileFogExp"),
        color = Shader.PropertyId("_MobileFogColor"), skyDensity = Shader.PropertyId("_MobileSkyFogDensity"), skyExponent = Shader.PropertyId("_MobileSkyFogExp");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !ZPostFogPass.IsRuntimeActive && FetchVolume<ZPostFogVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        Tell(cmd);
        Show(cmd, true);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => Show(cmd, false);

    /// <summary>
    /// The flag alone is put back after the frame. The values from Tell stay in the global shader
    /// state, so a shader that reads them has to look at the flag to know whether the haze is on.
    /// </summary>
    internal static void Show(CommandList cmd, bool on) => cmd.SetGlobalFloat(enabled, on ? 1 : 0);

    /// <summary>Its colours count for water and wet ground too, whatever lays the fog.</summary>
    internal static void Tell(CommandList cmd)
    {
        var fog = FetchVolume<ZPostFogVolume>();
        cmd.SetGlobalFloat(start, fog.mobileDistanceFogStart.Value);
        cmd.SetGlobalFloat(exponent, fog.mobileDistanceExp.Value);
        cmd.SetGlobalVector(color, fog.mobileDistanceFogColor.Value);
        cmd.SetGlobalFloat(skyDensity, fog.mobileSkyFogDensity.Value);
        cmd.SetGlobalFloat(skyExponent, fog.mobileSkyFogExp.Value);
    }
}
