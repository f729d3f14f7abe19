/*
 * Builds a glow from a chain of pictures, each half as large as the one before. Draw first sets
 * the values for the whole picture and for the ellipse, then filters the scene into the first down
 * picture. Going down, a level is blurred across into its up picture and from there into its down
 * picture. Going up, the down pictures are joined with the smaller results into the up pictures,
 * and the largest of these becomes the result.
 */
namespace Halvor.Rendering;

/// <summary>A smooth glow that reaches far: each smaller picture is blurred both ways before the next is made of it.</summary>
public sealed class ZAdvancedBloomRenderPass : BloomPass<ZAdvancedBloomRenderPass>
{
    const int k_MaxPyramidSize = 16;
    /// <summary>
    /// These are pass indices of the material's shader, so their order must follow the order of the
    /// passes there.
    /// </summary>
    const int Prefilter = 0, Across = 1, Down = 2, Upsample = 3, Copy = 4, UpsampleWithFlares = 5;
    const string BloomHQ = "_BLOOM_HQ";

    static readonly int smaller = Shader.PropertyId("_SourceTexLowMip"), look = Shader.PropertyId("_Bloom_Params"), areaLook = Shader.PropertyId("_CutParms3");
    static readonly int[] _BloomMipUp = Ids("_BloomMipUp"), _BloomMipDown = Ids("_BloomMipDown");

    [SerializeField] float threshold_PC = 0.9f;
    [SerializeField] float intensity_PC = 1;
    [SerializeField] float clamp_PC = 6000;
    [SerializeField] float scatter_PC = 0.7f;
    [SerializeField] Color tint_PC = Color.White;
    /// <summary>The smallest pictures that are left out.</summary>
    [SerializeField] int skipIterations_PC = 1;
    [SerializeField] bool highQualityFiltering_PC;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/AdvancedBloom");

    /// <summary>
    /// Gives way while ZUEBloomRenderPass.Runs is true, since both would bind the same result.
    /// </summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !ZUEBloomRenderPass.Runs && base.OnConfigure(ref cullingParameters, ref cameraData, renderer);

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var least = Linear(threshold_PC);
        cmd.SetGlobalVector(parameters, new Vector4(Spread(scatter_PC), clamp_PC, least, least * 0.5f));
        cmd.SetGlobalVector(look, Look(intensity_PC, tint_PC));
        var cut = FetchVolume<ZBloomCutVolume>();
        SetArea(cmd, cut, cut.Threshold.Value, cut.Scatter.Value, cut.Center.Value, cut.Scale.Value);
        cmd.SetGlobalVector(areaLook, Look(cut.Intensity.Value, cut.TintColor.Value));
        // The keyword stays on the material between frames, so it has to be switched off as well
        // as on.
        if (highQualityFiltering_PC)
            material!.EnableKeyword(BloomHQ);
        else
            material!.DisableKeyword(BloomHQ);

        var size = renderingData.cameraData.cameraTargetDescriptor.Smaller(2) with { DepthBits = 0, Samples = 1, Format = GraphicsFormat.B10G11R11_UFloatPack32, Srgb = false };
        // With a largest picture of 960 by 540, log2 of 960 is about 9.9; less 1 and rounded down
        // that is 8, and one skipped level leaves 7. The result stays within 1 and 16, so the id
        // arrays are never overrun.
        var levels = LevelsOf(size.Width, size.Height, skipIterations_PC);
        for (var i = 0; i < levels; i++, size = size.Smaller(2))
        {
            Take(cmd, _BloomMipUp[i], size);
            Take(cmd, _BloomMipDown[i], size);
            if (i == 0)
            {
                Step(cmd, ZScriptableRenderer.currentColorAttachment, _BloomMipDown[0], Prefilter);
                continue;
            }
            // The up picture serves as scratch space here, because a blur cannot read the texture
            // that it writes.
            Step(cmd, new RenderTargetId(_BloomMipDown[i - 1]), _BloomMipUp[i], Across);
            Step(cmd, new RenderTargetId(_BloomMipUp[i]), _BloomMipDown[i], Down);
        }
        // With a single level the loop below does not run, and the up picture that is bound as the
        // result would stay empty.
        if (levels == 1)
            Step(cmd, new RenderTargetId(_BloomMipDown[0]), _BloomMipUp[0], Copy);
        for (var i = levels - 2; i >= 0; i--)
        {
            // The smallest level has no joined picture, since its up picture holds only the blur
            // across, so the first turn reads its down picture. With 7 levels, turn 5 reads down
            // picture 6, and turn 4 reads up picture 5.
            cmd.SetGlobalTexture(smaller, new RenderTargetId(i == levels - 2 ? _BloomMipDown[i + 1] : _BloomMipUp[i + 1]));
            Step(cmd, new RenderTargetId(_BloomMipDown[i]), _BloomMipUp[i], i == 0 && ZBloomLensFlareRenderPass.Runs ? UpsampleWithFlares : Upsample);
        }
        cmd.SetGlobalTexture(result, new RenderTargetId(_BloomMipUp[0]));
        ZScriptableRenderer.Rebind(cmd);
    }

    /// <summary>How many pictures are made, the largest of the size that is given.</summary>
    internal static int LevelsOf(int width, int height, int skipped) => Math.Clamp((int)MathF.Floor(MathF.Log2(Math.Max(width, height)) - 1) - skipped, 1, k_MaxPyramidSize);

    /// <summary>A colour makes nothing brighter or darker.</summary>
    internal static Vector4 Look(float intensity, Color tint)
    {
        // Dividing by the luminance leaves only the hue: pure red becomes about 4.7, 0, 0, whose
        // luminance is 1 again. Black has no luminance to divide by and counts as white.
        var linear = tint.Linear;
        var light = 0.2126729f * linear.R + 0.7151522f * linear.G + 0.072175f * linear.B;
        return light > 0 ? new(intensity, linear.R / light, linear.G / light, linear.B / light) : new(intensity, 1, 1, 1);
    }

    static int[] Ids(string name) => [.. Enumerable.Range(0, k_MaxPyramidSize).Select(i => Shader.PropertyId(name + i))];
}
