/*
 * Drives short effects on the picture through volumes that may be missing, in which case the calls
 * do little or nothing. UpdateFlicker sets the two-coloured picture and, for onlySky, narrows what
 * the camera draws. BeginRGBSplGli_Flicker only arms a timed effect; FlickerStep must then be
 * called with the time passed, moves it on and puts the volumes back at its end. The scan line is
 * started, moved and stopped by its own methods, which share one private writer.
 */
using Halvor.Rendering;
using VeltEngine;
using static Orvex.ZGame.CameraManager.ECameraCullingType;

namespace Orvex.ZGame;

// Moments: the picture flickers in two colours, its colours part, a line of light runs over the land.
partial class CameraManager
{
    /// <summary>
    /// Radians per second: 40 / 2π is about 6.4 swings a second, so the initial half second holds
    /// about three.
    /// </summary>
    const float rgbdistance_fre = 40;

    ZFlickerVolume? flicker_;
    ZScanLineVolume? scanLine_;

    /// <summary>
    /// True while the timed effect runs. It is set only after the three volumes were found, and
    /// FlickerStep relies on that when it uses them without a check.
    /// </summary>
    bool isBeginSetFliDis_;
    /// <summary>
    /// Apart from time_, these keep the last value other than 0 that was passed, so a later 0 means
    /// that value and not the initial one.
    /// </summary>
    float time_, endtime_ = 0.5f, halospreadSpeed_ = 2, regflichangeExtent_ = 0.5f;

    /// <param name="onlySky">nothing else is seen but those whom the effect spares</param>
    /// <param name="material">colours and patterns in place of the three colours</param>
    public void UpdateFlicker(bool enabled, bool isEnabled, Color skyColor, Color whiteColor, Color blackColor, float min, float width, bool flip, bool onlySky, FlickerObject? material)
    {
        // The quality settings may switch the effect off in the midst of it: the world comes back all the same.
        if (!onlySky)
            ResetCullingMask(Flicker);
        // Stands after the mask was reset, so leaving here can't keep the world hidden.
        if (!ZFlickerRenderPass.IsRuntimeActive || !UsePostProcess || flicker_ is not { } flicker)
            return;
        if (Switch(flicker, enabled))
        {
            flicker.min.Override(min);
            flicker.width.Override(width);
            flicker.flip.Override(flip);
            flicker.isEnabled.Override(isEnabled);
            flicker.onlySky.Override(onlySky);
            // Tells whether the patterns count. Without a material those of an earlier one stay in
            // the volume, and only this flag changes. The colours of a material win over the three
            // passed in.
            flicker.isConfig.Override(material is not null);
            flicker.skyColor.Override(material?.SkyColor ?? skyColor);
            flicker.whiteColor.Override(material?.WhiteColor ?? whiteColor);
            flicker.blackColor.Override(material?.BlackColor ?? blackColor);
            if (material is not null)
                SetPatterns(flicker, material);
        }
        // Reached only while the render pass is active, so the world isn't hidden for an effect
        // that can't be drawn.
        if (onlySky)
            SetCullingMask(ZFlickerRenderPass.Instance!.FlickMask, Flicker);
    }

    static void SetPatterns(ZFlickerVolume flicker, FlickerObject material)
    {
        flicker.warpTex.Override(material.WarpTex);
        flicker.warpTex_ST.Override(material.WarpTex_ST);
        flicker.warpIntensity.Override(material.WarpIntensity);
        flicker.usePolaruv0.Override(material.UsePolaruv0);
        flicker.polarPrams0.Override(material.PolarPrams0);
        flicker.skyTex.Override(material.SkyTex);
        flicker.skyTex_ST.Override(material.SkyTex_ST);
        flicker.usePolaruv1.Override(material.UsePolaruv1);
        flicker.polarPrams1.Override(material.PolarPrams1);
    }

