namespace Halvor.Rendering;

/// <summary>The air shimmers, in one of the authored ways.</summary>
public sealed class ZAirDistortionVolume : VolumeComponent, IVolumeComponent
{
    public ClampedFloatParameter DisslutionStrength = new(0, 0, 1, true);
    public WarpTypeParameter AirDistortionType = new(WarpType.AirDistortion, true);
    public FloatParameter AnimationTime = new(0, true);

    public bool IsActive() => DisslutionStrength.Value > 0;
}
