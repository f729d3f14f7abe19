/*
 * Holds the settings of a motion blur. Its intensity starts at 0, so the blur is off until a
 * volume raises it, and a mode other than CameraOnly keeps it off at any intensity.
 */
namespace Halvor.Rendering;

/// <summary>The picture is drawn out where the camera moves quickly.</summary>
public sealed class ZMotionBlurVolume : VolumeComponent, IVolumeComponent
{
    public MotionBlurModeParameter mode = new(MotionBlurMode.CameraOnly);
    public MotionBlurQualityParameter quality = new(MotionBlurQuality.Low, true);
    public ClampedFloatParameter intensity = new(0, 0, 2, true), clamp = new(0.05f, 0, 1, true), intensity_PC = new(0.1f, 0, 2, true), clamp_PC = new(0.05f, 0, 1, true);

    public bool IsActive() => intensity.Value > 0 && mode.Value == MotionBlurMode.CameraOnly;
}
