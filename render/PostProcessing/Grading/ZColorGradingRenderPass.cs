/*
 * Chooses the colour tables of ZColorGradingVolume and publishes them, with fade and grey scale,
 * as global shader values. OnConfigure refuses when there is no present table, and OnSetup binds
 * tables and keywords. Only with Cutscene set does OnSetup also take a small target, which Draw
 * fills from the lookup, channel mixer, tone and curve volumes. OnCleanup takes the keywords back,
 * so that they do not stay on for later drawing. Both OnSetup and Draw rely on Side, as one sizes
 * the target and the other describes it to the shader.
 */
namespace Halvor.Rendering;

/// <summary>
/// Hands the tables that turn the colours of the scene into those of the picture to the final pass. A played scene gets a table of
/// its own, made from the settings that it brings.
/// </summary>
public sealed class ZColorGradingRenderPass : ZScriptableRendererPassSingleton<ZColorGradingRenderPass>
{
    /// <summary>
    /// Edge of the cube of colours: its 16 slices of 16 by 16 lie side by side in a strip of 256 by
    /// 16.
    /// </summary>
    const int Side = 16;
    const string cross = "_ENABLE_COLOR_GRADING_CROSS", overrides = "_ENABLE_OVERRIDE_LUT";

    static readonly int ldrLut = Shader.PropertyId("_CutColorGradingLDRLut"), ldrLutParams = Shader.PropertyId("_CutColorGradingLDRLutParams"), lutParams = Shader.PropertyId("_Lut_Params"),
        lookup = Shader.PropertyId("_CutColorGradingLookupLut"), lookupShare = Shader.PropertyId("_CutColorGradingLookupLutContrib"), lookupParams = Shader.PropertyId("_CutColorGradingLookupLutParams"),
        red = Shader.PropertyId("_ChannelMixerRed"), green = Shader.PropertyId("_ChannelMixerGreen"), blue = Shader.PropertyId("_ChannelMixerBlue"), hueSatCon = Shader.PropertyId("_HueSatCon"),
        shadows = Shader.PropertyId("_Shadows"), midtones = Shader.PropertyId("_Midtones"), highlights = Shader.PropertyId("_Highlights"), limits = Shader.PropertyId("_ShaHiLimits"),
        greyScale = Shader.PropertyId("_ColorGradingGreyScale"), current = Shader.PropertyId("_CurrentLut3D"), target = Shader.PropertyId("_TargetsLut3D"), indoor = Shader.PropertyId("_IndoorsLut3D"),
        indoorDensity = Shader.PropertyId("_IndoorDensity"), alpha = Shader.PropertyId("_LutAlpha"), combined = Shader.PropertyId("_CombinedLut3D"), own = Shader.PropertyId("_OverrideLut3D"),
        isCutscene = Shader.PropertyId("_ENABLE_CUT_SCENE_COLOR_GRADING");
    /// <summary>
    /// Names of textures already reported, so that TableOf logs a wrong one once and not on every
    /// call.
    /// </summary>
    static readonly HashSet<string> told = [];
    /// <summary>
    /// The order must match the list of curves in Draw, which pairs the two by index.
    /// </summary>
    static readonly int[] curves = Array.ConvertAll(["_CurveMaster", "_CurveRed", "_CurveGreen", "_CurveBlue", "_CurveHueVsHue", "_CurveHueVsSat", "_CurveSatVsSat", "_CurveLumVsSat"], Shader.PropertyId);

    /// <summary>It reads a table for every pixel of the screen: without a graphics card the lowest grade of effects has it only while the colours are not the usual ones.</summary>
    public bool LeavesUsual { get; set; }

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/LutBuilderLdr");

