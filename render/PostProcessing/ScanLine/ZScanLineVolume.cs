namespace Halvor.Rendering;

/// <summary>A line of light that runs over the land into the distance.</summary>
public sealed class ZScanLineVolume : VolumeComponent, IVolumeComponent
{
    public ScanPosTypeParameter PositionType = new(ScanPosType.CamePosition, true);
    /// <summary>The share of its way that it has run.</summary>
    public ClampedFloatParameter LinePos = new(0, 0, 1, true);
    public MinFloatParameter MaxDistance = new(500, 0, true);
    public FloatParameter MaskRrange = new(1, true), SecondRange = new(0.3f, true), Interval = new(10, true);
    public ColorParameter LineColor = new(Color.White, true, true, true), OverlayColor = new(Color.White, true, true, true);
    public TextureParameter StyleTexture = new(null, true);

    public bool IsActive() => LinePos.Value > 0;
}
