/*
 * Holds the grey fade for ZUberRenderPass. The switch alone makes it active, so GrayTime may be 0
 * while it runs.
 */
namespace Halvor.Rendering;

/// <summary>Colours fade to grey.</summary>
public sealed class ZGrayFilterVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter GrayFilterActive = new(false, true);
    public ClampedFloatParameter GrayTime = new(0, 0, 1, true);
    public BoolParameter InvertGray = new(false, true);

    public bool IsActive() => GrayFilterActive.Value;
}
