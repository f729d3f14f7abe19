/*
 * Draws the picture out from a point by running it through one material. OnConfigure lets the pass
 * run when no full-screen UI is up and ZRadialBlurVolume is active. OnSetup then takes the target
 * texture and writes the volume's values into the material, and Draw redraws the picture with
 * them. Draw sets none of these itself, so it depends on OnSetup having run before it.
 */
namespace Halvor.Rendering;

public sealed class ZRadialBlurPass : ZScriptableRendererPassSingleton<ZRadialBlurPass>
{
    static readonly int radialBlurRT_ = Shader.PropertyId("_RadialBlurTexture"), radialBlurParamsID_ = Shader.PropertyId("_RadialBlurPrams"), radialMaskParmsID_ = Shader.PropertyId("_RadialMaskParms"),
        radialViewPosID_ = Shader.PropertyId("_RadialViewPos"), radialGlitchID = Shader.PropertyId("_RadialGlitch");

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/RadialBlur");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && FetchVolume<ZRadialBlurVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var v = FetchVolume<ZRadialBlurVolume>();
        Take(cmd, radialBlurRT_, renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0 });
        var m = material!;
        m.SetVector(radialBlurParamsID_, new Vector4(v.Intensity.Value, v.Blur.Value, v.ExposureValue.Value, (int)v.MaskType.Value));
        m.SetVector(radialMaskParmsID_, v.MaskParms.Value);
        // WorldBlur follows a point in the world, projected anew through the camera at each setup;
        // the other mask types use the fixed screen position, by default 0.5, 0.5.
        m.SetVector(radialViewPosID_, v.MaskType.Value == RadiaoBlurMaskType.WorldBlur ? renderingData.cameraData.camera.WorldToViewport(v.WorldPosition.Value) : new Vector4(v.positionX.Value, v.positionY.Value));
        // Zero is written when the glitch is off, because the material would otherwise keep the
        // values of an earlier setup.
        m.SetVector(radialGlitchID, v.isGlitch.Value ? new Vector4(v.GlitchIntensity.Value, v.GlitchSize.Value) : default);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ZScriptableRenderer.Redraw(cmd, radialBlurRT_, material!, 0);
    }
}
