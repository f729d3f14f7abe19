/*
 * Translates records of picture effects into the parameters of volume components. There is one
 * Write for each kind of volume, and the types of its arguments pick it. Most take a progress and
 * multiply recorded values by curves read at it, so a curve acts as a factor. They hold no state
 * and do not switch components on or off; that is left to the caller. The private helpers serve
 * lists of optional numbers and the many lens values of depth of field.
 */
using Halvor.Rendering;
using Orvex;
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

/// <summary>What the data of effects over the whole picture say at a share of their time.</summary>
static class VolumeValues
{
    internal static void Write(ZAirDistortionVolume volume, CameraAirDistortionData data, float progress)
    {
        volume.AirDistortionType.Override(data.Share.WarpTypeFlag);
        volume.AnimationTime.Override(data.Share.Speed);
        // Strength 4 at a curve value of 0.25 gives 1.
        volume.DisslutionStrength.Override(data.Share.Strength * data.Share.StrengthCurve.At(progress));
    }

    internal static void Write(ZColorAdjustmentVolume volume, CameraColorAdjustmentsData data, float progress)
    {
        volume.postExposure.Override(data.Share.PostExposure * data.Share.PostExposureCurve.At(progress));
        // Takes the first extra value as it is, without a curve.
        Override(volume.contrast, data.Share.ExtraParms, 0);
        volume.colorFilter.Override(data.Share.ColorFilter);
        // Saturation is the third extra value, times its curve. The second one is not read here.
        Override(volume.saturation, data.Share.ExtraParms, 2, data.Share.SaturationCurve.At(progress));
    }

    internal static void Write(ZLensDistortionVolume volume, CameraLensDistortionData data, float progress)
    {
        volume.intensity.Override(data.Share.Intensity * data.Share.IntensityCurve.At(progress));
        Override(volume.xMultiplier, data.Share.ExtraParms, 0);
        Override(volume.yMultiplier, data.Share.ExtraParms, 1);
        // The centre needs both its numbers, so it is set from four values on and never by half.
        if (data.Share.ExtraParms is { Length: > 3 } more)
            volume.center.Override(new(more[2], more[3]));
        // Fifth in the list: with exactly four values the centre is set but the scale keeps what
        // it had.
        Override(volume.scale, data.Share.ExtraParms, 4);
    }

    internal static void Write(ZMotionBlurVolume volume, CameraMotionBlurData data, float progress)
    {
        volume.quality.Override(data.Share.Quality);
        volume.intensity.Override(data.Share.Intensity * data.Share.IntensityCurve.At(progress));
        volume.clamp.Override(data.Share.Clamp);
    }

    internal static void Write(ZRadialBlurVolume volume, CameraRadialBlurData data, float progress)
    {
        var share = data.Share;
        volume.Intensity.Override(share.Intensity);
        // The blur is what changes over time, made from distance and curve; the intensity above
        // stays constant.
        volume.Blur.Override(share.Distance * share.DistanceCurve.At(progress));
        volume.WorldPosition.Override(share.WorldPosition);
        volume.positionX.Override(share.PositionX);
        volume.positionY.Override(share.PositionY);
        // Five numbers or none: the type and its four parameters belong together. With a shorter
        // list, or none, the mask keeps what it had.
        if (share.MaskParms is { Length: > 4 } mask)
        {
            // The kind is stored as a float in the list and loses its fraction here, so 2.9 would
            // count as 2.
            volume.MaskType.Override((RadiaoBlurMaskType)(int)mask[0]);
            volume.MaskParms.Override(new(mask[1], mask[2], mask[3], mask[4]));
        }
        volume.isGlitch.Override(share.IsGlitch);
        volume.GlitchIntensity.Override(share.GlitchIntensity);
        volume.GlitchSize.Override(share.GlitchSize);
    }

    internal static void Write(ZRgbSplitGlitchVolume volume, CameraRGBSplitGlitchData data, float progress)
    {
        volume.Distance.Override(data.Share.Distance * data.Share.DistanceCurve.At(progress));
        volume.GradientMask.Override(data.Share.GradientMask);
    }

