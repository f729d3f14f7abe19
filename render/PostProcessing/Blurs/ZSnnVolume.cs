namespace Halvor.Rendering;

/// <summary>Smooths surfaces and keeps edges, as a painter does. A profile that has it switches it on.</summary>
public sealed class ZSnnVolume : VolumeComponent, IVolumeComponent
{
    /// <summary>Counts when a volume says anything of it.</summary>
    public BoolParameter Enabled = new(true, true);
    /// <summary>In pixels.</summary>
    public ClampedFloatParameter XOffsetSize = new(2.5f, 0, 10, true), YOffsetSize = new(2.5f, 0, 10, true);
    /// <summary>How much is painted before the eye and far away, and which difference of brightness is an edge there.</summary>
    public ClampedFloatParameter NearLerpWeight = new(0, 0, 1, true), NearMinThreshold = new(0.1f, 0, 1, true), FarLerpWeight = new(0.5f, 0, 1, true), FarMinThreshold = new(0.2f, 0, 1, true);
    /// <summary>Metres from the one to the other.</summary>
    public ClampedFloatParameter DistanceFade = new(80, 0, 1000, true);
    public ClampedFloatParameter FilterStrength = new(1, 0, 1, true);

    public bool IsActive() => Enabled.Overridden;
}
