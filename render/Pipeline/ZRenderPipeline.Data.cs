/*
 * Gathers the values that shaders and passes read while a frame is drawn. Render sets the ambient
 * globals once, ahead of the cameras. For each camera, InitializeCameraData then fills a
 * ZCameraData before culling, and InitializeRenderingData joins it with the culling results
 * afterwards. The first step copes with missing settings and leaves the renderer null, at which
 * RenderSingleCamera stops, so the second can rely on having settings.
 */
namespace Halvor.Rendering;

public sealed partial class ZRenderPipeline
{
    static readonly int glossyEnvironmentColor = Shader.PropertyId("_GlossyEnvironmentColor"), subtractiveShadowColor = Shader.PropertyId("_SubtractiveShadowColor"),
        ambientSkyColor = Shader.PropertyId("velt_AmbientSky"), ambientEquatorColor = Shader.PropertyId("velt_AmbientEquator"),
        ambientGroundColor = Shader.PropertyId("velt_AmbientGround"), rendererColor = Shader.PropertyId("_RendererColor");

    const PerObjectData AllPerObjectData = PerObjectData.LightProbes | PerObjectData.ReflectionProbes | PerObjectData.Lightmaps | PerObjectData.LightData
        | PerObjectData.OcclusionProbes | PerObjectData.ShadowMask;

    /// <summary>A scale this near to 1 is not worth a picture of another size.</summary>
    const float SameScale = 0.05f;

    static void SetupPerFrameShaderConstants()
    {
        var ambient = RenderSettings.Ambient;
        // The intensity multiplies w as well, so the fourth component carries the reflection
        // intensity itself.
        Shader.SetGlobalVector(glossyEnvironmentColor, new Vector4(ambient[0, 0], ambient[1, 0], ambient[2, 0], 1) * RenderSettings.ReflectionIntensity);
        Shader.SetGlobalVector(ambientSkyColor, RenderSettings.AmbientSky.Linear);
        Shader.SetGlobalVector(ambientEquatorColor, RenderSettings.AmbientEquator.Linear);
        Shader.SetGlobalVector(ambientGroundColor, RenderSettings.AmbientGround.Linear);
        Shader.SetGlobalVector(subtractiveShadowColor, RenderSettings.SubtractiveShadow.Linear);
        Shader.SetGlobalVector(rendererColor, Vector4.One);
    }

    static void InitializeCameraData(Camera camera, out ZCameraData data)
    {
        var settings = asset;
        // Cameras of other kinds are not asked for the component; their list follows from the
        // culling mask alone.
        var additional = IsGameCamera(camera) ? camera.GetComponent<ZAdditionalCameraData>() : null;
        var viewport = camera.Viewport;
        data = new ZCameraData
        {
            camera = camera,
            // Those of the start's screens see the interface only and need to say no more.
            renderType = additional?.cameraRenderType ?? (camera.CullingMask == ZLayerUtils.LAYER_MASK_UI ? ZCameraRenderType.UI : ZCameraRenderType.Base),
            targetTexture = camera.Target,
            cameraType = camera.Kind,
            isHdrEnabled = camera.AllowHdr && (settings?.supportsHDR ?? false),
            renderer = settings?.scriptableRenderer!,
            pixelRect = camera.PixelRect,
            pixelWidth = camera.PixelWidth,
            pixelHeight = camera.PixelHeight,
            aspectRatio = camera.PixelWidth / (float)Math.Max(camera.PixelHeight, 1),
            isDefaultViewport = viewport is { X: 0, Y: 0 } && Math.Abs(viewport.Width) >= 1 && Math.Abs(viewport.Height) >= 1,
        };
        // From here the order matters: IsFor looks at the data filled so far, ScaleOf reads
        // isSuperSample for its cap, and the descriptor needs the finished scale. Without an
        // instance of a pass, its assignment does nothing.
        ZFSR3RenderPass.Instance?.SettingScale = settings?.renderScale ?? 1;
        ZUpScaleRenderPass.Instance?.SettingScale = settings?.renderScale ?? 1;
        data.isSuperSample = ZFSR3RenderPass.IsFor(data);
        data.renderScale = ScaleOf(settings, data);
        // Sorting by distance is left out when the camera asks for that, or when it leaves the
        // choice open and the GPU removes hidden surfaces itself.
        var sortsByDistance = camera.OpaqueSort != OpaqueSort.NoDistance && !(camera.OpaqueSort == OpaqueSort.Default && GraphicsDevice.HiddenSurfaceRemoval);
        // Forced order, or missing settings, overrides the camera's wish. Otherwise only the
        // front-to-back flag is taken out and the other opaque flags stay.
        data.defaultOpaqueSortFlags = sortsByDistance || (settings?.forceOpaqueOrder ?? true) ? SortFlags.CommonOpaque : SortFlags.CommonOpaque & ~SortFlags.QuantizedFrontToBack;
        data.cameraTargetDescriptor = data.sceneDescriptor = CreateRenderTextureDescriptor(camera, data.renderScale, data.isHdrEnabled, needsAlpha: false);
        data.SetViewAndProjectionMatrix(camera.WorldToCamera, camera.Projection);
    }

