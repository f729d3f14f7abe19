/*
 * Draws the camera's colour over the whole picture through one material, with the chosen effects
 * in that one draw. OnSetup leaves their preparation to SetUpEffects; Draw then marks people for
 * the glow if needed, binds source and target and covers the target. A camera with the default
 * viewport ends in _UberTexture, where edges may be smoothed. Another one is drawn straight to its
 * output, inside its own pixel rectangle.
 */
namespace Halvor.Rendering;

/// <summary>
/// Finishes a camera's picture in one draw: all effects that need no pass of their own, and the way to the camera's output.
/// </summary>
public sealed partial class ZUberRenderPass : ZScriptableRendererPassSingleton<ZUberRenderPass>
{
    const int Picture = 0, People = 1;
    const string fxaaKeyword = "_ENABLE_FXAA", artFilterKeywords_ = "_ARTFILTER", colorGradingKeyword = "_ENABLE_UBER_COLOR_GRADING",
        enableVolumetricShadowKeywords_ = "_ENABLE_VOLUMETRICSHADOW", enableLightScatteringVolumetricShadowKeywords_ = "_ENABLE_LIGHTSCATTERING_VOLUMETRICSHADOW";

    static readonly int finished = Shader.PropertyId("_UberTexture"), screenTexelSize = Shader.PropertyId("_Screen_TexelSize"), bloomMaskWeight = Shader.PropertyId("_BloomMaskWeight"),
        people = Shader.PropertyId("_BloomMaskTex");

    [SerializeField] ZAirDistortionSetting airDistortionSetting_ = new();
    [SerializeField] ZScreenEffectSetting screenEffectSetting_ = new();
    [SerializeField] bool enableFxaa_;
    [SerializeField] GraphicsFormat m_graphicsFormat = GraphicsFormat.B10G11R11_UFloatPack32;
    /// <summary>
    /// Starts at 1, where Draw leaves out the mask. SetBloomMask assigns it inside a
    /// null-conditional call, so it changes only while there is a material.
    /// </summary>
    float bloomMaskWeight_ = 1;

    /// <summary>Blurred pictures of the scene that the interface waits for.</summary>
    public static int CaptureSceneMaskCount { get; set; }
    public static bool CaptureSceneMask => CaptureSceneMaskCount > 0;

    public bool EnableFxaa { get => enableFxaa_; set => enableFxaa_ = value; }

    /// <param name="weight">How much of the glow lies over people, from 0 to 1.</param>
    public void SetBloomMask(float weight) => material?.SetFloat(bloomMaskWeight, bloomMaskWeight_ = weight);

    public bool isEnableFxaa(ZScriptableRenderer renderer) => enableFxaa_ && !renderer.IsFullScreenUI && !ZScriptableRenderer.GathersFrames;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/EasyUber");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => true;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => SetUpEffects(cmd, renderingData.cameraData.cameraTargetDescriptor, renderer);

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref var camera = ref renderingData.cameraData;
        // Read before other targets are bound below, so that it still names the picture drawn so
        // far.
        var source = ZScriptableRenderer.currentColorAttachment;
        cmd.SetViewProjection(Matrix4x4.Identity, Matrix4x4.Identity);
        cmd.SetGlobalVector(screenTexelSize, new Vector4(1f / camera.pixelWidth, 1f / camera.pixelHeight, camera.pixelWidth, camera.pixelHeight));
        // A weight of 1 needs no mask, which saves a target and a draw.
        if (bloomMaskWeight_ < 1)
            MarkPeople(cmd, camera.sceneDescriptor, renderer);
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, source);
        // Set in both cases, so the keyword never carries over from another camera.
        var smoothEdges = camera.isDefaultViewport && isEnableFxaa(renderer);
        cmd.SetKeyword(fxaaKeyword, smoothEdges);
        if (!camera.isDefaultViewport)
        {
            ZScriptableRenderer.SetActiveRenderTarget(cmd, ZScriptableRenderer.OutputOf(camera));
            cmd.SetViewport(camera.pixelRect);
        }
        else
            BindFinished(cmd, finished, m_graphicsFormat, camera, renderer);
        ZRenderingUtils.Cover(cmd, material!, Picture);
        // The identity matrices above served only the covering draw; what follows needs the
        // camera's own again.
        cmd.SetViewProjection(camera.camera.WorldToCamera, camera.camera.Projection);
    }

    /// <summary>Bodies have left their mark beside the depth.</summary>
    void MarkPeople(CommandList cmd, in RenderTextureDescriptor size, ZScriptableRenderer renderer)
    {
        // Keeps the scene's size and sample count, because it is bound together with the camera's
        // depth below.
        Take(cmd, people, size with { DepthBits = 0, Format = GraphicsFormat.R8_UNorm, Srgb = false });
        // Only colour is cleared, so the marks beside the depth survive for the People pass to
        // test.
        cmd.SetRenderTarget(new RenderTargetId(people), renderer.cameraDepthTarget);
        cmd.Clear(ClearFlag.Color, default);
        ZRenderingUtils.Cover(cmd, material!, People);
    }
}
