/*
 * Holds the lens distortion that ZUberRenderPass turns into angles and factors.
 */
namespace Halvor.Rendering;

/// <summary>The picture bulges or is drawn in.</summary>
public sealed class ZLensDistortionVolume : VolumeComponent, IVolumeComponent
{
    public ClampedFloatParameter intensity = new(0, -1, 1), xMultiplier = new(1, 0, 1), yMultiplier = new(1, 0, 1);
    public Vector2Parameter center = new(new Vector2(0.5f, 0.5f));
    public ClampedFloatParameter scale = new(1, 0.01f, 5), enableEdge = new(0, 0, 1);

    /// <summary>
    /// Negative intensities count too. NaN is ruled out by name because it would pass as not 0.
    /// </summary>
    public bool IsActive() => intensity.Value is not (0 or float.NaN) && (xMultiplier.Value > 0 || yMultiplier.Value > 0);
}