    /// <summary>
    /// With 0.8 in the settings and 1.2 from the renderer the product is 0.96, which is within 0.05
    /// of 1 and becomes 1. With 0.8 and 1.5 it is 1.2, which stays unless a collecting upscaler
    /// runs; then it is capped at 1.
    /// </summary>
    static float ScaleOf(ZRenderPipelineAsset? settings, in ZCameraData data)
    {
        var scale = settings?.renderScale ?? 1;
        if (data.renderer is { IsExtendRenderScale: true } renderer)
        {
            scale *= renderer.ExtendRenderScale;
            if (data.isSuperSample && scale > 1)
                scale = 1;
        }
        return Math.Abs(1 - scale) < SameScale ? 1 : scale;
    }

    static RenderTextureDescriptor CreateRenderTextureDescriptor(Camera camera, float renderScale, bool isHdrEnabled, bool needsAlpha)
    {
        RenderTextureDescriptor descriptor;
        // A camera with its own texture keeps that texture's format and depth, and renderScale
        // does not change its size.
        if (camera.Target is { } target)
            descriptor = target.Descriptor with { Width = camera.PixelWidth, Height = camera.PixelHeight };
        else
        {
            // The packed format has no alpha channel, so it is chosen only where none is needed.
            // Each HDR format must also support blending, or the next one is tried.
            var format = !isHdrEnabled ? GraphicsDevice.DefaultFormat(DefaultFormat.Ldr)
                : !needsAlpha && ZRenderingUtils.SupportsGraphicsFormat(GraphicsFormat.B10G11R11_UFloatPack32, FormatUsage.Blend) ? GraphicsFormat.B10G11R11_UFloatPack32
                : ZRenderingUtils.SupportsGraphicsFormat(GraphicsFormat.R16G16B16A16_SFloat, FormatUsage.Blend) ? GraphicsFormat.R16G16B16A16_SFloat
                : GraphicsDevice.DefaultFormat(DefaultFormat.Hdr);
            // The cast cuts off fractions: 1919 pixels at 0.5 give 959, and 1 pixel would give 0
            // without the lower bound.
            descriptor = new RenderTextureDescriptor
            {
                Width = Math.Max((int)(camera.PixelWidth * renderScale), 1), Height = Math.Max((int)(camera.PixelHeight * renderScale), 1),
                Format = format, DepthBits = 32, Srgb = true,
            };
        }
        // Applies to both branches, so samples and mips of a camera's own texture are not carried
        // over.
        return descriptor with { Samples = 1, Mips = false, AutoMips = false, MipCount = 0, RandomWrite = false, BindMultisample = false, DynamicScale = camera.AllowDynamicResolution };
    }

    /// <summary>
    /// The camera data is a struct and is copied here, so this has to come after BeforeCulling,
    /// which may still change it.
    /// </summary>
    static void InitializeRenderingData(ZRenderPipelineAsset settings, in ZCameraData cameraData, CullingResults cullResults, out ZRenderingData data) => data = new ZRenderingData
    {
        cullResults = cullResults,
        cameraData = cameraData,
        supportsDynamicBatching = settings.supportsDynamicBatching,
        perObjectData = AllPerObjectData,
        lightData = MakeLightData(cullResults.VisibleLights, settings),
    };

    static ZLightData MakeLightData(IReadOnlyList<VisibleLight> lights, ZRenderPipelineAsset settings)
    {
        var main = GetMainLightIndex(lights);
        // Of 40 lights with a main one, 39 remain, cut to 32 for the view and 8 per object. An
        // empty list gives 0, as nothing is subtracted without a main light.
        var others = Math.Min(lights.Count - (main < 0 ? 0 : 1), maxVisibleAdditionalLights);
        return new()
        {
            mainLightIndex = main, visibleLights = lights, additionalLightsCount = others, maxPerObjectAdditionalLightsCount = Math.Min(others, maxPerObjectLights),
            supportsMixedLighting = settings.supportsMixedLighting,
        };
    }

    /// <summary>The scene's sun, or else the brightest directional light; -1 when there is none.</summary>
    internal static int GetMainLightIndex(IReadOnlyList<VisibleLight> lights)
    {
        // Starting at 0 with a strict comparison, a light of zero intensity is not picked as
        // brightest, and of equally bright ones the first wins.
        var (best, brightest) = (-1, 0f);
        for (var i = 0; i < lights.Count; i++)
        {
            // The search ends at the first entry without a light object; what was found before it
            // still counts.
            if (lights[i].Light is not { } light)
                break;
            if (light.Type != VeltEngine.LightType.Directional)
                continue;
            // The sun wins at once, whatever its intensity and however bright the earlier ones
            // were.
            if (ReferenceEquals(light, RenderSettings.Sun))
                return i;
            if (light.Intensity > brightest)
                (best, brightest) = (i, light.Intensity);
        }
        return best;
    }
}
