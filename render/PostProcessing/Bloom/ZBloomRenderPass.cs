namespace Halvor.Rendering;

/// <summary>Lets bright things glow: what is brighter than the threshold is blurred in ever smaller pictures, which are then laid over each other.</summary>
public sealed class ZBloomRenderPass : ZScriptableRendererPassSingleton<ZBloomRenderPass>
{
    const string bloomUberKeywords_ = "_ENABLE_BLOOM";
    const string areaBloomKeywords_ = "_USE_AREA_BLOOM";
    const int Levels = 4, SmallestSide = 8;
    const int Prefilter = 0, Downsample = 1, Upsample = 2, People = 3;

    static readonly int result = Shader.PropertyId("_BloomTex"), people = Shader.PropertyId("_BloomMaskTex"), parameters = Shader.PropertyId("_Params"), strength = Shader.PropertyId("_BloomIntensity"),
        area = Shader.PropertyId("_CutParms1"), areaPlace = Shader.PropertyId("_CutParms2"), areaStrength = Shader.PropertyId("_CutBloomIntensity");
    static readonly int[] steps = [.. Enumerable.Range(0, Levels).Select(level => Shader.PropertyId($"_BloomRT{level}"))];

    [SerializeField] float threshold = 0.9f;
    [SerializeField] float intensity;
    [SerializeField] float clamp = 65472;
    /// <summary>How much of the glow lies far from its source.</summary>
    [SerializeField] float scatter = 0.7f;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/FastBloom");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && ZUberRenderPass.IsRuntimeActive && FetchVolume<ZBloomVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var descriptor = renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0, Samples = 1 };
        for (var level = 0; level < Levels; level++)
            Take(cmd, steps[level], descriptor with { Width = Math.Max(descriptor.Width >> level + 1, SmallestSide), Height = Math.Max(descriptor.Height >> level + 1, SmallestSide) });
        if (HasMask)
            Take(cmd, people, descriptor with { Format = GraphicsFormat.R8_UNorm, Srgb = false });
        cmd.SetKeyword(bloomUberKeywords_, true);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var least = Linear(threshold);
        cmd.SetGlobalVector(parameters, new Vector4(Spread(scatter), clamp, least, least * 0.5f));
        cmd.SetGlobalFloat(strength, intensity);
        var cut = FetchVolume<ZBloomCutVolume>();
        cmd.SetKeyword(areaBloomKeywords_, cut.IsActive());
        if (cut.IsActive())
        {
            var (center, scale) = (cut.Center_M.Value, cut.Scale_M.Value);
            least = Linear(cut.Threshold_M.Value);
            cmd.SetGlobalVector(area, new Vector4(cut.Weight.Value, least, least * 0.5f, Spread(cut.Scatter_M.Value)));
            cmd.SetGlobalVector(areaPlace, new Vector4(center.X, center.Y, scale.X, scale.Y));
            cmd.SetGlobalFloat(areaStrength, cut.Intensity_M.Value);
        }
        Step(cmd, ZScriptableRenderer.currentColorAttachment, 0, Prefilter);
        for (var level = 1; level < Levels; level++)
            Step(cmd, new RenderTargetId(steps[level - 1]), level, Downsample);
        for (var level = Levels - 1; level > 0; level--)
            Step(cmd, new RenderTargetId(steps[level]), level - 1, Upsample);
        cmd.SetGlobalTexture(result, new RenderTargetId(steps[0]));
        if (!HasMask)
            return;
        // Bodies have left their mark beside the depth.
        cmd.SetRenderTarget(new RenderTargetId(people), renderer.cameraDepthTarget);
        cmd.Clear(ClearFlag.Color, default);
        ZRenderingUtils.Cover(cmd, material!, People);
        ZScriptableRenderer.Rebind(cmd);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (isConfigureSuccess)
            cmd.SetKeyword(bloomUberKeywords_, false);
    }

    static bool HasMask => ZUberRenderPass.Instance is { BloomMaskWeight: < 1 };

    static float Linear(float brightness) => new Color(brightness, 0, 0).Linear.R;

    static float Spread(float scatter) => 0.05f + 0.9f * Mathf.Clamp01(scatter);

    void Step(CommandList cmd, RenderTargetId source, int level, int pass)
    {
        var target = new RenderTargetId(steps[level]);
        // Going up, each picture is laid over the larger one.
        cmd.SetRenderTarget(target, pass == Upsample ? LoadAction.Load : LoadAction.DontCare, StoreAction.Store, target, LoadAction.DontCare, StoreAction.DontCare);
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, source);
        ZRenderingUtils.Cover(cmd, material!, pass);
    }
}
