namespace Halvor.Rendering;

/// <summary>Bright parts spread softly over their surroundings, as through a veil before the lens.</summary>
public sealed class ZDiffusionVolume : VolumeComponent, IVolumeComponent
{
    public ClampedFloatParameter Scale = new(0, 0, 8, true);
    /// <summary>Of the picture's width.</summary>
    public FloatParameter KernelSizePercent = new(0.95f, true);
    public ClampedFloatParameter FilterSize = new(1, 0, 8, true);

    public bool IsActive() => Scale.Value > 0;
}