    /// <summary>Lets colours part and the picture flicker for a moment. What is 0 stays as it was.</summary>
    public void BeginRGBSplGli_Flicker(float endtime, float halospreadSpeed, float regflichangeExtent, float lens_Scale_, float lensTarIntensity)
    {
        if (lensDistortion_ is not { } lens || rgbSplitGlitch_ is null || flicker_ is null)
            return;
        // The clock isn't set back here. A call 0.3 s into a run with an endtime of 0.5 leaves 0.2
        // s to go.
        isBeginSetFliDis_ = true;
        if (endtime != 0)
            endtime_ = endtime;
        if (halospreadSpeed != 0)
            halospreadSpeed_ = halospreadSpeed;
        if (regflichangeExtent != 0)
            regflichangeExtent_ = regflichangeExtent;
        if (lens_Scale_ != 0)
            lens.scale.Override(lens_Scale_);
        if (lensTarIntensity != 0)
            lens.intensity.Override(lensTarIntensity);
        lens.enableEdge.Override(lens.enableEdge.Max);
    }

    void FlickerStep(float deltaTime)
    {
        if (!isBeginSetFliDis_)
            return;
        var (lens, split, flicker) = (lensDistortion_!, rgbSplitGlitch_!, flicker_!);
        time_ += deltaTime;
        if (time_ < endtime_)
        {
            // Swings between 0 and twice the extent: with 0.5 it starts at 0.5, first peaks at 1
            // after about 0.04 s, and then falls towards 0.
            var distance = regflichangeExtent_ * (1 + MathF.Sin(time_ * rgbdistance_fre));
            split.Distance.Override(distance);
            flicker.flip.Override(distance > 0);
            return;
        }
        (time_, isBeginSetFliDis_) = (0, false);
        // The frame that reaches endtime_ makes no further swing but restores the resting values:
        // the least split, a scale of 1 and no distortion.
        split.Distance.Override(split.Distance.Min);
        lens.scale.Override(1);
        lens.intensity.Override(0);
        lens.enableEdge.Override(lens.enableEdge.Min);
        flicker.isEnabled.Override(false);
    }

    public void StartCameraScanLine(CameraScanLineData? scanLineData)
    {
        // Missing data, or a MaxDistance of 0 or less, leaves the line as it was.
        if (scanLine_ is not { } line || scanLineData?.Share is not { MaxDistance: > 0 } share)
            return;
        UpdateScanLine(line, 0, (ScanPosType)share.PositionType, share.MaxDistance, share.MaskRange, share.SecondRange, share.Interval, share.LineColor, share.OverlayColor);
        line.StyleTexture.Override(share.StyleTexture);
        // Switched on last, when the line already stands at 0 with its new look, so the previous
        // one doesn't flash up.
        line.Active = true;
    }

    /// <param name="linePos">the share of its way that the line has run</param>
    public void UpdateCameraScanLine(float linePos) => scanLine_?.LinePos.Override(linePos);

    public void StopCameraScanLine() => scanLine_?.Active = false;

    public void UpdateScanLine(bool enabled, float linePos, ScanPosType scanPosType, float maxDistance, float maskRrange, float secondRange, float interval, Color lineColor, Color overlayColor)
    {
        // Switch is called in either case, and the values below are written even when enabled is
        // false. StyleTexture keeps what StartCameraScanLine gave it.
        Switch(scanLine_, enabled);
        if (UsePostProcess && scanLine_ is { } line)
            UpdateScanLine(line, linePos, scanPosType, maxDistance, maskRrange, secondRange, interval, lineColor, overlayColor);
    }

    /// <summary>
    /// Writes the values common to both ways of showing the line. Active and StyleTexture are left
    /// to the callers.
    /// </summary>
    static void UpdateScanLine(ZScanLineVolume line, float linePos, ScanPosType from, float maxDistance, float maskRange, float secondRange, float interval, Color color, Color overlay)
    {
        line.LinePos.Override(linePos);
        line.PositionType.Override(from);
        line.MaxDistance.Override(maxDistance);
        line.MaskRrange.Override(maskRange);
        line.SecondRange.Override(secondRange);
        line.Interval.Override(interval);
        line.LineColor.Override(color);
        line.OverlayColor.Override(overlay);
    }
}
