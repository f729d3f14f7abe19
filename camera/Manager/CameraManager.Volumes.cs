/*
 * Sets the effects over the whole picture by writing to the components of one volume profile.
 * InitVolumes takes the profile from the main camera, shares it with the cutscene volume and has
 * CheckCurSceneVolume look up the components; it has to run before the Update methods can do
 * anything. Most of these go through Switch, which sets whether a component is active and tells if
 * its numbers should be written. A component that the profile lacks stays null, and calls for it
 * are passed over.
 */
using Halvor.Rendering;
using VeltEngine;

namespace Orvex.ZGame;

// Effects over the whole picture. What is set stays until somebody sets it again.
partial class CameraManager
{
    VolumeProfile? volumeProfile_;
    ZBloomVolume? bloom_;
    ZDarkSceneVolume? darkScene_;
    ZLensDistortionVolume? lensDistortion_;
    ZColorAdjustmentVolume? colorAdjustments_;
    ZAirDistortionVolume? airDistortion_;
    ZRgbSplitGlitchVolume? rgbSplitGlitch_;
    ZGrayFilterVolume? grayFilter_;
    ZScreenEffectVolume? screenEffect_;
    ZVeltVignetteVolume? veltVignette_;

    /// <summary>Without it, effects change nothing.</summary>
    public bool UsePostProcess { get; set; } = true;

    /// <summary>The effects of the main camera.</summary>
    public Volume? CurVolume { get; private set; }

    /// <summary>Shows the same effects while a cutscene plays.</summary>
    public Volume? CutsceneVolume { get; private set; }

    /// <summary>
    /// Needs the main camera and its transform to be set already.
    /// </summary>
    void InitVolumes()
    {
        CurVolume = MainCamera!.GetComponent<Volume>();
        volumeProfile_ = CurVolume?.Profile;
        CutsceneVolume = MainCamTrans!.Parent?.Find("CutsceneVolume")?.Scenode.GetComponent<Volume>();
        // The same profile object, so one write to a component shows in both volumes.
        if (CutsceneVolume is { } cutscene)
            cutscene.Profile = volumeProfile_;
        // Comes last because the lookup reads volumeProfile_.
        CheckCurSceneVolume();
    }

    void ForgetVolumes() => (CurVolume, CutsceneVolume, volumeProfile_) = (null, null, null);

    void CheckCurSceneVolume()
    {
        // Leaves the components as they were. Setting UsePostProcess to true later does not look
        // them up; this has to run again.
        if (!UsePostProcess)
            return;
        Find(ref bloom_);
        Find(ref darkScene_);
        Find(ref lensDistortion_);
        Find(ref colorAdjustments_);
        Find(ref airDistortion_);
        Find(ref rgbSplitGlitch_);
        Find(ref grayFilter_);
        Find(ref screenEffect_);
        Find(ref veltVignette_);
        Find(ref dof_);
        Find(ref radialBlur_);
        Find(ref flicker_);
        Find(ref scanLine_);
        Find(ref characterLight_);
        Find(ref weatherParamsVolume_);
        // Only what it sets itself counts beside the weather of the scene.
        foreach (var parameter in weatherParamsVolume_?.Parameters ?? [])
            parameter.Overridden = false;

        // Writes null when nothing is found, so that a component of an earlier profile is not
        // kept.
        void Find<T>(ref T? component) where T : VolumeComponent => component = volumeProfile_ is { } profile && profile.TryGet<T>(out var found) ? found : null;
    }

    /// <summary>Switches an effect; false if there is nothing more to set.</summary>
    bool Switch(VolumeComponent? component, bool enabled)
    {
        if (!UsePostProcess || component is null)
            return false;
        // Set before the answer, so a call that switches off does take effect although it returns
        // false. Callers that stop on false leave the old numbers in the component.
        component.Active = enabled;
        return enabled;
    }

    public void UpdateVeltVignette(bool enabled, Color color, Vector2 center, float intensity, float smoothness, Color lightColor = default,
        VignetteType vtype = VignetteType.Default, bool rounded = false, float ratioModify = 1)
    {
        if (!Switch(veltVignette_, enabled))
            return;
        var vignette = veltVignette_!;
        vignette.vignetteType.Override(vtype);
        vignette.color.Override(color);
        vignette.lightColor.Override(lightColor);
        vignette.center.Override(center);
        vignette.intensity.Override(intensity);
        vignette.smoothness.Override(smoothness);
        vignette.rounded.Override(rounded);
        vignette.ratioModify.Override(ratioModify);
    }

    public void UpdateDarkScene(bool enabled, Color darkColor)
    {
        if (Switch(darkScene_, enabled))
            darkScene_!.darkColor.Override(darkColor);
    }

    /// <param name="paramAttr">how much of it sideways and upwards, the middle, the scale, and perhaps whether edges show</param>
    public void UpdateLensDistortion(bool enabled, float intensity, ReadOnlySpan<float> paramAttr)
    {
        // Ends before paramAttr is read, so a call that switches off, or finds no component, may
        // pass an empty one.
        if (!Switch(lensDistortion_, enabled))
            return;
        var lens = lensDistortion_!;
        lens.intensity.Override(intensity);
        // Needs at least five values when enabled; fewer throw an index error.
        lens.xMultiplier.Override(paramAttr[0]);
        lens.yMultiplier.Override(paramAttr[1]);
        lens.center.Override(new(paramAttr[2], paramAttr[3]));
        lens.scale.Override(paramAttr[4]);
        // With exactly five values the edge setting stays what it was.
        if (paramAttr.Length > 5)
            lens.enableEdge.Override(paramAttr[5]);
    }

