/*
 * Filters the culled objects by layer, queue and distance and draws them with the passes named in
 * the settings. OnSetup prepares the filter, state block and drawing settings that Draw uses, so
 * it has to run first. Subclasses step in through BeforeDraw, AfterDraw, FarthestFor,
 * TagOnAllLayers and InitTagIdList.
 */
namespace Halvor.Rendering;

/// <summary>Draws the visible objects that its filter lets through into whatever is bound.</summary>
public class ZDrawObjectsPass : ZScriptableRendererPass
{
    static readonly ShaderTag[] defaultTags = [ShaderTag.Unlit, ShaderTag.Forward, ShaderTag.ForwardOnly, ShaderTag.LegacyForward];

    /// <summary>Full-screen passes before it may have left other matrices.</summary>
    [SerializeField] bool resetVPMatrix;
    [SerializeField] ZDrawObjectsPassSettings m_Settings = new();
    protected readonly List<ShaderTag> m_ShaderTagIdList = [];
    FilteringSettings m_FilterSettings;
    DrawingSettings m_DrawingOpaqueSettings, m_DrawingTransparentSettings;
    RenderStateBlock m_RenderStateBlock;

    public ZDrawObjectsPassSettings Settings => m_Settings;

    /// <summary>Passes of materials that the filter's layers do not hold back.</summary>
    protected virtual ShaderTag? TagOnAllLayers => null;

    /// <summary>Metres from the camera.</summary>
    protected virtual float FarthestFor(in ZCameraData camera) => float.MaxValue;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => true;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Tags, filter and state block are kept until the settings change. The Queue given here is
        // only a start value, since the private Draw replaces it before each draw.
        if (isSettingsDirty)
        {
            InitTagIdList();
            var filter = m_Settings.filterSettings;
            m_FilterSettings = new FilteringSettings { Queue = RenderQueueRange.Opaque, LayerMask = filter.LayerMask, RenderingLayerMask = (uint)filter.RenderingLayerMask, TagOnAllLayers = TagOnAllLayers };
            m_RenderStateBlock = MakeStateBlock();
        }
        // Distance and sorting can differ between cameras, so they are set anew on each call, the
        // drawing settings only for the queues in use.
        m_FilterSettings.Farthest = FarthestFor(renderingData.cameraData);
        var queues = m_Settings.filterSettings.RenderQueueRange;
        if ((queues & ERenderQueueRange.Opaque) != 0)
            m_DrawingOpaqueSettings = MakeDrawingSettings(ref renderingData, renderingData.cameraData.defaultOpaqueSortFlags);
        if ((queues & ERenderQueueRange.Transparent) != 0)
            m_DrawingTransparentSettings = MakeDrawingSettings(ref renderingData, SortFlags.CommonTransparent);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // BeforeDraw comes first because a subclass may change targets or matrices in it. With
        // resetVPMatrix on, the camera's own matrices then replace any it has set.
        BeforeDraw(cmd, ref renderingData, renderer);
        cmd.SetGlobalVector(ZShaderPropertyId.scaleBiasRt, renderingData.cameraData.IsCameraProjectionMatrixFlipped() ? new Vector4(-1, 1, -1, 1) : new Vector4(1, 0, 1, 1));
        if (resetVPMatrix)
            cmd.SetViewProjection(renderingData.cameraData.camera.WorldToCamera, renderingData.cameraData.camera.Projection);
        var queues = m_Settings.filterSettings.RenderQueueRange;
        // Transparent things blend with what is already there, so the opaque ones have to be drawn
        // first. A filter with both flags draws twice, one with neither draws nothing.
        if ((queues & ERenderQueueRange.Opaque) != 0)
            Draw(cmd, renderingData.cullResults, m_DrawingOpaqueSettings, RenderQueueRange.Opaque);
        if ((queues & ERenderQueueRange.Transparent) != 0)
            Draw(cmd, renderingData.cullResults, m_DrawingTransparentSettings, RenderQueueRange.Transparent);
        AfterDraw(cmd, ref renderingData, renderer);
    }

    public override void OnDispose() => m_ShaderTagIdList.Clear();

    protected virtual void InitTagIdList()
    {
        // Clearing first keeps tags from piling up when the settings change again. Named passes
        // replace the default tags and do not add to them; an empty array counts like null.
        m_ShaderTagIdList.Clear();
        if (m_Settings.filterSettings.PassNames is { Length: > 0 } names)
            foreach (var name in names)
                m_ShaderTagIdList.Add(new ShaderTag(name));
        else
            m_ShaderTagIdList.AddRange(defaultTags);
    }

    protected virtual void BeforeDraw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) { }
    protected virtual void AfterDraw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) { }

    void Draw(CommandList cmd, CullingResults seen, in DrawingSettings drawing, RenderQueueRange queue)
    {
        // Both queues share one filter, so its queue must be set right before each draw.
        m_FilterSettings.Queue = queue;
        cmd.DrawRenderers(seen, drawing, m_FilterSettings, m_RenderStateBlock);
    }

    protected DrawingSettings MakeDrawingSettings(ref ZRenderingData renderingData, SortFlags order)
    {
        var settings = CreateDrawingSettings(m_ShaderTagIdList, ref renderingData, order);
        settings.OverrideMaterial = m_Settings.overrideMaterial;
        settings.OverridePass = m_Settings.overrideMaterialPassIndex;
        return settings;
    }

    RenderStateBlock MakeStateBlock()
    {
        var block = m_Settings.stencilSettings.StateBlock;
        if (m_Settings.overrideDepthState)
        {
            // The mask tells which states the block overrides, so the Depth bit has to go with the
            // new depth state. Without overrideDepthState the block holds just what the stencil
            // settings gave.
            block.Mask |= RenderStateMask.Depth;
            block.Depth = new DepthState(m_Settings.enableWrite, m_Settings.depthCompareFunction);
        }
        return block;
    }
}
