namespace Halvor.Rendering;

/// <summary>Knows the lamps whose light is seen in the air, and those that wait for their shadows.</summary>
public sealed class VolumeLightMgr
{
    public static VolumeLightMgr Instance { get; } = new();

    public List<VolumeLightObject> ShadowLights { get; } = [];
    public List<VolumeLightObject> DeferredLights { get; } = [];

    public void AddRenderingLighting(VolumeLightObject volumeLight) => Add(DeferredLights, volumeLight);
    public void RemRenderingLighting(VolumeLightObject volumeLight) => DeferredLights.Remove(volumeLight);
    public void AddRenderingShadow(VolumeLightObject volumeLight) => Add(ShadowLights, volumeLight);
    public void RemRenderingShadow(VolumeLightObject volumeLight) => ShadowLights.Remove(volumeLight);

    static void Add(List<VolumeLightObject> lights, VolumeLightObject light)
    {
        if (!lights.Contains(light))
            lights.Add(light);
    }
}
