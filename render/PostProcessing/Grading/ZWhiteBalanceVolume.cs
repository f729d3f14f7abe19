/*
 * Holds a temperature and a tint, each from -100 to 100, and counts as active while either differs
 * from 0.
 */
namespace Halvor.Rendering;

/// <summary>Makes the picture warmer or colder.</summary>
public sealed class ZWhiteBalanceVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter Enabled = new(true, true);
    public ClampedFloatParameter Temperature = new(0, -100, 100, true), Tint = new(0, -100, 100, true);

    public bool IsActive() => Temperature.Value != 0 || Tint.Value != 0;
}
