/*
 * Blurs the scene by shrinking and enlarging it through three small textures, then blends the
 * outcome back over the scene. OnSetup takes the textures and turns the volume's settings into
 * material values, with one branch for a blur by area and one for a blur by depth. Draw relies on
 * both: it walks down and up the textures, binds the last picture and the camera's depth, and
 * covers the scene with the combining pass. Whether the pass runs also decides whether motion blur
 * may.
 */
namespace Halvor.Rendering;

/// <summary>Blurs what is out of focus: the picture is made small and large again, and laid over itself by depth.</summary>
public sealed class ZDofRenderPass : ZScriptableRendererPassSingleton<ZDofRenderPass>
{
    const string depthKeyword = "DOFBLUR_ON";
    const int Shrink = 0, Combine = 1;

    /// <summary>F-numbers: with the first one nothing is blurred, with one that is so much smaller everything out of focus.</summary>
    const float SharpAperture = 32, ApertureRange = 24;

    static readonly int[] steps = [Shader.PropertyId("_dof_down_2"), Shader.PropertyId("_dof_down_3"), Shader.PropertyId("_dof_down_4")];
    static readonly int dofDownTexture_ = Shader.PropertyId("_DofDownTexture"), dofBlurParams_ = Shader.PropertyId("_DOF_Params"), dofIntensity_ = Shader.PropertyId("_DofIntensity"),
        dofBlurOffset_ = Shader.PropertyId("_DofBlurOffset"), dofAreaBlurPos_ = Shader.PropertyId("_AreaBlurPos");

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/BlitExt");

    /// <summary>
    /// An intensity of 0 would change nothing, so the pass is left out instead of drawing six times
    /// for no effect.
    /// </summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !ZVeltDepthOfFieldPass.Runs && FetchVolume<ZDofVolume>() is var volume && volume.IsActive() && volume.blurIntensity.Value > 0;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var volume = FetchVolume<ZDofVolume>();
        var size = renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0 };
        for (var i = 0; i < steps.Length; i++)
        {
            // The last two are alike.
            if (i < 2)
                size = size.Smaller(2);
            Take(cmd, steps[i], size);
        }
        var m = material!;
        m.SetFloat(dofBlurOffset_, volume.blurRadius.Value);
        var (type, target) = (volume.blurType.Value, volume.focusTargetPos.Value);
        // Only the Bokeh types weigh the intensity by the F-number: 32 gives 0, 20 gives 0.5, and
        // 8 or less gives the full intensity. This is Aperture; the lower-case aperture goes to
        // the shader below.
        m.SetFloat(dofIntensity_, volume.blurIntensity.Value * (type is BlurType.Bokeh or BlurType.BokehTarget ? Mathf.Clamp01((SharpAperture - volume.Aperture.Value) / ApertureRange) : 1));
        if (type == BlurType.AreaBlur)
        {
            // The keyword stays on the material between frames, so this branch must clear what the
            // other one sets. The target is passed on as a position here and no focus is needed,
            // hence the 0.
            m.DisableKeyword(depthKeyword);
            m.SetVector(dofBlurParams_, new Vector4(0, volume.aperture.Value));
            m.SetVector(dofAreaBlurPos_, target);
            return;
        }
        m.EnableKeyword(depthKeyword);
        // The target types measure how far the target lies in front of the camera, so the focus
        // follows it as either moves. Bokeh has a distance of its own; what remains uses the plain
        // focus.
        var focus = type switch
        {
            BlurType.DepthBlurTarget or BlurType.BokehTarget => renderingData.cameraData.camera.WorldToViewport(target).Z,
            BlurType.Bokeh => volume.FocusDistance.Value,
            _ => volume.focus.Value,
        };
        m.SetVector(dofBlurParams_, new Vector4(focus, volume.aperture.Value));
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var scene = ZScriptableRenderer.currentColorAttachment;
        // The path is scene, 0, 1, 2, 1, 0. Textures 1 and 2 are equally large, so that the
        // picture can be filtered once more at that size without reading the texture that is
        // written. For a scene 1920 wide they are 480 wide and texture 0 is 960.
        Step(cmd, scene, 0);
        Step(cmd, new RenderTargetId(steps[0]), 1);
        Step(cmd, new RenderTargetId(steps[1]), 2);
        Step(cmd, new RenderTargetId(steps[2]), 1);
        Step(cmd, new RenderTargetId(steps[1]), 0);
        cmd.SetGlobalTexture(dofDownTexture_, new RenderTargetId(steps[0]));
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        // The scene is now the target, so the shader gets only the blurred picture and the depth
        // as textures. No depth target is bound, because the depth is being read.
        cmd.SetRenderTarget(scene, RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, Combine);
    }

    void Step(CommandList cmd, RenderTargetId source, int to)
    {
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, source);
        cmd.SetRenderTarget(new RenderTargetId(steps[to]), RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, Shrink);
    }
}
