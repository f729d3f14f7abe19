/*
 * Redraws the camera's picture through one material whose colours and thresholds come from
 * ZFlickerVolume. OnConfigure lets the pass run while that volume is active and no full-screen UI
 * is shown. OnSetup then fills the material and takes a texture like the camera target, and Draw
 * hands both to Redraw. SkyMaterial lends out the same material, so what OnSetup writes also
 * reaches whoever paints the sky with it.
 */
namespace Halvor.Rendering;

/// <summary>Draws the scene in black and white, and the sky in a colour of its own.</summary>
public sealed class ZFlickerRenderPass : ZScriptableRendererPassSingleton<ZFlickerRenderPass>
{
    const int Picture = 0;
    internal const int SkyPass = 1;

    static readonly int inputTex = Shader.PropertyId("_InputTex"), globalParms = Shader.PropertyId("_GlobalParms"), skyColor = Shader.PropertyId("_SkyColor"),
        whiteColor = Shader.PropertyId("_WhiteColor"), blackColor = Shader.PropertyId("_BlackColor"), toggle = Shader.PropertyId("_Toggle"), warpTex = Shader.PropertyId("_WarpTex"),
        warpTex_ST = Shader.PropertyId("_WarpTex_ST"), polarPrams0 = Shader.PropertyId("_PolarPrams0"), skyTex = Shader.PropertyId("_SkyTex"), skyTex_ST = Shader.PropertyId("_SkyTex_ST"),
        polarPrams1 = Shader.PropertyId("_PolarPrams1");

    [SerializeField] LayerMask flickMask_;

    /// <summary>What stays before the sky when nothing else does.</summary>
    public LayerMask FlickMask => flickMask_;

    /// <summary>Paints the sky while the picture flickers.</summary>
    internal static Material? SkyMaterial => Runs ? Instance!.material : null;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/Flicker");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && FetchVolume<ZFlickerVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var (v, m) = (FetchVolume<ZFlickerVolume>(), material!);
        m.SetColor(whiteColor, v.whiteColor.Value);
        m.SetColor(blackColor, v.blackColor.Value);
        m.SetColor(skyColor, v.skyColor.Value);
        // The switches travel as 1 or 0 because a vector holds only floats; the defaults of the
        // volume give (0.5, 0.001, 0, 0).
        m.SetVector(globalParms, new Vector4(v.min.Value, v.width.Value, v.flip.Value ? 1 : 0, v.isConfig.Value ? 1 : 0));
        // Without isConfig the properties below keep what an earlier frame wrote, and the 0 in the
        // last place above tells the two cases apart.
        if (v.isConfig.Value)
        {
            // The intensity from 0 to 1 is scaled to at most 0.2, so the default of 0.5 arrives as
            // 0.1.
            m.SetVector(toggle, new Vector4(v.usePolaruv0.Value ? 1 : 0, v.usePolaruv1.Value ? 1 : 0, v.warpIntensity.Value * 0.2f));
            m.SetTexture(warpTex, v.warpTex.Value);
            m.SetVector(warpTex_ST, v.warpTex_ST.Value);
            m.SetVector(polarPrams0, v.polarPrams0.Value);
            m.SetTexture(skyTex, v.skyTex.Value);
            m.SetVector(skyTex_ST, v.skyTex_ST.Value);
            m.SetVector(polarPrams1, v.polarPrams1.Value);
        }
        // Size and format follow the camera target; depth bits are left out because Draw binds the
        // camera's depth by itself.
        Take(cmd, inputTex, renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0 });
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        ZScriptableRenderer.Redraw(cmd, inputTex, material!, Picture);
    }
}
