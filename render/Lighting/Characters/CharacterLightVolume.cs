namespace Halvor.Rendering;

/// <summary>Brightens or tints the characters of a place.</summary>
public sealed class CharacterLightVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter Enable = new(false, true);
    public MinFloatParameter Intensity = new(1, 0, true), Range = new(1, 0, true);
    public ColorParameter LightColor = new(Color.White, true, true, true);

    public bool IsActive() => Enable.Value;
}
