/*
 * Copies the settings of the art effects from their volumes into the one material of the final
 * pass. SetUpEffects asks each volume whether it is active and calls the matching setup method,
 * which writes the values and, for most effects, returns whether it could. The answers become ones
 * and zeros in two switch vectors, and one keyword turns the whole group on or off. The material
 * keeps its state between frames, so what is off must be reset or switched off here.
 */
namespace Halvor.Rendering;

public sealed partial class ZUberRenderPass
{
    const float MostLensDegrees = 160;

    static readonly int rgbSplit = Shader.PropertyId("_RGBSplitParms"), grayFilter = Shader.PropertyId("GrayFilterParms"), darkColor = Shader.PropertyId("_DarkColor"),
        darkWeight = Shader.PropertyId("_DarkWeight"), whiteBalance = Shader.PropertyId("_WhiteBalance"), halationIntensity = Shader.PropertyId("_ZHalationIntensity"),
        switches = Shader.PropertyId("_ArtFilterSwitchParams"), switches2 = Shader.PropertyId("_ArtFilterSwitchParams_02");

    void SetUpEffects(CommandList cmd, in RenderTextureDescriptor scene, ZScriptableRenderer renderer)
    {
        var m = material!;
        // These keywords follow whether the other passes run, so that must be settled before this
        // method is called.
        Switch(m, colorGradingKeyword, ZColorGradingRenderPass.Runs);
        Switch(m, enableVolumetricShadowKeywords_, ZVolumetricShadowRenderPass.Runs);
        Switch(m, enableLightScatteringVolumetricShadowKeywords_, ZLightScatteringRenderPass.Runs);
        var split = FetchVolume<ZRgbSplitGlitchVolume>();
        // Zero when inactive, so that the first number serves as the switch and no old split
        // remains.
        m.SetVector(rgbSplit, split.IsActive() ? new Vector4(1, split.Distance.Value, split.GradientMask.Value) : default);
        var gray = FetchVolume<ZGrayFilterVolume>();
        m.SetVector(grayFilter, gray.IsActive() ? new Vector4(1, gray.InvertGray.Value ? 1 : 0, gray.GrayTime.Value, 1) : default);
        var dark = FetchVolume<ZDarkSceneVolume>();
        cmd.SetGlobalColor(darkColor, dark.IsActive() ? dark.darkColor.Value : default);
        cmd.SetGlobalFloat(darkWeight, dark.IsActive() ? dark.darkColor.Value.A : 0);
        var balance = FetchVolume<ZWhiteBalanceVolume>();
        // One in each channel is the neutral balance.
        m.SetVector(whiteBalance, balance.IsActive() ? ColorTools.WhiteBalance(balance.Temperature.Value, balance.Tint.Value) : Vector3.One);
        var halation = FetchVolume<ZHalationVolume>();
        m.SetVector(halationIntensity, halation.IsActive() ? halation.LightParms.Value : default);
        if (halation.IsActive())
            SetUpHalation(m, halation);

        // Each setup method runs only if its volume is active, and the slot becomes 1 only if the
        // setup succeeded. In order: colour split, air distortion, lens distortion, colour
        // adjustment.
        var first = new Vector4(
            split.IsActive() ? 1 : 0,
            FetchVolume<ZAirDistortionVolume>() is { } air && air.IsActive() && SetUpAirDistortion(m, air) ? 1 : 0,
            FetchVolume<ZLensDistortionVolume>() is { } lens && lens.IsActive() && SetUpLensDistortion(m, lens) ? 1 : 0,
            FetchVolume<ZColorAdjustmentVolume>() is { } adjustment && adjustment.IsActive() && SetUpColorAdjustment(m, adjustment) ? 1 : 0);
        // In order: film grain, screen effect, vignette; the fourth number stays 0.
        var second = new Vector4(
            FetchVolume<ZFilmGrainVolume>() is { } grain && grain.IsActive() && SetUpFilmGrain(m, grain, scene, renderer) ? 1 : 0,
            FetchVolume<ZScreenEffectVolume>() is { } effect && effect.IsActive() && SetUpScreenEffect(m, effect) ? 1 : 0,
            FetchVolume<ZVeltVignetteVolume>() is { } vignette && vignette.IsActive() && SetUpVignette(m, vignette, scene) ? 1 : 0);
        // Halation, grey filter, white balance and the cut scene grading have no slot in the two
        // vectors, so they are asked for separately.
        var any = !first.Equals(default) || !second.Equals(default) || FetchVolume<ZColorGradingVolume>().Cutscene.Value || halation.IsActive() || gray.IsActive() || balance.IsActive();
        if (!any)
        {
            // The switch vectors keep their former values on this path; the keyword alone changes.
            m.DisableKeyword(artFilterKeywords_);
            return;
        }
        m.EnableKeyword(artFilterKeywords_);
        m.SetVector(switches, first);
        m.SetVector(switches2, second);
    }

