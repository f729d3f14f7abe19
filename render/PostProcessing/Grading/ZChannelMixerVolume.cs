/*
 * Holds a matrix of percentages, three inputs for each output colour, which
 * ZColorGradingRenderPass multiplies by 0.01 when it builds the table of a played scene.
 */
namespace Halvor.Rendering;

/// <summary>Mixes red, green and blue anew.</summary>
public sealed class ZChannelMixerVolume : VolumeComponent, IVolumeComponent
{
    public ClampedFloatParameter redOutRedIn = new(100, -200, 200), redOutGreenIn = new(0, -200, 200), redOutBlueIn = new(0, -200, 200);
    public ClampedFloatParameter greenOutRedIn = new(0, -200, 200), greenOutGreenIn = new(100, -200, 200), greenOutBlueIn = new(0, -200, 200);
    public ClampedFloatParameter blueOutRedIn = new(0, -200, 200), blueOutGreenIn = new(0, -200, 200), blueOutBlueIn = new(100, -200, 200);

    /// <summary>
    /// Active as soon as one weight leaves the identity, which is 100 where a colour feeds itself
    /// and 0 elsewhere.
    /// </summary>
    public bool IsActive() => redOutRedIn.Value != 100 || redOutGreenIn.Value != 0 || redOutBlueIn.Value != 0
        || greenOutRedIn.Value != 0 || greenOutGreenIn.Value != 100 || greenOutBlueIn.Value != 0
        || blueOutRedIn.Value != 0 || blueOutGreenIn.Value != 0 || blueOutBlueIn.Value != 100;
}