    /// <summary>
    /// Progress has no influence on these colours. The rim colour of the same volume is not written
    /// here; CameraFastVignetteBehaviour adds it itself.
    /// </summary>
    internal static void Write(ZVignetteVolume volume, CameraFastVignetteData data, float progress)
    {
        volume.topFrontColor.Override(data.Share.TopFrontColor);
        volume.topBackColor.Override(data.Share.TopBackColor);
        volume.bottomFrontColor.Override(data.Share.BottomFrontColor);
        volume.bottomBackColor.Override(data.Share.BottomBackColor);
    }

    internal static void Write(ZVeltVignetteVolume volume, VeltVignetteData data, float progress)
    {
        var share = data.Share;
        volume.vignetteType.Override(share.vignetteType);
        volume.color.Override(share.color);
        // Holds for all types, so it stands before the branch for gradients.
        volume.intensity.Override(share.intensity * share.intensityCurve.At(progress));
        // A gradient uses the same parameters in another way, so it is finished here. Without the
        // return the lines below would overwrite its centre and smoothness.
        if (share.vignetteType == VignetteType.Gradient)
        {
            volume.lightColor.Override(share.lightColor);
            // For this type the first number of the centre carries the angle from the curve, and
            // the second is always 0.
            volume.center.Override(new(share.angleCurve.At(progress), 0));
            // The curve gives the smoothness itself here: at 0.5 it is 0.5, whatever the recorded
            // smoothness. For the other types the two are multiplied.
            volume.smoothness.Override(share.smoothnessCurve.At(progress));
            return;
        }
        volume.center.Override(share.center);
        volume.smoothness.Override(share.smoothness * share.smoothnessCurve.At(progress));
        // Not written for gradients, nor is the next one; those keep what the volume held.
        volume.rounded.Override(share.rounded);
        volume.ratioModify.Override(share.ratioModify);
    }

    /// <summary>The colours and pictures of a preset go before those of the record.</summary>
    internal static void Write(ZFlickerVolume volume, CameraFlickerData data)
    {
        // Reads the preset once, so that the checks and the branch below judge the same object.
        var (share, material) = (data.Share, data.Share.material);
        volume.min.Override(share.Min);
        volume.width.Override(share.Width);
        volume.flip.Override(share.Flip);
        volume.onlySky.Override(share.onlySky);
        volume.isEnabled.Override(share.IsEnabled);
        // Tells the volume whether a preset is in use. A preset that was destroyed counts as none,
        // just as in the branch below.
        volume.isConfig.Override(material && material != null);
        if (material is not { } preset || !preset)
        {
            // Without a preset only these three colours are known. The textures and polar values
            // stay as the volume had them, with isConfig false beside them.
            volume.skyColor.Override(share.skyColor);
            volume.whiteColor.Override(share.whiteColor);
            volume.blackColor.Override(share.blackColor);
            return;
        }
        // From here on everything comes from the preset, and the record's own three colours are
        // not used.
        volume.whiteColor.Override(preset.WhiteColor);
        volume.blackColor.Override(preset.BlackColor);
        volume.warpTex.Override(preset.WarpTex);
        volume.warpTex_ST.Override(preset.WarpTex_ST);
        volume.warpIntensity.Override(preset.WarpIntensity);
        volume.usePolaruv0.Override(preset.UsePolaruv0);
        volume.polarPrams0.Override(preset.PolarPrams0);
        volume.skyColor.Override(preset.SkyColor);
        volume.skyTex.Override(preset.SkyTex);
        volume.skyTex_ST.Override(preset.SkyTex_ST);
        volume.usePolaruv1.Override(preset.UsePolaruv1);
        volume.polarPrams1.Override(preset.PolarPrams1);
    }

    internal static void Write(CharacterLightVolume volume, CharacterLightData data, float progress)
    {
        volume.Intensity.Override(data.Share.Intensity * data.Share.LightCurve.At(progress));
        // The gradient is optional; without one the light keeps the colour that the volume has. It
        // is read at the same progress as the curve for the intensity.
        if (data.Share.GradientColor != null)
            volume.LightColor.Override(data.Share.GradientColor.Evaluate(progress));
        volume.Range.Override(data.Share.Range);
    }

    /// <summary>
    /// Only the alpha follows the curve: an alpha of 0.8 at 0.5 becomes 0.4, while red, green and
    /// blue stay as recorded.
    /// </summary>
    internal static void Write(ZDarkSceneVolume volume, DarkSceneColorData data, float progress) =>
        volume.darkColor.Override(data.Share.darkColor with { A = data.Share.darkColor.A * data.Share.darkCurve.At(progress) });

