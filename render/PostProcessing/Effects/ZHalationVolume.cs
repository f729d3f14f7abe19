namespace Halvor.Rendering;

/// <summary>Light that spills over the whole picture from one side.</summary>
public sealed class ZHalationVolume : VolumeComponent, IVolumeComponent
{
    public Vector4Parameter Position = new(new Vector4(0.5f, 0.5f, 0, 1), true), LightParms = new(new Vector4(0, 1, 0.5f, 1), true);
    public ColorParameter LightColor = new(Color.White, overridden: true), SkyColor = new(Color.Black, overridden: true);

    public bool IsActive() => LightParms.Value.X > 0;
}
