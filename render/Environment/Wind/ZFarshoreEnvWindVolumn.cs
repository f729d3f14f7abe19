namespace Halvor.Rendering;

/// <summary>Makes the wind in small plants stronger or weaker, faster or slower, round a place.</summary>
public sealed class ZFarshoreEnvWindVolumn : VolumeComponent, IVolumeComponent
{
    public ClampedFloatParameter WindScale = new(1, 0, 10), FrequencyScale = new(1, 0, 10);

    public bool IsActive() => true;
}
