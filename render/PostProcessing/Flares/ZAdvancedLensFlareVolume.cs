namespace Halvor.Rendering;

/// <summary>Streaks through single bright lights, as a lens for broad pictures draws them.</summary>
public sealed class ZAdvancedLensFlareVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter Enabled = new(true, true);
    public ClampedFloatParameter intensity = new(0, 0, 5);
    public FloatParameter threshold = new(10);
    /// <summary>How much of a streak lies far from its light.</summary>
    public ClampedFloatParameter stretch = new(0.5f, 0, 1);
    public ClampedIntParameter maxMipLevel = new(16, 2, 16);
    public ColorParameter tint = new(Color.White);

    public bool IsActive() => Enabled.Overridden && intensity.Value > 0;
}
