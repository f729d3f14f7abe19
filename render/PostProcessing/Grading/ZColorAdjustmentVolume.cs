/*
 * Holds four grading settings and counts as active once one leaves its default: exposure, contrast
 * or saturation other than 0, or a filter other than white.
 */
namespace Halvor.Rendering;

/// <summary>Exposure, contrast, saturation and a colour over all.</summary>
public sealed class ZColorAdjustmentVolume : VolumeComponent, IVolumeComponent
{
    public FloatParameter postExposure = new(0);
    public ClampedFloatParameter contrast = new(0, -100, 100);
    public ColorParameter colorFilter = new(Color.White, hdr: true, alpha: false);
    public ClampedFloatParameter saturation = new(0, -100, 100);

    public bool IsActive() => postExposure.Value != 0 || contrast.Value != 0 || colorFilter.Value != Color.White || saturation.Value != 0;
}
