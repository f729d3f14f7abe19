/*
 * Filters bright light out of the scene, shrinks it in width only, step by step, and widens it
 * again while mixing in the earlier steps. OnSetup hands the volume's values to the shader and
 * turns on the keyword, Draw builds the chain, and OnCleanup turns the keyword off. The height
 * stays whole throughout, which is why the light spreads sideways. LevelsOf sets the length of the
 * chain, and WidthAt must follow the same halving.
 */
namespace Halvor.Rendering;

/// <summary>Makes the picture of bright lights ever narrower and broad again, which leaves streaks. The final pass adds them.</summary>
public sealed class ZAdvancedLensFlareRenderPass : ZScriptableRendererPassSingleton<ZAdvancedLensFlareRenderPass>
{
    /// <summary>
    /// The pyramid size bounds the id arrays; the volume clamps maxMipLevel to the same 16, so no
    /// level runs past them.
    /// </summary>
    const int k_MaxALFPyramidSize = 16, SmallestHeight = 5, Narrowest = 9;
    const int Prefilter = 0, Narrow = 1, Broaden = 2;
    const string AnamorphicLensFlare = "_ENABLE_BLOOMLENSFLARE";

    static readonly int _ALF_Params1 = Shader.PropertyId("_ALF_Params1"), _ALF_Params2 = Shader.PropertyId("_ALF_Params2"), result = Shader.PropertyId("_AnamorphicLensFlare_Texture"),
        _OtherTexture = Shader.PropertyId("_OtherTexture");
    static readonly int[] _ALFMipUp = Ids("_ALFMipUp"), _ALFMipDown = Ids("_ALFMipDown");

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/AdvancedLensFlare");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => FetchVolume<ZAdvancedLensFlareVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var volume = FetchVolume<ZAdvancedLensFlareVolume>();
        var tint = volume.tint.Value;
        material!.SetVector(_ALF_Params1, new Vector4(volume.threshold.Value, volume.stretch.Value));
        // Global, unlike the values above, so that shaders of other materials can read tint and
        // strength too.
        cmd.SetGlobalVector(_ALF_Params2, new Vector4(tint.R, tint.G, tint.B, volume.intensity.Value));
        cmd.SetKeyword(AnamorphicLensFlare, true);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var size = renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0, Samples = 1 };
        Step(ZScriptableRenderer.currentColorAttachment, _ALFMipDown[0], size, Prefilter);
        var levels = LevelsOf(size.Width, size.Height, FetchVolume<ZAdvancedLensFlareVolume>().maxMipLevel.Value);
        // Level 1 is still as broad as level 0; halving begins at level 2.
        for (var i = 1; i < levels; i++)
            Step(new RenderTargetId(_ALFMipDown[i - 1]), _ALFMipDown[i], WidthAt(i), Narrow);
        var narrow = _ALFMipDown[levels - 1];
        // Stops at level 1, which has the full width. With two levels or fewer it does not run,
        // and the last narrowed picture is the result.
        for (var i = levels - 2; i > 0; i--)
        {
            cmd.SetGlobalTexture(_OtherTexture, new RenderTargetId(_ALFMipDown[i]));
            Step(new RenderTargetId(narrow), _ALFMipUp[i], WidthAt(i), Broaden);
            narrow = _ALFMipUp[i];
        }
        cmd.SetGlobalTexture(result, new RenderTargetId(narrow));
        ZScriptableRenderer.Rebind(cmd);

        // The subtraction binds tighter than the shift: for a width of 1920, level 1 has 1920,
        // level 2 has 960 and level 9 has 7.
        RenderTextureDescriptor WidthAt(int level) => size with { Width = size.Width >> level - 1 };

        void Step(RenderTargetId source, int target, in RenderTextureDescriptor descriptor, int pass)
        {
            Take(cmd, target, descriptor);
            cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, source);
            cmd.SetRenderTarget(new RenderTargetId(target), RenderTargetId.None);
            ZRenderingUtils.Cover(cmd, material!, pass);
        }
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Undoes OnSetup only where the pass was in use.
        if (isConfigureSuccess)
            cmd.SetKeyword(AnamorphicLensFlare, false);
    }

    /// <summary>The first two pictures are as broad as the scene, each further one half as broad as the last.</summary>
    internal static int LevelsOf(int width, int height, int most)
    {
        if (height < SmallestHeight || width < SmallestHeight || most < 2)
            return 1;
        var levels = 2;
        // A width of 1920 with at most 16 levels is halved eight times, down to 7, and gives 10
        // levels.
        for (; levels < most && width > Narrowest; levels++)
            width >>= 1;
        return levels;
    }

    static int[] Ids(string name) => [.. Enumerable.Range(0, k_MaxALFPyramidSize).Select(i => Shader.PropertyId(name + i))];
}
