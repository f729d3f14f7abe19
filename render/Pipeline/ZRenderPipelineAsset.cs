namespace Halvor.Rendering;

/// <summary>Settings of the whole pipeline and the one renderer that draws with them.</summary>
public sealed partial class ZRenderPipelineAsset : RenderPipelineAsset
{
    public const float k_MinRenderScale = 0.1f, k_MaxRenderScale = 2;

    [SerializeField] ZScriptableRendererData? m_RendererData;
    [SerializeField] bool m_ForceOpaqueOrder = true;
    [SerializeField] bool m_SupportsHDR = true;
    [SerializeField] float m_RenderScale = 1;
    [SerializeField] bool m_UseSRPBatcher = true;
    [SerializeField] bool m_SupportsDynamicBatching;
    [SerializeField] bool m_MixedLightingSupported = true;
    [SerializeField] bool m_ShowGizmosInGameView;
    ZScriptableRenderer? m_Renderers;
    bool missingDataReported;

    /// <summary>Sorts solid things from front to back also where the device would not need it.</summary>
    public bool forceOpaqueOrder { get => m_ForceOpaqueOrder; set => m_ForceOpaqueOrder = value; }
    public bool supportsHDR { get => m_SupportsHDR; set => m_SupportsHDR = value; }
    /// <summary>Size of the inner picture as a share of the camera's.</summary>
    public float renderScale { get => m_RenderScale; set => m_RenderScale = Math.Clamp(value, k_MinRenderScale, k_MaxRenderScale); }
    public bool useSRPBatcher { get => m_UseSRPBatcher; set => m_UseSRPBatcher = value; }
    public bool supportsDynamicBatching { get => m_SupportsDynamicBatching; set => m_SupportsDynamicBatching = value; }
    public bool supportsMixedLighting => m_MixedLightingSupported;
    public bool ShowGizmosInGameView => m_ShowGizmosInGameView;

    public ZScriptableRendererData? scriptableRendererData { get => m_RendererData; set => m_RendererData = value; }

    /// <summary>Made when it is first needed, and again after its data changed.</summary>
    public ZScriptableRenderer? scriptableRenderer
    {
        get
        {
            if (m_RendererData is not { } data || !data)
            {
                if (!missingDataReported)
                    ZDebug.LogError("Default renderer is missing from the current Pipeline Asset.");
                missingDataReported = true;
                return null;
            }
            if (data.isInvalidated || m_Renderers == null)
                CreateRenderers();
            return m_Renderers;
        }
    }

    protected override RenderPipeline CreatePipeline()
    {
        CreateRenderers();
        return new ZRenderPipeline();
    }

    protected override void OnValidate() => DisposeRenderer();
    protected override void OnDisable() => DisposeRenderer();

    void CreateRenderers()
    {
        DisposeRenderer();
        m_Renderers = m_RendererData?.InternalCreateRenderer();
    }

    void DisposeRenderer()
    {
        m_Renderers?.Dispose();
        m_Renderers = null;
    }
}
