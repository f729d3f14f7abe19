/*
 * Filters very bright light into a smaller picture and blurs it in four rounds of two draws, all
 * at the same size. The last round gives the wide flares; two earlier pictures serve as the
 * narrower ones if the volume asks for them. Draw publishes the results as global textures and
 * sets a keyword for each narrower one, and OnCleanup turns both off. It runs only beside a glow
 * pass, which adds the result.
 */
namespace Halvor.Rendering;

/// <summary>Draws what is very bright out to both sides. Whatever makes the glow adds it.</summary>
public sealed class ZBloomLensFlareRenderPass : ZScriptableRendererPassSingleton<ZBloomLensFlareRenderPass>
{
    /// <summary>
    /// Cycle also sizes the id arrays, which hold one more for the filtered start. Draw reads the
    /// pictures of rounds 2 and 3, so there must be at least 3 rounds.
    /// </summary>
    const int Cycle = 4, downSimple = 3;
    const int Prefilter = 0, Blur = 1;
    const string near = "_ENABLE_BLOOMDOWNSAMPLE", nearest = "_ENABLE_BLOOMUPSAMPLE";

    static readonly int _LensFlareParams1 = Shader.PropertyId("_LensFlareParams1"), _LensFlareParams2 = Shader.PropertyId("_LensFlareParams2"), _BloomPrefilterALF = Shader.PropertyId("_BloomPrefilterALF"),
        _BloomDownsampledALF = Shader.PropertyId("_BloomDownsampledALF"), _BloomUpsampledALF = Shader.PropertyId("_BloomUpsampledALF");
    static readonly int[] _BloomMipDownH = Ids("_LensBloomMipDownH"), _BloomMipDownV = Ids("_LensBloomMipDownV");

    /// <summary>
    /// The shader gets its strengths, threshold and blur from here; the volume's intensities are
    /// only compared with 0 to switch parts on.
    /// </summary>
    [SerializeField] float intensity1_ = 3, intensity2_ = 1.5f, intensity3_ = 0.3f, threshold_ = 2.2f, horizontalBlur_ = 2, verticalBlur_ = 0.001f;
    /// <summary>What is nearer than so many metres has none.</summary>
    [SerializeField] float depthBias_ = 1;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/BloomLensFlare");

    /// <summary>
    /// The depth copy is required because the filter is given the camera's depth for the nearness
    /// limit.
    /// </summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && ZUberRenderPass.IsRuntimeActive && ZCopyDepthPass.IsRuntimeActive && (ZAdvancedBloomRenderPass.IsRuntimeActive || ZBloomRenderPass.IsRuntimeActive)
        && FetchVolume<ZBloomLensFlareVolume>().IsActive();

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetGlobalVector(_LensFlareParams1, new Vector4(intensity1_, intensity2_, intensity3_, 1));
        cmd.SetGlobalVector(_LensFlareParams2, new Vector4(horizontalBlur_, verticalBlur_, threshold_, depthBias_));
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        var size = renderingData.cameraData.cameraTargetDescriptor.Smaller(downSimple) with { DepthBits = 0, Samples = 1 };
        var last = _BloomMipDownH[0];
        Step(ZScriptableRenderer.currentColorAttachment, last, Prefilter);
        for (var i = 1; i <= Cycle; i++)
        {
            Step(new RenderTargetId(last), _BloomMipDownH[i], Blur);
            // The source is evaluated before last is reassigned, so this reads the H picture of
            // the round and leaves its V picture to the next.
            Step(new RenderTargetId(_BloomMipDownH[i]), last = _BloomMipDownV[i], Blur);
        }
        var volume = FetchVolume<ZBloomLensFlareVolume>();
        cmd.SetGlobalTexture(_BloomPrefilterALF, new RenderTargetId(last));
        // Fewer rounds mean less blur: round 3 gives the narrower flares, round 2 those closest to
        // the light.
        Add(near, _BloomDownsampledALF, 3, volume.intensity3);
        Add(nearest, _BloomUpsampledALF, 2, volume.intensity2);
        ZScriptableRenderer.Rebind(cmd);

        void Step(RenderTargetId source, int target, int pass)
        {
            Take(cmd, target, size);
            cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, source);
            cmd.SetRenderTarget(new RenderTargetId(target), RenderTargetId.None);
            ZRenderingUtils.Cover(cmd, material!, pass);
        }

        void Add(string keyword, int texture, int step, FloatParameter share)
        {
            cmd.SetKeyword(keyword, share.Value > 0);
            // Black stands in when the part is off, so the shader never samples a picture left
            // from elsewhere.
            cmd.SetGlobalTexture(texture, share.Value > 0 ? new RenderTargetId(_BloomMipDownH[step]) : Texture2D.Black);
        }
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Done without a condition, as turning off a keyword that is off does no harm.
        cmd.SetKeyword(near, false);
        cmd.SetKeyword(nearest, false);
    }

    static int[] Ids(string name) => [.. Enumerable.Range(0, Cycle + 1).Select(i => Shader.PropertyId(name + i))];
}
