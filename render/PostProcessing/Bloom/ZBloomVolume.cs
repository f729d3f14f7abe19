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
    public ColorParameter tint_PC = new(Color.White, alpha: false);
    public ClampedIntParameter skipIterations_PC = new(1, 0, 16);
    public BoolParameter highQualityFiltering_PC = new(false);
    /// <summary>Below 0 everything glows a little.</summary>
    public ClampedFloatParameter threshold_UE = new(-1, -1, 8, true);
    public ClampedFloatParameter intensity_UE = new(0, 0, 8, true), sizeScale_UE = new(4, 0, 64, true);
    /// <summary>From the narrowest glow to the widest, in hundredths of the picture's width.</summary>
    public ClampedFloatParameter size01_UE = new(0.3f, 0, 4), size02_UE = new(1, 0, 8), size03_UE = new(2, 0, 16), size04_UE = new(10, 0, 32), size05_UE = new(30, 0, 64), size06_UE = new(64, 0, 128);
    public ColorParameter tint01_UE = Gray(0.3465f), tint02_UE = Gray(0.138f), tint03_UE = Gray(0.1176f), tint04_UE = Gray(0.066f), tint05_UE = Gray(0.066f), tint06_UE = Gray(0.061f);

    public bool IsActive() => Enabled.Overridden && (intensity.Value > 0 || intensity_PC.Value > 0 || intensity_UE.Value > 0);

    static ColorParameter Gray(float light) => new(new Color(light, light, light), hdr: true, alpha: false);
}
