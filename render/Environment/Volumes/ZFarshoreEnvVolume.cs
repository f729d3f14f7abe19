namespace Halvor.Rendering;

/// <summary>Light of the sky inside a room or a cave. Which room it is tells the index.</summary>
public sealed class ZFarshoreEnvVolume : VolumeComponent, IVolumeComponent
{
    public ClampedFloatParameter Intensity = new(0, 0, 1, true);
    public ColorParameter AmbientColor = new(Color.White, true, true, true);
    public ClampedFloatParameter AmbientIntensity = new(1, 0, 10, true);
    /// <summary>It lies in another room, whose walls count.</summary>
    public BoolParameter IsSubVolume = new(false, true);
    /// <summary>Between two rooms there is no third.</summary>
    public VolumeParameter<int> BindIndex = new(1, true);

    public bool IsActive() => Intensity.Value > 0;
}