    static void Switch(Material m, string keyword, bool on)
    {
        if (on)
            m.EnableKeyword(keyword);
        else
            m.DisableKeyword(keyword);
    }

    bool SetUpAirDistortion(Material m, ZAirDistortionVolume volume)
    {
        // A number outside the list or an empty entry leaves the effect's slot at 0 instead of
        // failing.
        if (At(airDistortionSetting_.airDistortionDatas, (int)volume.AirDistortionType.Value) is not { } data)
            return false;
        var (strength, time) = (volume.DisslutionStrength.Value, volume.AnimationTime.Value);
        m.SetFloat("_AirBlendMode", (int)data.airBlendMode_);
        m.SetFloat("_UseTexPolar", data.useTexPolar ? 1 : 0);
        m.SetTexture("_NoiseTex", data.noiseTexture);
        m.SetVector("_NoiseTexST", Both(data.nosiTextureTilling, data.nosiTextureOffset));
        m.SetFloat("_WarpIntensity", strength * data.warpIntensity);
        // The shift is speed times the volume's AnimationTime and not the clock, so the air stands
        // still unless something moves that value.
        m.SetFloat("_WarpSpeedU", data.WarpSpeedU * time);
        m.SetFloat("_WarpSpeedV", data.WarpSpeedV * time);
        m.SetFloat("_UseMask", data.useMask ? 1 : 0);
        // Without a mask the older mask values stay in the material, and _UseMask at 0 tells the
        // shader so.
        if (data.useMask)
        {
            m.SetFloat("_UseMaskPolar", data.useMaskPolar ? 1 : 0);
            m.SetTexture("_MaskTexture", data.maskTexture);
            m.SetVector("_MaskTextureST", Both(data.maskTextureTilling, data.maskTextureOffset));
            m.SetFloat("_MaskSpeedU", data.maskSpeedU * time);
            m.SetFloat("_MaskSpeedV", data.maskSpeedV * time);
        }
        m.SetFloat("_Proportion", data.keepProportion && (data.useTexPolar || data.useMaskPolar) ? 1 : 0);
        return true;
    }

    static bool SetUpLensDistortion(Material m, ZLensDistortionVolume volume)
    {
        var percent = volume.intensity.Value * 100;
        // The angle is 1.6 degrees per percent. The lower limit of 1 percent keeps it above zero
        // for the division below, and the upper one of 160 degrees keeps half of it clear of 90,
        // where the tangent has no limit.
        var amount = MathF.Min(MathF.Max(MathF.Abs(percent), 1) * 1.6f, MostLensDegrees) * Mathf.Deg2Rad;
        // Moves the centre from the range 0 to 1 into -1 to 1, so 0.5 becomes 0. The multipliers
        // stay just above zero even if one axis is switched off.
        m.SetVector("_Distortion_Params1", new Vector4(volume.center.Value.X * 2 - 1, volume.center.Value.Y * 2 - 1, MathF.Max(volume.xMultiplier.Value, 1e-4f), MathF.Max(volume.yMultiplier.Value, 1e-4f)));
        // The sign of the intensity picks the angle or its inverse: 0.5 gives 80 degrees, 1.396 in
        // radians, and -0.5 gives 1 / 1.396, about 0.716. The scale cannot be 0, as its parameter
        // starts at 0.01.
        m.SetVector("_Distortion_Params2", new Vector4(percent >= 0 ? amount : 1 / amount, 2 * MathF.Tan(amount / 2), 1 / volume.scale.Value, percent));
        m.SetFloat("_Enable_Edge", volume.enableEdge.Value);
        return true;
    }

    static bool SetUpColorAdjustment(Material m, ZColorAdjustmentVolume volume)
    {
        // Exposure counts in stops, so 1 doubles the light and -1 halves it. Saturation and
        // contrast are percentages around a neutral 1: -100 becomes 0 and 50 becomes 1.5.
        m.SetVector("_ColorAdjustment_Params1", new Vector4(MathF.Pow(2, volume.postExposure.Value), volume.saturation.Value / 100 + 1, volume.contrast.Value / 100 + 1));
        m.SetVector("_ColorAdjustment_Params2", volume.colorFilter.Value.Linear);
        return true;
    }

