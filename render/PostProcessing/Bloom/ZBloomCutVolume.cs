namespace Halvor.Rendering;

/// <summary>More glow in one ellipse of the picture. Names that end in M are for phones and for <see cref="ZBloomRenderPass"/>.</summary>
public sealed class ZBloomCutVolume : VolumeComponent, IVolumeComponent
{
    public ClampedFloatParameter Weight = new(0, 0, 1, true);
    public FloatParameter Intensity = new(0, true), Threshold = new(1, true);
    public ColorParameter TintColor = new(Color.White);
    public ClampedFloatParameter Scatter = new(0.5f, 0, 1, true);
    /// <summary>From the middle of the picture, whose edges are at 1; half of the ellipse's width and height.</summary>
    public Vector2Parameter Center = new(default, true), Scale = new(Vector2.One, true);
    public FloatParameter Intensity_M = new(0, true), Threshold_M = new(1, true);
    public ClampedFloatParameter Scatter_M = new(0.5f, 0, 1, true);
    public Vector2Parameter Center_M = new(default, true), Scale_M = new(Vector2.One, true);

    public bool IsActive() => Weight.Value > 0;
}
