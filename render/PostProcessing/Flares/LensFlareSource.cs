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
    /// <summary>In how many places that is looked at.</summary>
    public int sampleCount = 16;
    /// <summary>So many free ones are enough for all of the light; 0 for all.</summary>
    public int attenuationSampleCount;
    /// <summary>Also while the light is beside the picture.</summary>
    public bool allowOffScreen;
    /// <summary>Weaker for who stands beside its cone of light.</summary>
    public bool attenuationByLightShape;
    /// <summary>Shows its own hour of the day.</summary>
    public bool customFlareTime;
    public float flareTime = 12;
    /// <summary>Stands in for the sun: the flare is where this light would come from, as strong as is said here. Only the first source decides for all.</summary>
    public bool fakeFlare;
    public Vector3 fakeFlareDirection = new(0, -1, 0);
    public float fakeFlareIntensity = 1;

    /// <summary>The one that speaks for the sun.</summary>
    public static LensFlareSource? Sun => ZLensFlareRenderPass.Sources is [{ } first, ..] ? first : null;

    /// <summary>The lamp at the same place.</summary>
    internal Light? Lamp { get; private set; }
    /// <summary>Share of the day by which its reflections change, or null for the present hour.</summary>
    internal float? OwnTime => fakeFlare || customFlareTime ? flareTime / 24 : null;

    protected override void OnEnable()
    {
        Lamp = GetComponent<Light>();
        ZLensFlareRenderPass.Sources.Add(this);
    }

    protected override void OnDisable() => ZLensFlareRenderPass.Sources.Remove(this);
}
