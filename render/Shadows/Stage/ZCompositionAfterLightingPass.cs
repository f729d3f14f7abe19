/*
 * Draws the lit picture through one material into a target of its own and makes that the camera's
 * colour target. OnConfigure fetches the volume and decides whether there is anything to do,
 * OnSetup takes the target, and Draw publishes the settings, covers the target and swaps it in.
 * The settings come from two places: the rim's shape and colour from the fields here, the tint of
 * the shade and the switch for the rim from the volume.
 */
namespace Halvor.Rendering;

/// <summary>Adds the light that things throw on each other, tints the shade and lets edges shine towards the sun, as the <see cref="ZStageShadowVolume"/> says. What follows is drawn over its picture.</summary>
public sealed class ZCompositionAfterLightingPass : ZScriptableRendererPassSingleton<ZCompositionAfterLightingPass>
{
    [SerializeField] bool USE_RIMLIGHT = true, LIGHT_SWITCH;
    /// <summary>In pixels.</summary>
    [SerializeField] float RimLightWidth = 6;
    /// <summary>In centimetres.</summary>
    [SerializeField] float RimLightDistance = 2000;
    [SerializeField] float RimLightThreshold = 0.2f, RimLightScale = 5, RimLightIntensity = 2, RimGradientWeight = 1, RimDirectionWeight = 1;
    [SerializeField] Color rimColor = Color.White;
    readonly ZRenderTargetHandle m_compositionToon = new("_CompositionToon");
    ZStageShadowVolume? m_stageShadowVolume;

    /// <summary>
    /// Scales the whole tint from outside the volume; it is sent only while the volume's threshold
    /// is above 0.
    /// </summary>
    public float StageShadowGlobalWeight { get; set; } = 1;

    /// <summary>
    /// The five values that can be read and set together from outside; the gradient and direction
    /// weights and the colour are not among them.
    /// </summary>
    public (float Width, float Distance, float Threshold, float Scale, float Intensity) RimLight
    {
        get => (RimLightWidth, RimLightDistance, RimLightThreshold, RimLightScale, RimLightIntensity);
        set => (RimLightWidth, RimLightDistance, RimLightThreshold, RimLightScale, RimLightIntensity) = value;
    }

    /// <summary>
    /// Draw uses the material without asking whether it is there, so it relies on this check.
    /// </summary>
    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/CompositionAfterLighting");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        // Draw binds the camera's depth as a texture, so there has to be a depth target.
        if (renderer.IsFullScreenUI || ZCreateRenderTargetPass.Instance is not { createDepthRenderTarget: true })
            return false;
        // Fetched anew each time, and Draw relies on it being set here.
        m_stageShadowVolume = FetchVolume<ZStageShadowVolume>();
        // Global illumination needs the pass even when the volume asks for nothing; Publish then
        // sends 0 for both the rim and the tint.
        return m_stageShadowVolume.IsActive() || ZScreenSpaceGlobalIlluminationPass.Runs;
    }

    /// <summary>
    /// Shaped like the camera's target but without depth, as only colour is written to it.
    /// </summary>
    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) =>
        Take(cmd, m_compositionToon.id, renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0 });

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // The old colour target has to be noted before the swap below, since it is read as a
        // texture while the new one is written.
        var (volume, lit) = (m_stageShadowVolume!, renderer.cameraColorTarget);
        Publish(cmd, volume);
        cmd.SetGlobalTexture(ShaderContents.CurrentTex, lit);
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        ZScriptableRenderer.SetActiveRenderTarget(cmd, m_compositionToon.Identifier(), RenderTargetId.None, ClearFlag.All, ClearFlag.Depth);
        ZRenderingUtils.Cover(cmd, material!, 0);
        // Shaders that read this texture later get the picture as it was before this pass, not the
        // target that is then being drawn to.
        cmd.SetGlobalTexture(ZShaderPropertyId.colorTexture, lit);
        renderer.SetCameraRenderTargetColor(m_compositionToon.Identifier());
        // The cover was drawn without a depth target, so the camera's targets have to be bound
        // again after the swap.
        renderer.BindCamera(cmd);
    }

    void Publish(CommandList cmd, ZStageShadowVolume volume)
    {
        // Both have to agree, the switch of the pass and that of the volume.
        cmd.SetGlobalFloat(ShaderContents.UseRimLight, USE_RIMLIGHT && volume.IsRimActive() ? 1 : 0);
        cmd.SetGlobalVector(ShaderContents.RimLightParameter, new Vector4(RimLightWidth, RimLightDistance, RimLightThreshold, RimLightScale));
        cmd.SetGlobalVector(ShaderContents.RimLightParameter2, new Vector4(RimLightIntensity, RimGradientWeight, RimDirectionWeight, 1));
        cmd.SetGlobalFloat(ShaderContents.LightSwitch, LIGHT_SWITCH ? 1 : 0);
        cmd.SetGlobalVector(ShaderContents.RimColor, rimColor);
        // With a threshold of 0, the volume's default, this is 0 whatever the weight; with 0.3 and
        // a weight of 0.5 it is 0.5.
        cmd.SetGlobalFloat(ShaderContents.UseStageShadow, volume.IsStageActive() ? StageShadowGlobalWeight : 0);
        cmd.SetGlobalFloat(ShaderContents.StageShadowThreshold, volume.StageShadowThreshold.Value);
        cmd.SetGlobalFloat(ShaderContents.StageShadowDistance, volume.StageShadowDistance.Value);
        // Hue, saturation and value go in x, y and z and the weight in w: the volume's defaults
        // give (0.7, 0.2, 0.5, 0.3).
        cmd.SetGlobalVector(ShaderContents.StageShadowNearColor, WithWeight(volume.StageShadowNearColorHSV, volume.StageShadowNearWeight));
        cmd.SetGlobalVector(ShaderContents.StageShadowFarColor, WithWeight(volume.StageShadowFarColorHSV, volume.StageShadowFarWeight));
        cmd.SetGlobalVector(ShaderContents.ColorGradingStageParameter, new Vector4(volume.StageColorSaturation.Value, volume.StageColorContrast.Value, volume.StageColorDistance.Value));

        static Vector4 WithWeight(Vector3Parameter hsv, FloatParameter weight) => new(hsv.Value.X, hsv.Value.Y, hsv.Value.Z, weight.Value);
    }

    /// <summary>
    /// The names have to match those in the shader, and each is looked up once, when the class is
    /// first used.
    /// </summary>
    static class ShaderContents
    {
        public static readonly int UseRimLight = Shader.PropertyId("_USE_RIMLIGHT"), LightSwitch = Shader.PropertyId("_LIGHT_SWITCH"), RimLightParameter = Shader.PropertyId("_RimLightParameter"),
            RimLightParameter2 = Shader.PropertyId("_RimLightParameter2"), RimColor = Shader.PropertyId("_RimColor"), CurrentTex = Shader.PropertyId("_CurrentTex"),
            UseStageShadow = Shader.PropertyId("_USE_STAGE_SHADOW"), StageShadowThreshold = Shader.PropertyId("_StageShadowThreshold"), StageShadowDistance = Shader.PropertyId("_StageShadowDistance"),
            StageShadowNearColor = Shader.PropertyId("_StageShadowNearColor"), StageShadowFarColor = Shader.PropertyId("_StageShadowFarColor"),
            ColorGradingStageParameter = Shader.PropertyId("_ColorGradingStageParameter");
    }
}
