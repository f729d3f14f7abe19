/*
 * Makes a cheap glow from four pictures that serve both on the way down and on the way up. OnSetup
 * takes the textures, so it must run before Draw. Draw sets the values for the picture and the
 * ellipse, filters the scene into the largest texture, shrinks it step by step, then blends each
 * smaller picture into the next larger one. The largest texture ends up holding the sum and is
 * bound as the result.
 */
namespace Halvor.Rendering;

/// <summary>The glow that costs least: what is brighter than the threshold is blurred in ever smaller pictures, which are then laid over each other.</summary>
public sealed class ZBloomRenderPass : BloomPass<ZBloomRenderPass>
{
    const int Levels = 4, SmallestSide = 8;
    const int Prefilter = 0, Downsample = 1, Upsample = 2, Flares = 3;

    static readonly int strength = Shader.PropertyId("_BloomIntensity"), areaStrength = Shader.PropertyId("_CutBloomIntensity");
    static readonly int[] steps = [.. Enumerable.Range(0, Levels).Select(level => Shader.PropertyId($"_BloomRT{level}"))];

    [SerializeField] float threshold = 0.9f;
    [SerializeField] float intensity;
    [SerializeField] float clamp = 65472;
    /// <summary>How much of the glow lies far from its source.</summary>
    [SerializeField] float scatter = 0.7f;
    /// <summary>How often the picture is halved before it glows.</summary>
    [SerializeField] int downsample2Power_ = 1;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/FastBloom");

    /// <summary>
    /// Comes last of the three bloom passes: it runs only if neither of the others does.
    /// </summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !ZUEBloomRenderPass.Runs && !ZAdvancedBloomRenderPass.Runs && base.OnConfigure(ref cullingParameters, ref cameraData, renderer);

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        base.OnSetup(cmd, ref renderingData, renderer);
        var descriptor = renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0, Samples = 1 };
        // The sum is worked out before the shift, so a width of 1920 with one halving gives 960,
        // 480, 240 and 120. The lower bound of 8 keeps small targets from shrinking to nothing.
        for (var level = 0; level < Levels; level++)
            Take(cmd, steps[level], descriptor with { Width = Math.Max(descriptor.Width >> level + downsample2Power_, SmallestSide), Height = Math.Max(descriptor.Height >> level + downsample2Power_, SmallestSide) });
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var least = Linear(threshold);
        cmd.SetGlobalVector(parameters, new Vector4(Spread(scatter), clamp, least, least * 0.5f));
        cmd.SetGlobalFloat(strength, intensity);
        var cut = FetchVolume<ZBloomCutVolume>();
        SetArea(cmd, cut, cut.Threshold_M.Value, cut.Scatter_M.Value, cut.Center_M.Value, cut.Scale_M.Value);
        cmd.SetGlobalFloat(areaStrength, cut.Intensity_M.Value);
        Step(cmd, ZScriptableRenderer.currentColorAttachment, steps[0], Prefilter);
        // This must be finished before the way up begins, which blends into the same textures and
        // would otherwise feed its sums back into the smaller ones.
        for (var level = 1; level < Levels; level++)
            Step(cmd, new RenderTargetId(steps[level - 1]), steps[level], Downsample);
        // Going up, each picture is laid over the larger one.
        for (var level = Levels - 1; level > 0; level--)
            Step(cmd, new RenderTargetId(steps[level]), steps[level - 1], Upsample, LoadAction.Load);
        // The flares come after the last upsample and load the largest texture, so they are added
        // to the glow instead of replacing it.
        if (ZBloomLensFlareRenderPass.Runs)
            Step(cmd, new RenderTargetId(steps[1]), steps[0], Flares, LoadAction.Load);
        cmd.SetGlobalTexture(result, new RenderTargetId(steps[0]));
        ZScriptableRenderer.Rebind(cmd);
    }
}
