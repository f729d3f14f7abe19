/*
 * Redraws the camera's picture with a running line on it, driven by ZScanLineVolume. OnInitialize
 * refuses without material or noise and otherwise publishes the noise, which Draw does not set
 * again. OnConfigure lets the pass run while LinePos is above 0 and no full-screen UI is shown.
 * OnSetup takes a texture of the camera's size, and Draw turns the volume into global shader
 * values before Redraw uses the material.
 */
namespace Halvor.Rendering;

/// <summary>Draws the line, and what it leaves behind it, over the scene.</summary>
public sealed class ZScanLineRenderPass : ZScriptableRendererPass
{
    static readonly int LinePos = Shader.PropertyId("_ScanLinePos"), LineTex = Shader.PropertyId("_ScanLineTex"), LineNoise = Shader.PropertyId("_ScanLineNoise"),
        LineColor = Shader.PropertyId("_ScanLineColor"), OverlayColor = Shader.PropertyId("_ScanLineOverLayColor"), MaskRrange = Shader.PropertyId("_ScanLineMaskRange"),
        SecondRange = Shader.PropertyId("_ScanLineSecondRange"), Interval = Shader.PropertyId("_ScanLineInterval"), ScanLineSkyIndex = Shader.PropertyId("_ScanLineSkyIndex"),
        target = Shader.PropertyId("_ScanLineRenderTarget");

    [SerializeField] Texture2D? m_Texture;
    [SerializeField] Texture2D? m_Noise;
    [SerializeField] Material? material_;

    public override bool OnInitialize()
    {
        // A missing m_Texture is no reason to refuse, because LineColorTexture has a replacement
        // for it.
        if (material_ is null || m_Noise is null)
        {
            ZDebug.LogError(material_ is null ? "Scanline material is null" : "Scanline Noise is null");
            return false;
        }
        Shader.SetGlobalTexture(LineNoise, m_Noise);
        return true;
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && FetchVolume<ZScanLineVolume>().IsActive();

    /// <summary>
    /// This format holds colours brighter than 1 but has no alpha channel, so the picture's alpha
    /// is not carried in it.
    /// </summary>
    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) =>
        Take(cmd, target, renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0, Format = GraphicsFormat.B10G11R11_UFloatPack32, Srgb = false });

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var v = FetchVolume<ZScanLineVolume>();
        // The share becomes a distance, drawn back by the mask's range: 0.5 of 500 with a range of
        // 1 gives 249. At the very start it is below 0.
        cmd.SetGlobalFloat(LinePos, v.LinePos.Value * v.MaxDistance.Value - v.MaskRrange.Value);
        cmd.SetGlobalFloat(ScanLineSkyIndex, v.LinePos.Value);
        cmd.SetGlobalFloat(Interval, v.Interval.Value);
        cmd.SetGlobalFloat(MaskRrange, v.MaskRrange.Value);
        cmd.SetGlobalFloat(SecondRange, v.SecondRange.Value);
        cmd.SetGlobalColor(LineColor, v.LineColor.Value);
        cmd.SetGlobalColor(OverlayColor, v.OverlayColor.Value);
        cmd.SetGlobalTexture(LineTex, LineColorTexture(v.StyleTexture.Value));
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        ZScriptableRenderer.Redraw(cmd, target, material_!, 0);
    }

    /// <summary>
    /// Takes the volume's texture, then the pass's own, then plain white, so it never returns null
    /// for want of a setting. The error is logged on every draw that ends with white.
    /// </summary>
    Texture LineColorTexture(Texture? tex)
    {
        if ((tex ?? m_Texture) is { } found)
            return found;
        ZDebug.LogError("Scanline Texture is null");
        return Texture2D.White;
    }
}
