namespace Halvor.Rendering;

/// <summary>Settings of a plain depth of field, which profiles may hold. The passes go by <see cref="ZDofVolume"/>.</summary>
public sealed class ZVeltDepthOfField : VolumeComponent, IVolumeComponent
{
    public DepthOfFieldModeParameter mode = new(DepthOfFieldMode.Off);
    public MinFloatParameter gaussianStart = new(10, 0), gaussianEnd = new(30, 0);
    public ClampedFloatParameter gaussianMaxRadius = new(1, 0.5f, 1.5f);
    public BoolParameter highQualitySampling = new(false);
    public MinFloatParameter focusDistance = new(10, 0.1f);
    public ClampedFloatParameter aperture = new(5.6f, 1, 32), focalLength = new(50, 1, 300);
    public ClampedIntParameter bladeCount = new(5, 3, 9);
    public ClampedFloatParameter bladeCurvature = new(1, 0, 1), bladeRotation = new(0, -180, 180);

    public bool IsActive() => mode.Value != DepthOfFieldMode.Off;
}
