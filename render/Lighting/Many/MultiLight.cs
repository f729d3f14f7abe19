namespace Halvor.Rendering;

/// <summary>
/// Belongs to a lamp of which a scene has many. While the <see cref="MultiLightPass"/> runs, it looks after them; otherwise they are
/// lights like any other. A lamp that moves or changes needs a <see cref="MultiLightWatcher"/> as well.
/// </summary>
public sealed class MultiLight : VeltBehaviour
{
    [SerializeField] MultiLightLayer lightLayer = MultiLightLayer.CommonScene;
    /// <summary>Shines on the lowest grade too.</summary>
    [SerializeField] bool isGridLow;
    /// <summary>Casts shadows while few others do. The engine keeps it, to know what stands in its light.</summary>
    [SerializeField] bool isCastShadow;
    /// <summary>Far ones go before nearer ones.</summary>
    [SerializeField] LightType type;
    /// <summary>Metres from which it is seen where parts of the view have lists of their lamps.</summary>
    [SerializeField] float maxDistance = 128;
    /// <summary>How quickly its light falls off towards its range.</summary>
    [SerializeField] float falloffExponent = 4;
    [SerializeField] float specularScale = 1;
    /// <summary>Falls off as light does, in place of the exponent.</summary>
    [SerializeField] bool inverseSquared;
    [SerializeField] bool IsReflection = true;
    int cullingMask_;

    public Light? Light { get; private set; }
    public MultiLightLayer Layer => lightLayer;
    public bool IsGridLow => isGridLow;
    public bool IsCastShadow => isCastShadow;
    public bool IsFar => type == LightType.Far;
    public float MaxDistance => maxDistance;
    public float FalloffExponent => inverseSquared ? 0 : falloffExponent;
    public float SpecularScale => specularScale;
    public bool IsReflected => IsReflection;

    /// <summary>Its place among the records of the manager; -1 while it has none.</summary>
    internal int InfoIndex { get; set; } = -1;

    protected override void Awake()
    {
        Light = GetComponent<Light>();
        cullingMask_ = Light is { CullingMask: not 0 and var mask } ? mask : -1;
    }

    protected override void OnEnable()
    {
        if (Light is not null)
            MultiLightManager.Instance.AddLight(this);
    }

    protected override void OnDisable()
    {
        MultiLightManager.Instance.RemoveLight(this);
        LeaveToEngine(true);
    }

    /// <summary>Changes how a common lamp fades, and whether water and floors show it.</summary>
    public void Set(float distance, float exponent, bool isReflected)
    {
        (type, maxDistance, falloffExponent, IsReflection) = (LightType.Common, distance, exponent, isReflected);
        MarkDirty();
    }

    public void MarkDirty() => MultiLightManager.Instance.MarkDirty(this);

    /// <param name="isSeen">the picture shows the part of the game that it belongs to</param>
    internal void LeaveToEngine(bool on, bool isSeen = true)
    {
        if (Light is not { } light || !light)
            return;
        light.Enabled = on || isCastShadow;
        light.CullingMask = light.Enabled && isSeen ? cullingMask_ : 0;
    }
}
