/*
 * Holds the strength of the dithering, which starts at 0 and so keeps it off until a volume raises
 * it.
 */
namespace Halvor.Rendering;

/// <summary>Hides steps between colours.</summary>
public sealed class ZDitheringVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter Enabled = new(true, true);
    public ClampedFloatParameter Intensity = new(0, 0, 1, true);

    public bool IsActive() => Intensity.Value > 0;
}
