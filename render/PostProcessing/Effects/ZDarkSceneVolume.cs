namespace Halvor.Rendering;

/// <summary>Covers the scene with a colour, as strong as its alpha.</summary>
public sealed class ZDarkSceneVolume : VolumeComponent, IVolumeComponent
{
    public ColorParameter darkColor = new(new Color(1, 1, 1, 0), overridden: true);

    public bool IsActive() => darkColor.Value.A > 0;
}
