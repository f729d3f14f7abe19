namespace Halvor.Rendering;

/// <summary>Which passes draw the scene and the interface, in their order.</summary>
public sealed class ZScriptableRendererData : DataAsset
{
    public ShaderResources shaders = new();
    public MaterialResources materials = new();
    public TextureResources textures = new();
    /// <summary>Programs that are compiled while the game loads.</summary>
    public ShaderVariants? shaderVariants;
    public List<string> stripKeywords = [];
    public List<long> m_RendererPassMap = [], m_RendererPassMapUI = [];
    [SerializeField] List<ZScriptableRendererPass?> m_RendererPassList = [];
    [SerializeField] List<ZScriptableRendererPass?> m_RendererPassListUI = [];

    public List<ZScriptableRendererPass?> rendererPassList => m_RendererPassList;
    public List<ZScriptableRendererPass?> rendererPassListUI => m_RendererPassListUI;

    /// <summary>The renderer has to be made again.</summary>
    public bool isInvalidated { get; private set; } = true;

    public void SetDirty() => isInvalidated = true;

    public ZScriptableRenderer Create() => new(this);

    public ZScriptableRenderer InternalCreateRenderer()
    {
        isInvalidated = false;
        return Create();
    }
}
