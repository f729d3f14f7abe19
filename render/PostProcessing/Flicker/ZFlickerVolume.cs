namespace Halvor.Rendering;

/// <summary>The picture in two colours before a sky of a third, as in the moment of a blow.</summary>
public sealed class ZFlickerVolume : VolumeComponent, IVolumeComponent
{
    public ColorParameter skyColor = new(Color.Black, hdr: true), whiteColor = new(Color.White, hdr: true), blackColor = new(Color.Black, hdr: true);
    /// <summary>How bright something has to be to count as white, and how soft the edge is.</summary>
    public ClampedFloatParameter min = new(0.5f, 0, 1), width = new(0.001f, 0, 0.1f);
    public BoolParameter onlySky = new(false, true), flip = new(false, true), isEnabled = new(false, true);

    /// <summary>The following count.</summary>
    public BoolParameter isConfig = new(false, true);
    public TextureParameter warpTex = new(null, true);
    public Vector4Parameter warpTex_ST = new(new Vector4(1, 1), true);
    public ClampedFloatParameter warpIntensity = new(0.5f, 0, 1, true);
    public BoolParameter usePolaruv0 = new(false, true);
    public Vector4Parameter polarPrams0 = new(default, true);
    public TextureParameter skyTex = new(null, true);
    public Vector4Parameter skyTex_ST = new(new Vector4(1, 1), true);
    public BoolParameter usePolaruv1 = new(false, true);
    public Vector4Parameter polarPrams1 = new(default, true);

    public bool IsActive() => isEnabled.Value;
}
