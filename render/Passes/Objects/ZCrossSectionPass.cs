/*
 * Draws chosen opaque objects into a depth texture of its own and publishes that texture for
 * shaders. OnSetup and Draw replace those of ZDrawObjectsPass without calling them, so the base
 * pass's state block, matrix reset and choice of queues play no part here.
 */
namespace Halvor.Rendering;

/// <summary>Keeps the depth of chosen solid things apart, so that shaders can cut others open there. It helps to build scenes: where a game plays, it rests.</summary>
public sealed class ZCrossSectionPass : ZDrawObjectsPass
{
    const int DepthBits = 32;

    readonly ZRenderTargetHandle m_CrossSectionAttachment = new("_CrossSectionAttachment");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => !Application.IsPlaying;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (isSettingsDirty)
            InitTagIdList();
        Take(cmd, m_CrossSectionAttachment.id, renderingData.cameraData.cameraTargetDescriptor with { Format = GraphicsFormat.None, Srgb = false, DepthBits = DepthBits }, FilterMode.Point);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var depth = m_CrossSectionAttachment.Identifier();
        // The current colour targets stay bound beside the new depth, so the clear has to leave
        // colour out or the picture would be lost.
        cmd.SetRenderTargets(ZScriptableRenderer.currentColorAttachments, depth);
        cmd.Clear(ClearFlag.All & ~ClearFlag.Color, default);
        if (m_ShaderTagIdList.Count > 0)
        {
            var filter = Settings.filterSettings;
            cmd.DrawRenderers(renderingData.cullResults, MakeDrawingSettings(ref renderingData, renderingData.cameraData.defaultOpaqueSortFlags),
                new FilteringSettings { Queue = RenderQueueRange.Opaque, LayerMask = filter.LayerMask, RenderingLayerMask = (uint)filter.RenderingLayerMask });
        }
        cmd.SetGlobalTexture(m_CrossSectionAttachment.id, depth);
        ZScriptableRenderer.Rebind(cmd);
    }

    /// <summary>Nothing is drawn unless it is named.</summary>
    protected override void InitTagIdList()
    {
        // Unlike in the base class, an empty or null list of names brings no default tags. Draw
        // then only clears the depth, and shaders get a texture without objects.
        m_ShaderTagIdList.Clear();
        foreach (var name in Settings.filterSettings.PassNames ?? [])
            m_ShaderTagIdList.Add(new ShaderTag(name));
    }
}
