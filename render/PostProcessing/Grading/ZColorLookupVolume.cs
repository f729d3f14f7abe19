namespace Halvor.Rendering;

/// <summary>A table of colours that a scene lays over its own.</summary>
public sealed class ZColorLookupVolume : VolumeComponent, IVolumeComponent
{
    public TextureParameter texture = new(null);
    public ClampedFloatParameter contribution = new(0, 0, 1);

    public bool IsActive() => contribution.Value > 0 && ValidateLUT();

    public bool ValidateLUT() => texture.Value;
}