    internal static void Write(ZScreenEffectVolume volume, ScreenEffectData data, float progress)
    {
        volume.EffectType.Override(data.Share.EffectType);
        volume.EffectDir.Override(data.Share.EffectDir);
        // Intensity and Range are curves themselves, so their value at the progress is used
        // directly and there is no factor beside it.
        volume.Intensity.Override(data.Share.Intensity.At(progress));
        volume.Range.Override(data.Share.Range.At(progress));
        volume.TintColor.Override(data.Share.TintColor);
    }

    /// <param name="focus">what stays sharp</param>
    /// <param name="strength">the share of the blur that this device shows</param>
    internal static void Write(ZDofVolume volume, CameraDofData data, float progress, Vector3 focus, float strength)
    {
        var share = data.Share;
        volume.blurType.Override(share.BlurType);
        // The device's share weakens only this value; at 0 the intensity is 0 while radius, focus
        // and aperture are still written.
        volume.blurIntensity.Override(share.BlurIntensity * share.BlurIntensityCurve.At(progress) * strength);
        volume.blurRadius.Override(share.BlurRadius);
        volume.focus.Override(share.Focus * share.FocusCurve.At(progress));
        volume.aperture.Override(share.Aperture * share.ApertureCurve.At(progress));
        // Writes what only some types use. For a type without a case, the target and lens values
        // keep what they were.
        switch (share.BlurType)
        {
            case BlurType.AreaBlur:
                // The curves shift the target from the given focus. With the focus at X 10 and a
                // curve value of -2, the target lies at X 8.
                volume.focusTargetPos.Override(focus + new Vector3(share.TargetPosCurve_X.At(progress), share.TargetPosCurve_Y.At(progress)));
                break;
            // Both of these take the given point without a shift, so the caller decides what is
            // sharp.
            case BlurType.DepthBlur or BlurType.DepthBlurTarget:
                volume.focusTargetPos.Override(focus);
                break;
            case BlurType.Gaussian:
                // Both distances have curves of their own, so the blurred range can move and widen
                // during the clip.
                volume.FarStart.Override(share.FarStart * share.FarStartCurve.At(progress));
                volume.FarEnd.Override(share.FarEnd * share.FarEndCurve.At(progress));
                break;
            case BlurType.Bokeh:
                WriteLens(volume, share, progress);
                break;
        }
        // Written for all types, so that a volume which showed Bokeh before does not keep the flag
        // when another type follows.
        volume.IsCutScene.Override(share.BlurType == BlurType.Bokeh);
    }

    /// <summary>
    /// Each lens value is its recorded number times its own curve at the same progress. A curve
    /// that gives 0 therefore sets its value to 0 and does not leave it out.
    /// </summary>
    static void WriteLens(ZDofVolume volume, CameraDofDataShare share, float progress)
    {
        volume.FocusDistance.Override(share.FocusDistance * share.FocusDistanceCurve.At(progress));
        volume.FocalLength.Override(share.FocalLength * share.FocalLengthCurve.At(progress));
        // Comes from BokehAperture, not from the Aperture of the record, which went into the
        // parameter of the same name in lower case.
        volume.Aperture.Override(share.BokehAperture * share.BokehApertureCurve.At(progress));
        volume.BlendContrast.Override(share.BlendContrast * share.BlendContrastCurve.At(progress));
        volume.NearBlend.Override(share.NearBlend * share.NearBlendCurve.At(progress));
        volume.FarBlend.Override(share.FarBlend * share.FarBlendCurve.At(progress));
        // The product is passed on unrounded: 6 blades at a curve value of 0.75 give 4.5.
        volume.BladeCount.Override(share.BladeCount * share.BladeCountCurve.At(progress));
        volume.BladeCurvature.Override(share.BladeCurvature * share.BladeCurvatureCurve.At(progress));
        volume.BladeRotation.Override(share.BladeRotation * share.BladeRotationCurve.At(progress));
    }

    /// <summary>Leaves alone what a list that is too short says nothing of.</summary>
    static void Override(VolumeParameter<float> parameter, float[]? values, int at, float factor = 1)
    {
        // Index 2 needs three values: with two, 2 < 2 fails and the parameter is not touched. A
        // missing list is treated the same way.
        if (values != null && at < values.Length)
            parameter.Override(values[at] * factor);
    }
}
