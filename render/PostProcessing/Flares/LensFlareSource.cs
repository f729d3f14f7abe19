namespace Halvor.Rendering;

/// <summary>Lets a light flare. Where the scene's light is a sun, the flare is the sun's unless it is bound to its place.</summary>
public sealed class LensFlareSource : VeltBehaviour
{
    public LensFlareData? data;
    public bool pointFlare;
    public float intensity = 1, scale = 1, maxAttenuationDistance = 100, maxAttenuationScale = 100;
    public KeyframeCurve distanceAttenuation = new([]), scaleByDistance = new([]);
    public bool useOcclusion = true;
    /// <summary>Share of the picture around the light that has to be free.</summary>
    public float occlusionRadius = 0.02f;

    protected override void OnEnable() => ZLensFlareRenderPass.Sources.Add(this);
    protected override void OnDisable() => ZLensFlareRenderPass.Sources.Remove(this);
}
