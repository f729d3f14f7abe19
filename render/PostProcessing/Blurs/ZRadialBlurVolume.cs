/*
 * Holds the settings that ZRadialBlurPass copies into its material. Blur starts at 0, so the
 * effect stays off until a volume raises it; Intensity must be above 0 as well.
 */
namespace Halvor.Rendering;

/// <summary>The picture is drawn out from a point, as at a blow or a dash.</summary>
public sealed class ZRadialBlurVolume : VolumeComponent, IVolumeComponent
{
    public FloatParameter positionX = new(0.5f), positionY = new(0.5f);
    /// <summary>
    /// Used with MaskType WorldBlur, where it takes the place of positionX and positionY.
    /// </summary>
    public Vector3Parameter WorldPosition = new(default, true);
    public RadiaoBlurMaskTypeParameter MaskType = new(RadiaoBlurMaskType.CloseMask);
    public Vector4Parameter MaskParms = new(new Vector4(0, 1));
    public ClampedFloatParameter Blur = new(0, 0, 1, true), ExposureValue = new(0.33f, 0, 2, true), Intensity = new(1, 0, 1, true);
    public BoolParameter isGlitch = new(false, true);
    public ClampedFloatParameter GlitchIntensity = new(0.003f, 0, 1, true);
    public FloatParameter GlitchSize = new(1000, true);

    public bool IsActive() => Intensity.Value > 0 && Blur.Value > 0;
}
