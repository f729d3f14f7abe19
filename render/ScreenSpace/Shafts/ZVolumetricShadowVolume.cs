namespace Halvor.Rendering;

/// <summary>Shade in the air behind what the sun does not shine through. It shows only where a volume speaks of <see cref="Enabled"/>.</summary>
public sealed class ZVolumetricShadowVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter Enabled = new(true, true);
    /// <summary>Metres of air that count.</summary>
    public ClampedFloatParameter maxRayDistance = new(10, 1, 20);
    /// <summary>Light that is left in the deepest shade.</summary>
    public ClampedFloatParameter minShadow = new(0.75f, 0, 1);
    public ClampedFloatParameter shadowIntensity = new(0.5f, 0, 2), DitheringBlur = new(1, 0, 2), blurOffset = new(5, 0, 10), minStepLength = new(0.1f, 0.01f, 0.5f);
    public ColorParameter ShadowColor = new(Color.Black);
    public ClampedIntParameter downSample = new(2, 1, 4);

    public bool IsActive() => Enabled.Overridden;
}
