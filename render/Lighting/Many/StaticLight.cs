namespace Halvor.Rendering;

/// <summary>One of the few large lights of a scene that shine on everything in their range, and less so the nearer the camera is.</summary>
public sealed class StaticLight : VeltBehaviour
{
    /// <summary>Metres from the camera at which it begins to fade, and those at which only <see cref="targetStrength"/> is left.</summary>
    [SerializeField] float startCrossDistance = 200, endCrossDistance = 100;
    [SerializeField] float targetStrength = 0.5f;
    int cullingMask_;

    public Light? Light { get; private set; }

    protected override void Awake()
    {
        Light = GetComponent<Light>();
        cullingMask_ = Light is { CullingMask: not 0 and var mask } ? mask : -1;
    }

    protected override void OnEnable()
    {
        if (Light is not { } light)
            return;
        light.CullingMask = 0;
        MultiLightManager.Instance.AddStaticLight(this);
    }

    protected override void OnDisable()
    {
        MultiLightManager.Instance.RemoveStaticLight(this);
        if (Light is { } light && light)
            light.CullingMask = cullingMask_;
    }

    /// <summary>The share of its light that is left.</summary>
    public float CalFade(float distance) =>
        1 + (targetStrength - 1) * Mathf.Clamp01((distance - startCrossDistance) / (endCrossDistance - startCrossDistance));
}
