/*
 * Holds the vignette settings that ZUberRenderPass packs into three vectors; it is off at an
 * intensity of 0.
 */
namespace Halvor.Rendering;

/// <summary>Darkens the edges of the picture.</summary>
public sealed class ZVeltVignetteVolume : VolumeComponent, IVolumeComponent
{
    public VignetteTypeParameter vignetteType = new(VignetteType.Default, true);
    public ColorParameter color = new(Color.Black, alpha: false), lightColor = new(Color.White, alpha: false);
    public Vector2Parameter center = new(new Vector2(0.5f, 0.5f), true);
    public ClampedFloatParameter intensity = new(0, 0, 2, true), smoothness = new(0.2f, 0.01f, 2, true);
    public BoolParameter rounded = new(false, true);
    /// <summary>
    /// Read when rounded is on, as a divisor of width over height: on a 16:9 picture 1 gives 1.78
    /// and 2 gives 0.89.
    /// </summary>
    public ClampedFloatParameter ratioModify = new(1, 0, 2, true);

    public bool IsActive() => intensity.Value > 0;
}
