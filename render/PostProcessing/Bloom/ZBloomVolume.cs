namespace Halvor.Rendering;

/// <summary>How bright things glow. Names without an end are for phones, those with PC for the desktop, those with UE for six sizes of glow.</summary>
public sealed class ZBloomVolume : VolumeComponent, IVolumeComponent
{
    /// <summary>Counts when a volume says anything of it.</summary>
    public BoolParameter Enabled = new(true, true);
    public MinFloatParameter threshold = new(0.9f, 0), intensity = new(0, 0), clamp = new(65472, 0);
    public ClampedFloatParameter scatter = new(0.7f, 0, 1);
    public MinFloatParameter threshold_PC = new(0.9f, 0), intensity_PC = new(0, 0), clamp_PC = new(65472, 0);
    public ClampedFloatParameter scatter_PC = new(0.7f, 0, 1);
    public ClampedFloatParameter intensity_UE = new(0, 0, 8, true), threshold_UE = new(-1, -1, 8, true), sizeScale_UE = new(4, 0, 64, true);

    public bool IsActive() => Enabled.Overridden && (intensity.Value > 0 || intensity_PC.Value > 0 || intensity_UE.Value > 0);
}
