namespace Halvor.Rendering;

/// <summary>
/// Belongs to a lamp of which a scene has many. While the <see cref="MultiLightPass"/> runs, it looks after them; otherwise they are
/// lights like any other.
/// </summary>
public sealed class MultiLight : VeltBehaviour
{
    [SerializeField] MultiLightLayer lightLayer = MultiLightLayer.CommonScene;
    /// <summary>Shines on the lowest grade too.</summary>
    [SerializeField] bool isGridLow;
    /// <summary>Goes before nearer ones.</summary>
    [SerializeField] LightType type;
    /// <summary>Casts shadows while few others do. The engine keeps it, to know what stands in its light.</summary>
    [SerializeField] bool isCastShadow;

    public Light? Light { get; private set; }
    public MultiLightLayer Layer => lightLayer;
    public bool IsGridLow => isGridLow;
    public bool IsCastShadow => isCastShadow;
    public bool IsFar => type == LightType.Far;

    protected override void OnEnable()
    {
        Light = GetComponent<Light>();
        MultiLightManager.Instance.AddLight(this);
    }

    protected override void OnDisable() => MultiLightManager.Instance.RemoveLight(this);
}
