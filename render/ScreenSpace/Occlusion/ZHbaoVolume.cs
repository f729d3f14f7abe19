/*
 * Holds the settings that ZHbaoRenderPass turns into material values, and tells it whether they
 * ask for darkening.
 */
namespace Halvor.Rendering;

/// <summary>How dark corners and the feet of things are. Distances are in metres.</summary>
public sealed partial class ZHbaoVolume : VolumeComponent, IVolumeComponent
{
    public sealed class ResolutionParameter(Resolution value, bool overridden = false) : VolumeParameter<Resolution>(value, overridden);

    public ResolutionParameter resolution = new(Resolution.Half);
    /// <summary>
    /// The pass divides by the square of radius and by 1 - bias, so the limits must keep radius
    /// above 0 and bias below 1.
    /// </summary>
    public ClampedFloatParameter radius = new(5, 0.25f, 20), maxRadiusPixels = new(70, 16, 256), bias = new(0, 0, 0.5f), intensity = new(0.75f, 0.01f, 4);
    public FloatParameter maxDistance = new(80), distanceFalloff = new(50);
    public ColorParameter baseColor = new(new Color(0.25f, 0.25f, 0.25f));
    public ClampedFloatParameter DitherIntensity = new(1, 0, 1);
    public BoolParameter DebugMode = new(false);

    public bool IsActive() => intensity.Value > 0;
}
