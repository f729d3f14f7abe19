namespace Halvor.Rendering;

/// <summary>Lets bright things glow: what is brighter than the threshold is blurred in ever smaller pictures, which are then laid over each other.</summary>
public sealed class ZBloomRenderPass : ZScriptableRendererPassSingleton<ZBloomRenderPass>
{
    const string bloomUberKeywords_ = "_ENABLE_BLOOM";
    const int Levels = 4, SmallestSide = 8;
    const int Prefilter = 0, Downsample = 1, Upsample = 2;

    static readonly int result = Shader.PropertyId("_BloomTex"), parameters = Shader.PropertyId("_Params"), strength = Shader.PropertyId("_BloomIntensity");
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
        cmd.SetKeyword(bloomUberKeywords_, true);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var least = new Color(threshold, 0, 0).Linear.R;
        cmd.SetGlobalVector(parameters, new Vector4(0.05f + 0.9f * Mathf.Clamp01(scatter), clamp, least, least * 0.5f));
        cmd.SetGlobalFloat(strength, intensity);
        Step(cmd, ZScriptableRenderer.currentColorAttachment, 0, Prefilter);
        for (var level = 1; level < Levels; level++)
            Step(cmd, new RenderTargetId(steps[level - 1]), level, Downsample);
        for (var level = Levels - 1; level > 0; level--)
            Step(cmd, new RenderTargetId(steps[level]), level - 1, Upsample);
        cmd.SetGlobalTexture(result, new RenderTargetId(steps[0]));
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (isConfigureSuccess)
            cmd.SetKeyword(bloomUberKeywords_, false);
    }

    void Step(CommandList cmd, RenderTargetId source, int level, int pass)
    {
        var target = new RenderTargetId(steps[level]);
        // Going up, each picture is laid over the larger one.
        cmd.SetRenderTarget(target, pass == Upsample ? LoadAction.Load : LoadAction.DontCare, StoreAction.Store, target, LoadAction.DontCare, StoreAction.DontCare);
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, source);
        ZRenderingUtils.Cover(cmd, material!, pass);
    }
}
