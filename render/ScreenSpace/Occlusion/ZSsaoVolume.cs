/*
 * Holds the settings of the second corner darkening; every parameter starts out overridden.
 */
namespace Halvor.Rendering;

/// <summary>How the second way of darkening corners looks. Distances are in hundredths of metres.</summary>
public sealed class ZSsaoVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter radiusInWorldSpace = new(false, true);
    public ColorParameter ssaoColor = new(Color.Black, overridden: true);
    public ClampedFloatParameter intensity = new(0, 0, 1, true);
    /// <summary>How much lamps light corners all the same.</summary>
    public ClampedFloatParameter AoMultilightAttenuation = new(0, 0, 0.3f, true);
    /// <summary>
    /// In hundredths of a metre the default radius of 200 is 2 m, and a fadeOutDistance of 8000 is
    /// 80 m, the same as maxDistance in ZHbaoVolume, which counts in metres.
    /// </summary>
    public ClampedFloatParameter radius = new(200, 0.1f, 500, true), fadeOutDistance = new(8000, 0, 20000, true), fadeOutRadius = new(5000, 0, 20000, true), power = new(2, 0.1f, 8, true),
        bias = new(3, 0, 10, true), mipBlend = new(0.6f, 0.1f, 1, true), mipScale = new(1.7f, 0.5f, 4, true), ambientOcclusionStepMipLevelFactor = new(0.4f, 0, 100, true);
    public ClampedFloatParameter gradientDistance = new(500, 0, 500, true), gradientRadius = new(500, 0, 500, true), gradientStartDensity = new(0, 0, 1, true), gradientRangeDensity = new(1, 0, 1, true);
    public ClampedFloatParameter VolumeDitherIntensity = new(1, 0, 2, true), VolumeDitherCross = new(0.5f, 0, 1, true);
    public BoolParameter debugAo = new(false, true), debugNormal = new(false, true);

    /// <summary>
    /// The default intensity is 0, so this stays false until a volume raises it.
    /// </summary>
    public bool IsActive() => intensity.Value > 0;
}