    /// <summary>
    /// A present table is needed in any case. With LeavesUsual set there must also be a reason to
    /// run: a played scene, a table of the volume's own or some grey scale.
    /// </summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && ZUberRenderPass.IsRuntimeActive && FetchVolume<ZColorGradingVolume>() is var volume && PresentOf(volume) is not null
        && (!LeavesUsual || volume.Cutscene.Value || OwnOf(volume) is not null || volume.GreyScale.Value > 0);

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var volume = FetchVolume<ZColorGradingVolume>();
        var isPlayed = volume.Cutscene.Value;
        // Taken only for a played scene; Draw returns early under the same condition and so does
        // not bind a target that was not taken.
        if (isPlayed)
            Take(cmd, ldrLut, new RenderTextureDescriptor { Width = Side * Side, Height = Side, Format = GraphicsFormat.R8G8B8A8_UNorm, Samples = 1 });
        cmd.SetGlobalFloat(greyScale, volume.GreyScale.Value);
        cmd.SetGlobalFloat(isCutscene, isPlayed ? 1 : 0);
        var table = OwnOf(volume);
        // One keyword covers both the table that Draw builds and the one that the volume brings;
        // isCutscene is 1 only for the first.
        cmd.SetKeyword(overrides, isPlayed || table is not null);
        cmd.SetGlobalTexture(combined, volume.CombineLut_PC.Value);
        cmd.SetGlobalTexture(own, table);
        // The mobile target is preferred. With no usable target the present table stands in, so a
        // fade then blends a table with itself.
        Texture? from = PresentOf(volume), to = TableOf(volume.TargetsLut_Mobile) ?? TableOf(volume.TargetsLut) ?? from;
        var share = volume.LutAlpha.Value;
        cmd.SetGlobalTexture(current, from);
        // The one that is shown alone goes where the shader looks when nothing fades.
        cmd.SetGlobalTexture(target, Mathf.Approximately(share, 0) ? from : to);
        // Two tables are needed only strictly between the ends: 0.5 sets the keyword, 0 and 1
        // clear it.
        cmd.SetKeyword(cross, share is > 0 and < 1);
        cmd.SetGlobalFloat(alpha, share);
        var room = volume.EnableIndoor.Value ? TableOf(volume.IndoorLut_Mobile) : null;
        cmd.SetGlobalTexture(indoor, room);
        // Without an indoor table the density is forced to 0, whatever the volume says, so that
        // the missing table gets no weight.
        cmd.SetGlobalFloat(indoorDensity, room is null ? 0 : volume.IndoorDensity.Value);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (!FetchVolume<ZColorGradingVolume>().Cutscene.Value)
            return;
        var look = FetchVolume<ZColorLookupVolume>();
        // Written even when no lookup is active, because a global value would otherwise keep the
        // share of an earlier scene.
        cmd.SetGlobalFloat(lookupShare, look.IsActive() ? look.contribution.Value : 0);
        if (look.IsActive() && look.texture.Value is { } texture)
        {
            // Size of a texel, then the index of the last slice: a strip of 1024 by 32 gives
            // (1/1024, 1/32, 31).
            cmd.SetGlobalVector(lookupParams, new Vector4(1f / texture.Width, 1f / texture.Height, texture.Height - 1));
            cmd.SetGlobalTexture(lookup, texture);
        }
        const float width = Side * Side;
        cmd.SetGlobalVector(ldrLutParams, new Vector4(1 / width, 1f / Side, Side - 1));
        // Gives (16, 0.5/256, 0.5/16, 16/15). The middle two are half a texel, to be taken off so
        // that texels count from their edge; the last stretches the range, as the last texel lies
        // at 15/16 and 15/16 * 16/15 is exactly 1.
        cmd.SetGlobalVector(lutParams, new Vector4(Side, 0.5f / width, 0.5f / Side, Side / (Side - 1f)));
        var mix = FetchVolume<ZChannelMixerVolume>();
        // Percent becomes a factor, so the defaults of the mixer give (1, 0, 0) for red.
        cmd.SetGlobalVector(red, new Vector4(mix.redOutRedIn.Value, mix.redOutGreenIn.Value, mix.redOutBlueIn.Value) * 0.01f);
        cmd.SetGlobalVector(green, new Vector4(mix.greenOutRedIn.Value, mix.greenOutGreenIn.Value, mix.greenOutBlueIn.Value) * 0.01f);
        cmd.SetGlobalVector(blue, new Vector4(mix.blueOutRedIn.Value, mix.blueOutGreenIn.Value, mix.blueOutBlueIn.Value) * 0.01f);
        cmd.SetGlobalVector(hueSatCon, new Vector4(0, 1, 1));
        var tones = FetchVolume<ZShadowsMidtonesHighlightsVolume>();
        // Tone folds the fourth number into the others: (1, 1, 1, 0.2) is sent as 1.2 for each
        // colour.
        cmd.SetGlobalVector(shadows, Tone(tones.shadows.Value));
        cmd.SetGlobalVector(midtones, Tone(tones.midtones.Value));
        cmd.SetGlobalVector(highlights, Tone(tones.highlights.Value));
        cmd.SetGlobalVector(limits, new Vector4(tones.shadowsStart.Value, tones.shadowsEnd.Value, tones.highlightsStart.Value, tones.highlightsEnd.Value));
        var drawn = FetchVolume<ZColorCurvesVolume>();
        ReadOnlySpan<CurveParameter> all = [drawn.master, drawn.red, drawn.green, drawn.blue, drawn.hueVsHue, drawn.hueVsSat, drawn.satVsSat, drawn.lumVsSat];
        for (var i = 0; i < all.Length; i++)
            cmd.SetGlobalTexture(curves[i], all[i].Value!.Texture);
        cmd.SetRenderTarget(new RenderTargetId(ldrLut), RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, 0);
        ZScriptableRenderer.Rebind(cmd);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // The keywords are taken back only if the pass was configured.
        if (!isConfigureSuccess)
            return;
        cmd.SetGlobalFloat(isCutscene, 0);
        cmd.SetKeyword(overrides, false);
        cmd.SetKeyword(cross, false);
    }

    /// <summary>
    /// CurrentLut has to be set for any result, since IsActive tests it; after that the mobile
    /// table is preferred.
    /// </summary>
    static Texture3D? PresentOf(ZColorGradingVolume volume) => volume.IsActive() ? TableOf(volume.CurrentLut_Mobile) ?? TableOf(volume.CurrentLut) : null;

    /// <summary>
    /// Null both when the override is off and when its texture is no Texture3D, so callers need
    /// only test for null.
    /// </summary>
    static Texture3D? OwnOf(ZColorGradingVolume volume) => volume.EnableOverride.Value ? TableOf(volume.OverrideLut) : null;

    /// <summary>A plain picture in its place would turn everything black.</summary>
    static Texture3D? TableOf(TextureParameter parameter)
    {
        if (parameter.Value is not { } texture || !texture)
            return null;
        if (texture is Texture3D table)
            return table;
        if (told.Add(texture.Name))
            ZDebug.LogError($"{texture.Name} is no table of colours.");
        return null;
    }

    /// <summary>The fourth number makes all three stronger or weaker.</summary>
    static Vector4 Tone(Vector4 tone) => new(tone.X + tone.W, tone.Y + tone.W, tone.Z + tone.W);
}
