/*
 * Turns one lamp into a light for characters only, using its Light component as a store for
 * intensity, range and colour. Awake claims the static Instance, and OnEnable then switches that
 * Light off and remembers it. UpdateVolume writes the blended CharacterLightVolume into the store
 * and hands it to ZGlobalParamsPass. OnDisable gives the lamp back to ordinary lighting, and
 * OnDestroy frees the slot.
 */
namespace Halvor.Rendering;

/// <summary>Makes the lamp that it stands on one for characters only. There is one of these at a time; the newest counts.</summary>
public sealed class CharacterLight : VeltBehaviour
{
    Light? light_;

    public static CharacterLight? Instance { get; private set; }

    public Light? PointLight => light_;
    public bool LightState { get; private set; }

    protected override void Awake()
    {
        if (Instance is { } older && older)
            Destroy(older);
        Instance = this;
    }

    protected override void OnEnable()
    {
        // Without a Light beside it, or when another one holds the slot, light_ is not set here,
        // and while it is null the setters below do nothing.
        if (ReferenceEquals(Instance, this) && GetComponent<Light>() is { } light)
            (light_ = light).Enabled = false;
    }

    protected override void OnDisable()
    {
        if (!ReferenceEquals(Instance, this) || light_ is not { } light)
            return;
        if (light)
            light.Enabled = true;
        ZGlobalParamsPass.Instance?.UpdateCharacterLight(false, light);
    }

    protected override void OnDestroy()
    {
        // An older one may be destroyed after a newer one took the slot, and must not empty it
        // then.
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    /// <summary>
    /// Sets the flag alone and sends nothing. UpdateVolume overwrites it with the volume's Enable
    /// before it passes the state on.
    /// </summary>
    public void ForceEnable(bool enable) => LightState = enable;

    public void SetLight(bool active, float intensity)
    {
        LightState = active;
        SetLightIntensity(intensity);
    }

    public void SetLight(bool active, float intensity, float range)
    {
        SetLight(active, intensity);
        SetRange(range);
    }

    public void SetLight(bool active, float intensity, float range, Color color)
    {
        SetLight(active, intensity, range);
        SetLightColor(color);
    }

    public void SetLightIntensity(float intensity) => light_?.Intensity = intensity;
    public void SetRange(float range) => light_?.Range = range;
    public void SetLightColor(Color color) => light_?.Color = color;

    public void SetProp(float intensity, float range, Color color)
    {
        SetLightIntensity(intensity);
        SetRange(range);
        SetLightColor(color);
    }

    /// <summary>Volumes have the last word.</summary>
    public static void UpdateVolume()
    {
        if (Instance is not { light_: { } light } present)
            return;
        var volume = ZScriptableRendererPass.FetchVolume<CharacterLightVolume>();
        present.SetLight(volume.Enable.Value, volume.Intensity.Value, volume.Range.Value, volume.LightColor.Value);
        ZGlobalParamsPass.Instance?.UpdateCharacterLight(present.LightState, light);
    }
}
