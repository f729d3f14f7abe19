/*
 * Holds the colour split for ZUberRenderPass; a Distance of 0, the default, keeps it off.
 */
namespace Halvor.Rendering;

/// <summary>Red and blue move apart.</summary>
public sealed class ZRgbSplitGlitchVolume : VolumeComponent, IVolumeComponent
{
    public ClampedFloatParameter Distance = new(0, 0, 1), GradientMask = new(0, -0.5f, 0.5f);

    public bool IsActive() => Distance.Value > 0;
}
