/*
 * Gathers bounced light from the picture through a chain of ever smaller textures. Draw filters
 * the scene's colour into a first texture, shrinks it over seven levels of three textures each,
 * and makes the output from the last level. The sizes come from SizeOf, both when OnSetup takes
 * the textures and when Draw describes them to the shader, so the two agree. Shader keywords
 * choose what the shared down-sampling pass does, and they have to be switched in step with the
 * draws.
 */
namespace Halvor.Rendering;

/// <summary>Finds the light that things throw on each other. The <see cref="ZCompositionAfterLightingPass"/> adds it to the picture.</summary>
public sealed class ZScreenSpaceGlobalIlluminationPass : ZScriptableRendererPassSingleton<ZScreenSpaceGlobalIlluminationPass>
{
    /// <summary>
    /// DownSample and Ouput are pass indices of the material's shader, so they must keep to the
    /// order of its passes.
    /// </summary>
    const int g_DownsampleCount = 7, DownSample = 0, Ouput = 1;
    const string Filter = "_SSGI_FILTER", FromPicture = "DOWN_SAMPLE_METHOD_1", FromLevel = "DOWN_SAMPLE_METHOD_2", FullSeparate = "DOWN_SAMPLE_FULL_SEPARATE",
        BoundaryFade = "SSGI_BOUNDARY_FADE", HighQuality = "SSGI_QUALITY_HEIGH";

    /// <summary>
    /// Limits each side on its own before the first halving, so a picture of 3840 by 2160 gets the
    /// same chain as one of 1920 by 1080.
    /// </summary>
    static readonly Vector2Int g_MaxRes = new(1920, 1080);
    static readonly int filterTexture = Id("_SSGIFilterTexture"), outputTexture = Id("_SSGIOutputTexture"), inputParameter = Id("SSGIDownSampleInputParameter0"), uvClamp = Id("UVClampParam"), hzbTexture = Id("_HZBTexture"),
        sceneColor = Id("_SceneColorTexture"), sceneDepth = Id("_SceneDepthTexture"), intensity = Id("SSGIIntensity"), threshold = Id("SSGIThreshold"), minValue = Id("SSGIMinValue"),
        lightDirection = Id("MainLightDirection"), worldToView = Id("TranslatedWorldToView"), enable = Id("_ENABLE_SSGI");
    /// <summary>
    /// Both lists have a name for each of the three textures of a level: inputs while the chain is
    /// built, results when the last level is read for the output.
    /// </summary>
    static readonly int[] inputs = [Id("_SSGIDownSampleInput0"), Id("_SSGIDownSampleInput1"), Id("_SSGIDownSampleInput2")],
        results = [Id("_GIEnvTextureMap"), Id("_GIEnvMiddleTextureMap"), Id("_GIEnvFarTextureMap")];

    /// <summary>
    /// Values above 1 turn on the high quality keyword, as the default does.
    /// </summary>
    [SerializeField] int SSGIQuality = 2;
    [SerializeField] bool SSGIBoundryFade = true;
    /// <summary>Each has a picture for what is near, one for what is farther and one for what is far.</summary>
    readonly ZRenderTargetHandles[] m_SSGIDownSampleHandles = [.. Enumerable.Range(0, g_DownsampleCount).Select(i => new ZRenderTargetHandles($"_SSGIFilterDownsample_{2 << i}", 3))];

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/SSGI");

