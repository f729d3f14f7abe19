/*
 * Chooses an authored picture by EffectType and adjusts it: Range multiplies the picture's own
 * range, and TintColor its main colour. Intensity starts at 0, which keeps it off.
 */
using Orvex.ZGame;

namespace Halvor.Rendering;

/// <summary>A picture over the screen, such as speed lines.</summary>
public sealed class ZScreenEffectVolume : VolumeComponent, IVolumeComponent
{
    public ColorParameter TintColor = new(Color.White, overridden: true);
    public ClampedFloatParameter Intensity = new(0, 0, 1, true), Range = new(0.5f, 0, 1, true);
    public Vector2Parameter EffectDir = new(default, true);
    public EffectTypeParameter EffectType = new(ScreenEffectType.SpeedLine, true);

    public bool IsActive() => Intensity.Value > 0;
}
