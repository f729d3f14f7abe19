namespace Halvor.Rendering;

/// <summary>What is very bright is drawn out sideways in the glow.</summary>
public sealed class ZBloomLensFlareVolume : VolumeComponent, IVolumeComponent
{
    public BoolParameter Enabled = new(true, true);
    /// <summary>Whether there are wide flares; the third number asks for narrower ones, the second for those close to the light.</summary>
    public MinFloatParameter intensity1 = new(0.8f, 0, true), intensity3 = new(0.6f, 0, true), intensity2 = new(0.3f, 0, true);
    public ClampedIntParameter PCCycle = new(4, 1, 7, true), PCDownSample = new(4, 1, 4, true);
    public ClampedFloatParameter horizontalBlur = new(2.4f, 0, 5, true), verticalBlur = new(0.01f, 0.001f, 2, true), depthBias = new(0.7f, 0.01f, 2, true);

    public bool IsActive() => Enabled.Overridden && intensity1.Value > 0;
}
