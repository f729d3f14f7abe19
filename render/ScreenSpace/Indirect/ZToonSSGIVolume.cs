namespace Halvor.Rendering;

/// <summary>Settings that profiles may hold for another way of thrown light. No pass draws it.</summary>
public sealed class ZToonSSGIVolume : VolumeComponent, IVolumeComponent
{
    public ClampedFloatParameter BlurRadius = new(1.5f, 1, 2, true), DissolveStart = new(0, 0, 1000, true), DissolveRange = new(100, 0, 1000, true), Instensity = new(0, 0, 2, true),
        Saturation = new(0.2f, 0, 1, true), LightingScales = new(1, 0, 1, true), DarkScales = new(2, 1, 10, true), DarkThresh = new(3, 1, 100, true);

    public bool IsActive() => Instensity.Value > 0;
}
