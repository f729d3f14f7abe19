namespace Halvor.Rendering;

/// <summary>Reflections of bright lights between the lenses of a camera.</summary>
public sealed class ZLensFlareVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter enabled = new(true, true);
    public MinFloatParameter intensity = new(1, 0, true), scale = new(1, 0, true);
    /// <summary>Seconds in which they come and go.</summary>
    public ClampedFloatParameter crossTime = new(0.3f, 0, 1);
    public BoolParameter enableOcclusion = new(true, true);

    public bool IsActive() => enabled.Value;
}
