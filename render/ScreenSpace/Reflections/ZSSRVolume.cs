namespace Halvor.Rendering;

/// <summary>How strongly wet and smooth things mirror what else is in the picture.</summary>
public sealed class ZSSRVolume : VolumeComponent, IVolumeComponent
{
    /// <summary>In hundredths.</summary>
    public ClampedFloatParameter Intensity = new(0, 0, 100, true);
    public ClampedFloatParameter MaxRoughness = new(1, 0, 2, true), ScaleRoughness = new(1, 0, 1, true), IntensityMatSSR = new(1, 0, 5, true), IntensityMatSpecularColor = new(0.7f, 0, 1, true);
    /// <summary>Looks less closely.</summary>
    public BoolParameter QualityLow = new(false, true);

    public bool IsActive() => Intensity.Value > 0;
}
