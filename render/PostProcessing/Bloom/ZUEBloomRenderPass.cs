/*
 * Sums six Gaussian blurs into one glow. Draw may first cut the scene by a threshold, then halves
 * it six times, and after that goes from the smallest level to the largest. There it blurs across
 * into one set of textures and down into the other, adding the wider level's sum on the second
 * blur. GaussianTaps holds the kernel between Spread and the two calls of Set, so Spread must come
 * first at each level. A last pass writes the composite that is bound as the result.
 */
namespace Halvor.Rendering;

/// <summary>The finest glow: six blurs of different widths and colours, added up from the widest to the narrowest.</summary>
public sealed class ZUEBloomRenderPass : BloomPass<ZUEBloomRenderPass>
{
    const int s_bloomQualityCountMax = 6;
    const int DownSample = 0, FilterSample = 1, Setup = 2, Composite = 3;
    const string additive = "_ENABBLE_FILTER_SAMPLE_ADDITIVE", flares = "_ENABLE_ALF";

    static readonly int least = Shader.PropertyId("_BloomThreshold"), wider = Shader.PropertyId("_AdditiveTexture"), strength = Shader.PropertyId("_BloomIntensity"),
        bright = Shader.PropertyId("_BloomSetup"), composite = Shader.PropertyId("_BloomComposite");
    /// <summary>
    /// The names end in the divisor of the level, from BloomX_2 and BloomY_2 to BloomX_64 and
    /// BloomY_64.
    /// </summary>
    static readonly int[] across = Ids("BloomX_"), levels = Ids("BloomY_");

    readonly GaussianTaps taps = new();

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/UE Bloom");

    /// <summary>
    /// The base accepts any of the three intensities, so this one is checked by itself; otherwise
    /// the pass would take the turn of the other two while adding nothing.
    /// </summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        base.OnConfigure(ref cullingParameters, ref cameraData, renderer) && FetchVolume<ZBloomVolume>().intensity_UE.Value != 0;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var volume = FetchVolume<ZBloomVolume>();
        var size = renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0, Samples = 1, Format = GraphicsFormat.B10G11R11_UFloatPack32, Srgb = false };
        var source = ZScriptableRenderer.currentColorAttachment;
        // At -1, the lowest value and the default, nothing is cut off, so the extra texture and
        // pass are saved and the scene is read directly.
        if (!Mathf.Approximately(volume.threshold_UE.Value, -1))
        {
            Take(cmd, bright, size);
            cmd.SetGlobalFloat(least, volume.threshold_UE.Value);
            Step(cmd, source, bright, Setup);
            source = new RenderTargetId(bright);
        }
        Span<Vector2Int> sizes = stackalloc Vector2Int[s_bloomQualityCountMax];
        for (var i = 0; i < s_bloomQualityCountMax; i++)
        {
            // Rounds up, so that odd sizes lose no texels and a side never falls to 0: 1080
            // becomes 540, 270, 135, 68, 34 and 17.
            size = size with { Width = (size.Width + 1) / 2, Height = (size.Height + 1) / 2 };
            sizes[i] = new(size.Width, size.Height);
            Take(cmd, across[i], size);
            Take(cmd, levels[i], size);
            Step(cmd, i == 0 ? source : new RenderTargetId(levels[i - 1]), levels[i], DownSample);
        }
        // Runs from the widest blur to the narrowest, because level i reads the finished sum in
        // level i + 1. The halving above has to be complete by now, since the levels are
        // overwritten here.
        for (var i = s_bloomQualityCountMax - 1; i >= 0; i--)
        {
            var (width, tint) = StageOf(volume, i);
            // Turns hundredths of the width into a radius in texels, the last half making a radius
            // of a diameter. Size 0.3 with scale 4 on a level 960 wide gives 5.76 texels;
            // GaussianTaps caps the radius at 31.
            taps.Spread(width * volume.sizeScale_UE.Value * sizes[i].X * 0.01f * 0.5f);
            // The blur across must not add the wider level, or it would be counted in both
            // directions; the tint likewise waits for the second blur.
            cmd.SetKeyword(additive, false);
            taps.Set(cmd, new Vector2(1f / sizes[i].X, 0), Color.White);
            Step(cmd, new RenderTargetId(levels[i]), across[i], FilterSample);
            if (i < s_bloomQualityCountMax - 1)
            {
                cmd.SetKeyword(additive, true);
                cmd.SetGlobalTexture(wider, new RenderTargetId(levels[i + 1]));
            }
            // Dividing the tint by the number of levels keeps six sums from growing six times as
            // bright.
            taps.Set(cmd, new Vector2(0, 1f / sizes[i].Y), tint * (1f / s_bloomQualityCountMax));
            Step(cmd, new RenderTargetId(across[i]), levels[i], FilterSample);
        }
        cmd.SetGlobalFloat(strength, volume.intensity_UE.Value);
        cmd.SetKeyword(flares, ZBloomLensFlareRenderPass.Runs);
        // After the halving, size is that of the smallest level, so the width and height of the
        // largest are put back.
        Take(cmd, composite, size with { Width = sizes[0].X, Height = sizes[0].Y });
        Step(cmd, new RenderTargetId(levels[0]), composite, Composite);
        // Both keywords are global and would otherwise leak into later draws.
        cmd.SetKeyword(additive, false);
        cmd.SetKeyword(flares, false);
        cmd.SetGlobalTexture(result, new RenderTargetId(composite));
        ZScriptableRenderer.Rebind(cmd);
    }

    /// <summary>
    /// Level 0 is the largest picture and takes the narrowest glow; the last arm serves level 5.
    /// </summary>
    static (float Size, Color Tint) StageOf(ZBloomVolume v, int level) => level switch
    {
        0 => (v.size01_UE.Value, v.tint01_UE.Value),
        1 => (v.size02_UE.Value, v.tint02_UE.Value),
        2 => (v.size03_UE.Value, v.tint03_UE.Value),
        3 => (v.size04_UE.Value, v.tint04_UE.Value),
        4 => (v.size05_UE.Value, v.tint05_UE.Value),
        _ => (v.size06_UE.Value, v.tint06_UE.Value),
    };

    static int[] Ids(string name) => [.. Enumerable.Range(1, s_bloomQualityCountMax).Select(i => Shader.PropertyId(name + (1 << i)))];
}
