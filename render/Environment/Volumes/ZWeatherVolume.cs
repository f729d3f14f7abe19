namespace Halvor.Rendering;

/// <summary>Whether the weather of the running game makes the environment.</summary>
public sealed class ZWeatherVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter useWeatherSystem = new(true, true);

    public bool IsActive() => true;
}