    /// <summary>Only where what things are made of is known does their light find them.</summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && ZGBufferPass.Runs && FetchVolume<ZScreenSpaceGlobalIlluminationVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Half floats can hold light brighter than 1, which an eight-bit format would cut off.
        var descriptor = renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0, Srgb = false, Format = GraphicsFormat.R16G16B16A16_SFloat };
        var size = SizeOf(descriptor.Width, descriptor.Height, 0);
        // The output has the full size of the picture, while the filter texture starts the chain
        // at half the limited size.
        Take(cmd, outputTexture, descriptor);
        Take(cmd, filterTexture, descriptor with { Width = size.X, Height = size.Y });
        for (var level = 0; level < g_DownsampleCount; level++)
        {
            // Level 0 of the chain is one halving below the filter texture, hence the added 1. For
            // 1920 by 1080 the filter texture is 960 by 540, the first level 480 by 270 and the
            // last 8 by 5.
            size = SizeOf(descriptor.Width, descriptor.Height, level + 1);
            // Goes by reference, so that SetSize reaches the array's own elements. ReadLevel
            // relies on the sizes stored there.
            foreach (ref var handle in m_SSGIDownSampleHandles[level].Handles.AsSpan())
            {
                Take(cmd, handle.id, descriptor with { Width = size.X, Height = size.Y });
                handle.SetSize(size.X, size.Y);
            }
        }
        cmd.SetGlobalFloat(enable, 1);
    }

    /// <summary>The picture by which the levels begin, and these. Halves of odd sides are rounded up.</summary>
    internal static Vector2Int SizeOf(int width, int height, int level)
    {
        var size = new Vector2Int(Math.Min(width, g_MaxRes.X), Math.Min(height, g_MaxRes.Y));
        // Runs level + 1 times, so level 0 is halved once already. Rounding up turns 135 into 68
        // and keeps a side of 1 from becoming 0.
        for (var i = 0; i <= level; i++)
            size = new((size.X + 1) / 2, (size.Y + 1) / 2);
        return size;
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref readonly var data = ref renderingData.cameraData;
        var (volume, m) = (FetchVolume<ZScreenSpaceGlobalIlluminationVolume>(), material!);
        // These three keywords hold for the whole of Draw and are turned off in OnCleanup; the
        // others are switched on and off within Draw.
        cmd.SetKeyword(FullSeparate, volume.SSGIDownsampleFullSeparate.Value);
        cmd.SetKeyword(BoundaryFade, SSGIBoundryFade);
        cmd.SetKeyword(HighQuality, SSGIQuality > 1);
        cmd.SetGlobalTexture(sceneColor, renderer.cameraColorTarget);
        cmd.SetGlobalTexture(sceneDepth, renderer.cameraDepthTarget);
        cmd.SetGlobalTexture(hzbTexture, renderer.cameraDepthTarget);
        cmd.SetGlobalFloat(intensity, volume.SSGIIntensity.Value);
        cmd.SetGlobalFloat(threshold, volume.SSGIThreshold.Value);
        cmd.SetGlobalFloat(minValue, volume.SSGIMinValue.Value);
        if (renderingData.lightData.MainLight is { } sun)
            cmd.SetGlobalVector(lightDirection, sun.Forward);
        cmd.SetGlobalMatrix(worldToView, data.camera.Transform.WorldToLocal);

        // The shader must know the size of what it reads, not of what it draws to; here that is
        // the full picture.
        Read(data.cameraTargetDescriptor.Width, data.cameraTargetDescriptor.Height);
        // The first use of the down-sampling pass: with this keyword it reads the scene and writes
        // the filter texture. The keyword must be off again before the levels are drawn with the
        // same pass.
        cmd.SetKeyword(Filter, true);
        cmd.SetRenderTarget(new RenderTargetId(filterTexture), RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, m, DownSample);
        cmd.SetKeyword(Filter, false);

        var first = SizeOf(data.cameraTargetDescriptor.Width, data.cameraTargetDescriptor.Height, 0);
        // From here the filter texture is the source, so its size replaces that of the picture.
        Read(first.X, first.Y);
        cmd.SetGlobalTexture(inputs[0], new RenderTargetId(filterTexture));
        // Holds for the first level, which has a single source texture.
        cmd.SetKeyword(FromPicture, true);
        for (var level = 0; level < g_DownsampleCount; level++)
        {
            // From the second level on, the three textures of the level before are the source.
            // Level 0 keeps the filter texture that was bound before the loop.
            if (level > 0)
                ReadLevel(level - 1, inputs);
            // Writes the three textures of a level in one draw, so the shader's outputs must
            // follow the order of the handles.
            cmd.SetRenderTargets(m_SSGIDownSampleHandles[level].Identifiers, RenderTargetId.None);
            ZRenderingUtils.Cover(cmd, m, DownSample);
            // After the first level the source changes from one picture to three, and the keywords
            // change with it. Later rounds set them to the same values again.
            cmd.SetKeyword(FromPicture, false);
            cmd.SetKeyword(FromLevel, true);
        }
        cmd.SetKeyword(FromLevel, false);

        // The last and smallest level feeds the output, under the names that the output pass
        // reads. ReadLevel sets its size as well.
        ReadLevel(g_DownsampleCount - 1, results);
        cmd.SetRenderTarget(new RenderTargetId(outputTexture), RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, m, Ouput);
        // Bound once it is finished, so that later passes can read it by the name it was taken
        // under.
        cmd.SetGlobalTexture(outputTexture, new RenderTargetId(outputTexture));
        renderer.BindCamera(cmd);

        void Read(float width, float height)
        {
            cmd.SetGlobalVector(inputParameter, new Vector4(width, height, 1 / width, 1 / height));
            // The furthest coordinates that stay half a texel inside the right and lower edges of
            // the used area: for a width of 960 that is 959.5 / 960. Sampling beyond them would
            // blend in what lies outside.
            cmd.SetGlobalVector(uvClamp, new Vector4((width - 0.5f) / width, (height - 0.5f) / height));
        }

        void ReadLevel(int level, int[] names)
        {
            var handles = m_SSGIDownSampleHandles[level];
            // The first texture speaks for all three, since OnSetup gives the textures of a level
            // the same size.
            Read(handles.Handles[0].Width, handles.Handles[0].Height);
            for (var i = 0; i < names.Length; i++)
                cmd.SetGlobalTexture(names[i], handles.Identifiers[i]);
        }
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // The flag below is lowered whether or not the pass was configured, so shaders don't go on
        // reading the output of an earlier frame.
        if (isConfigureSuccess)
        {
            cmd.SetKeyword(FullSeparate, false);
            cmd.SetKeyword(BoundaryFade, false);
            cmd.SetKeyword(HighQuality, false);
        }
        cmd.SetGlobalFloat(enable, 0);
    }

    static int Id(string name) => Shader.PropertyId(name);
}