    static bool SetUpVignette(Material m, ZVeltVignetteVolume volume, in RenderTextureDescriptor scene)
    {
        Color light = volume.lightColor.Value, color = volume.color.Value;
        m.SetVector("_VignetteTypeParms", new Vector4((int)volume.vignetteType.Value, light.R, light.G, light.B));
        // Rounded sends width over height, 1.78 for 1920 by 1080, and otherwise 1. The cast avoids
        // whole-number division, and the small minimum avoids dividing by a ratioModify of 0.
        m.SetVector("_Vignette_Params1", new Vector4(color.R, color.G, color.B, volume.rounded.Value ? (float)scene.Width / scene.Height / MathF.Max(volume.ratioModify.Value, 1e-5f) : 1));
        m.SetVector("_Vignette_Params2", new Vector4(volume.center.Value.X, volume.center.Value.Y, volume.intensity.Value, volume.smoothness.Value));
        return true;
    }

    static void SetUpHalation(Material m, ZHalationVolume volume)
    {
        m.SetVector("_ZHalationPosition", volume.Position.Value);
        m.SetColor("_ZHalationLightColor", volume.LightColor.Value);
        m.SetColor("_ZHalationSkyColor", volume.SkyColor.Value);
    }

    static bool SetUpFilmGrain(Material m, ZFilmGrainVolume volume, in RenderTextureDescriptor scene, ZScriptableRenderer renderer)
    {
        // Built-in types are looked up by number in the renderer's list; if that yields nothing,
        // the grain is left off.
        var texture = volume.filmType.Value == FilmGrainType.Custom ? volume.filmGrainTex.Value : At(renderer.Data.textures.defaultFilmGrainTexture, (int)volume.filmType.Value);
        if (texture is null)
            return false;
        // The same in every run, and no part of the game's own chance.
        var (x, y) = (Chance(Time.FrameCount), Chance(Time.FrameCount + 7919));
        var color = volume.Color.Value;
        // Repeats the texture by picture size over texture size, so a tiling of 1 maps one texel
        // to one pixel: a 512 wide texture repeats 3.75 times across 1920.
        m.SetVector("_FilmGrain_Params1", new Vector4(volume.Intensity.Value, volume.Response.Value, volume.Tiling.Value.X * scene.Width / texture.Width, volume.Tiling.Value.Y * scene.Height / texture.Height));
        // The first random number of the frame fills the free fourth place; the second goes into
        // _FilmGrain_Params3.
        m.SetVector("_FilmGrain_Params2", new Vector4(color.R, color.G, color.B, x));
        m.SetFloat("_FilmGrain_Params3", y);
        m.SetTexture("_FilmGrain_Texture", texture);
        return true;
    }

    bool SetUpScreenEffect(Material m, ZScreenEffectVolume volume)
    {
        // As with the air distortion, a type without an entry leaves the slot at 0.
        if (At(screenEffectSetting_.screenEffectDatas, (int)volume.EffectType.Value) is not { } data)
            return false;
        m.SetTexture("_ScreenEffect_NoiseTex", data.NoiseTexture);
        m.SetVector("_ScreenEffectParms01", new Vector4(volume.Intensity.Value, data.Range * volume.Range.Value, volume.EffectDir.Value.X, volume.EffectDir.Value.Y));
        m.SetVector("_ScreenEffectParms02", Both(data.Tiling, data.Offset));
        m.SetVector("_ScreenEffectParms03", new Vector4(data.UsePolar, data.UseProportion ? 1 : 0, data.Speed.X, data.Speed.Y));
        m.SetColor("_ScreenEffectColor", volume.TintColor.Value * data.MainColor);
        return true;
    }

    /// <summary>
    /// Packs scale into the first two numbers and offset into the last two, the layout shared by
    /// the noise, mask and screen effect textures.
    /// </summary>
    static Vector4 Both(Vector2 scale, Vector2 offset) => new(scale.X, scale.Y, offset.X, offset.Y);

    /// <summary>An entry that the content lacks switches its effect off.</summary>
    static T? At<T>(T?[] list, int index) where T : class => (uint)index < (uint)list.Length ? list[index] : null;

    /// <summary>
    /// Scrambles the seed into 0 to 1, the same for the same seed. The shift binds tighter than the
    /// xor, so it applies to the second product alone. The products may overflow and wrap, and the
    /// cast to uint keeps the result from being negative.
    /// </summary>
    static float Chance(int seed) => (uint)(seed * 747796405 ^ seed * 277803737 >> 7) / (float)uint.MaxValue;
}
