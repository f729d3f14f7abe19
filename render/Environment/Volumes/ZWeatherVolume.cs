namespace Halvor.Rendering;

/// <summary>Whether the weather colours a place, or somebody else does.</summary>
public sealed class ZWeatherVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter useWeatherSystem = new(true, true);

    public bool IsActive() => true;
}
