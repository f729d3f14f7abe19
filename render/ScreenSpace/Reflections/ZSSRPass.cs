/*
 * Traces screen-space reflections into a texture and lays them over wet ground. OnSetup takes
 * targets for normals, depth and reflections and raises a global flag, which OnCleanup lowers
 * again. Draw first gathers normals and depth, then traces against the camera's picture, and last
 * draws the wet ground into that picture. The matrix of one Draw is kept for the next.
 */
namespace Halvor.Rendering;

/// <summary>
/// Finds what wet and smooth things mirror among what is in the picture anyway. Wet ground takes it at once; things that one can see
/// through read it when they are drawn.
/// </summary>
public sealed class ZSSRPass : ZScriptableRendererPassSingleton<ZSSRPass>
{
    const int Trace = 0, Surfaces = 1, WetGround = 2, MaxWidth = 1920, MaxHeight = 1080;
    const string LowQuality = "_SSR_QUALITY_LOW";

    static readonly int reflect = Id("_ScreenSpaceReflect"), sceneDepth = Id("_SSRSceneDepth"), sceneNormal = Id("_SSRSceneNorma"), viewToClip = Id("View_ViewToClip"), worldToClip = Id("View_TranslatedWorldToClip"),
        clipToWorld = Id("F_MATRIX_I_VP"), parameters = Id("SSRParams"), bufferSize = Id("View_BufferSizeAndInvSize"), materialParameters = Id("_MatSSRParams"),
        lastWorldToClip = Id("SSR_MATRIX_PRE_VP"), normalTexture = Id("_SceneNormalTex"), depthTexture = Id("_SceneDepthTex"), enabled = Id("_EnableScreenSpaceReflections");
    static readonly ShaderTag m_SSRPreDepthNormal = new("SSRPreDepthNormal");

    /// <summary>
    /// World-to-clip matrix of the latest Draw. If the pass sat out some frames, it is as old as
    /// that Draw.
    /// </summary>
    Matrix4x4 last;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/SSR");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        ZGBufferPass.IsRuntimeActive && !renderer.IsFullScreenUI && FetchVolume<ZSSRVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // OnSetup and Draw both get the size from here, so that bufferSize fits the textures
        // taken. A picture of 3840 x 1000 gives 1920 x 1000, which changes its proportions.
        var size = SizeOf(renderingData.cameraData.cameraTargetDescriptor);
        Take(cmd, reflect, size with { Format = GraphicsFormat.R16G16B16A16_SFloat });
        Take(cmd, sceneNormal, size with { Format = GraphicsFormat.R8G8B8A8_UNorm });
        // Depth only, with no colour format. Point filtering keeps the depths of neighbouring
        // texels from being blended into one that belongs to no surface.
        Take(cmd, sceneDepth, size with { Format = GraphicsFormat.None, DepthBits = 32 }, FilterMode.Point);
        cmd.SetGlobalFloat(enabled, 1);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref readonly var data = ref renderingData.cameraData;
        var volume = FetchVolume<ZSSRVolume>();
        var (size, m) = (SizeOf(data.cameraTargetDescriptor), material!);
        var projection = GraphicsDevice.GpuProjection(data.camera.Projection, false);
        // Read from the right: world to camera first, then to clip space. Swapping the factors
        // would break each matrix derived from it.
        var both = projection * data.camera.WorldToCamera;

        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        cmd.SetRenderTarget(new RenderTargetId(sceneNormal), new RenderTargetId(sceneDepth));
        // Covers the whole target, so it has to come before the transparent things, which are then
        // drawn on top into the same normals and depth.
        ZRenderingUtils.Cover(cmd, m, Surfaces);
        var drawing = CreateDrawingSettings(m_SSRPreDepthNormal, ref renderingData, SortFlags.CommonTransparent);
        var filter = new FilteringSettings { Queue = RenderQueueRange.Transparent };
        cmd.DrawRenderers(renderingData.cullResults, drawing, filter);

        cmd.SetKeyword(LowQuality, volume.QualityLow.Value);
        cmd.SetGlobalVector(bufferSize, new Vector4(size.Width, size.Height, 1f / size.Width, 1f / size.Height));
        // Intensity is in hundredths, so 50 is sent as 0.5.
        cmd.SetGlobalVector(parameters, new Vector4(volume.Intensity.Value * 0.01f, ComputeRoughnessMaskScale(volume), volume.ScaleRoughness.Value));
        cmd.SetGlobalVector(materialParameters, new Vector4(volume.IntensityMatSSR.Value, volume.IntensityMatSpecularColor.Value));
        cmd.SetGlobalMatrix(clipToWorld, both.Inverse);
        cmd.SetGlobalMatrix(worldToClip, both);
        // Sent before it is overwritten; the other way round, the trace would get the present
        // matrix as the earlier one.
        cmd.SetGlobalMatrix(lastWorldToClip, last);
        last = both;
        cmd.SetGlobalMatrix(viewToClip, projection);
        cmd.SetGlobalTexture(normalTexture, new RenderTargetId(sceneNormal));
        cmd.SetGlobalTexture(depthTexture, new RenderTargetId(sceneDepth));
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, renderer.cameraColorTarget);
        // The trace reads the normals and depth, so the target has to move away from them first.
        cmd.SetRenderTarget(new RenderTargetId(reflect), RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, m, Trace);
        cmd.SetRenderTarget(renderer.cameraColorTarget, RenderTargetId.None);
        // Comes after the trace, because wet ground takes the finished reflections.
        ZRenderingUtils.Cover(cmd, m, WetGround);
        renderer.BindCamera(cmd);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => cmd.SetGlobalFloat(enabled, 0);

    /// <summary>
    /// A larger MaxRoughness gives a gentler slope: 1 gives -2 and 2 gives -1. The floor of 0.01
    /// avoids a division by zero, so 0 gives -200.
    /// </summary>
    static float ComputeRoughnessMaskScale(ZSSRVolume volume) => -2 / MathF.Max(volume.MaxRoughness.Value, 0.01f);

    /// <summary>Each side has a limit of its own.</summary>
    internal static RenderTextureDescriptor SizeOf(in RenderTextureDescriptor picture) =>
        picture with { Width = Math.Min(picture.Width, MaxWidth), Height = Math.Min(picture.Height, MaxHeight), Srgb = false, DepthBits = 0 };

    static int Id(string name) => Shader.PropertyId(name);
}
