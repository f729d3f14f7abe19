namespace Halvor.Rendering;

/// <summary>How much light things throw on each other.</summary>
public sealed class ZScreenSpaceGlobalIlluminationVolume : VolumeComponent, IVolumeComponent
{
    public ClampedFloatParameter SSGIIntensity = new(0, 0, 2, true);
    /// <summary>What is darker throws less.</summary>
    public ClampedFloatParameter SSGIThreshold = new(0.293f, 0, 1);
    /// <summary>The share that reaches what the sun shines on already.</summary>
    public ClampedFloatParameter SSGIMinValue = new(0.5f, 0, 1, true);
    /// <summary>Near and far things don't mix at all.</summary>
    public BoolParameter SSGIDownsampleFullSeparate = new(false);

    public bool IsActive() => SSGIIntensity.Value > 0;
}