    /// <param name="paramAttr">contrast, something that no longer counts, saturation</param>
    public void UpdateColorAdjustments(bool enabled, float postExposure, Color colorFilter, ReadOnlySpan<float> paramAttr) =>
        Adjust(enabled, postExposure, paramAttr[0], paramAttr[2], colorFilter);

    /// <summary>
    /// Zeros and white are the neutral values. They are written even when the effect goes off, so
    /// nothing of the old look returns when it is next switched on.
    /// </summary>
    public void ResetColorAdjustments(bool isEnable = false) => Adjust(isEnable, 0, 0, 0, Color.White);

    /// <summary>
    /// Unlike the effects that stop on a false Switch, this writes its numbers also when disabled,
    /// hence the ignored answer and the check of its own.
    /// </summary>
    void Adjust(bool enabled, float exposure, float contrast, float saturation, Color filter)
    {
        Switch(colorAdjustments_, enabled);
        if (!UsePostProcess || colorAdjustments_ is not { } adjustments)
            return;
        adjustments.postExposure.Override(exposure);
        adjustments.contrast.Override(contrast);
        adjustments.saturation.Override(saturation);
        adjustments.colorFilter.Override(filter);
    }

    public void SetColorAdjustmentsValue(bool enabled, EFrameCtrType frameCtrType, float value)
    {
        // For a type that AdjustmentOf does not know, the effect is still switched on but no
        // number changes.
        if (Switch(colorAdjustments_, enabled))
            AdjustmentOf(frameCtrType)?.Override(value);
    }

    /// <summary>
    /// Reads the stored number whether or not the effect is active. -1 stands for no answer, but
    /// may also be a value somebody set.
    /// </summary>
    public float GetColorAdjustmentsValue(EFrameCtrType frameCtrType) => UsePostProcess && AdjustmentOf(frameCtrType) is { } parameter ? parameter.Value : -1;

    /// <summary>
    /// One mapping for reading and writing, so that both reach the same parameter. Null for other
    /// types or without the component.
    /// </summary>
    FloatParameter? AdjustmentOf(EFrameCtrType type) => type switch
    {
        EFrameCtrType.Exposure => colorAdjustments_?.postExposure,
        EFrameCtrType.Contrast => colorAdjustments_?.contrast,
        EFrameCtrType.Saturation => colorAdjustments_?.saturation,
        _ => null,
    };

    public void UpdateAirDistortion(bool enabled, float strength, WarpType type = WarpType.AirDistortion, float time = 0)
    {
        if (!Switch(airDistortion_, enabled))
            return;
        airDistortion_!.DisslutionStrength.Override(strength);
        airDistortion_.AirDistortionType.Override(type);
        airDistortion_.AnimationTime.Override(time);
    }

    public void UpdateGrayFilter(bool enabled, bool isGrayFilter, bool invertGray, float grayTime)
    {
        if (!Switch(grayFilter_, enabled))
            return;
        grayFilter_!.GrayFilterActive.Override(isGrayFilter);
        grayFilter_.InvertGray.Override(invertGray);
        grayFilter_.GrayTime.Override(grayTime);
    }

    public void UpdateRGBSplitGlitch(bool enabled, float distance, float gradientMask)
    {
        Switch(rgbSplitGlitch_, enabled);
        // Checked again because the numbers are written even when the effect is switched off.
        if (!UsePostProcess || rgbSplitGlitch_ is not { } split)
            return;
        split.Distance.Override(distance);
        split.GradientMask.Override(gradientMask);
    }

    public void UpdateScreenEffect(bool enabled, float intensity, float range, Vector2 dir, Color color, ScreenEffectType effectType)
    {
        if (!Switch(screenEffect_, enabled))
            return;
        screenEffect_!.Intensity.Override(intensity);
        screenEffect_.Range.Override(range);
        screenEffect_.TintColor.Override(color);
        screenEffect_.EffectDir.Override(dir);
        screenEffect_.EffectType.Override(effectType);
    }

    public void UpdateBloom(bool enabled, float threshold, float intensity)
    {
        // The answer is ignored: threshold and intensity are stored for a disabled bloom too.
        Switch(bloom_, enabled);
        if (!UsePostProcess || bloom_ is not { } bloom)
            return;
        bloom.threshold.Override(threshold);
        bloom.intensity.Override(intensity);
    }

    /// <summary>
    /// Disabled means weight 0, whatever weight is passed. It changes the whole volume of the main
    /// camera, not one effect, and does not ask UsePostProcess; the cutscene volume keeps its own
    /// weight.
    /// </summary>
    public void UpdateVolumeWeight(bool enabled, float weight)
    {
        if (CurVolume is { } volume)
            volume.Weight = enabled ? weight : 0;
    }
}
