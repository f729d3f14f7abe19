/*
 * Gives each lamp that MultiLightManager has chosen a slice of one texture array and draws the
 * depth of what stands in its light there. OnSetup looks for the chosen lamps among the visible
 * ones and notes their matrices, Draw then fills the slices and publishes matrices, size and count
 * for the shaders, and OnCleanup takes the count back. A lamp's place in the chosen list is its
 * slot, and the same slot picks its slice, its matrix and its entry in the slice data.
 */
namespace Halvor.Rendering;

/// <summary>Draws the shadows of the few lamps nearby that cast some.</summary>
public sealed class ShadowAdditionalPass : ZScriptableRendererPassSingleton<ShadowAdditionalPass>
{
    const string k_ShadowmapTextureName = "_AdditionalShadowmapTextureArray";
    const int k_ShadowmapMapSize = 512, k_ShadowmapBufferBits = 16;
    /// <summary>
    /// Sizes the texture array and both arrays below, so the list of chosen lamps may not be longer
    /// than this.
    /// </summary>
    internal const int k_MaxAdditionalShadowCount = 4;

    static readonly int texture = Shader.PropertyId(k_ShadowmapTextureName), matrices = Shader.PropertyId("_AdditionalLightWorldToShadow"), size = Shader.PropertyId("_AdditionalShadowMapSize"),
        count = Shader.PropertyId("_AdditionalShadowLightCount"), direction = Shader.PropertyId("_LightDirection");

    /// <summary>
    /// VisibleLight is the place among the culled lights, which the draw settings ask for; Slot is
    /// the place in the arrays here.
    /// </summary>
    readonly List<(int VisibleLight, int Slot)> m_ShadowLightingIndexs = [];
    readonly ZShadowSliceData[] m_ShadowSliceData = new ZShadowSliceData[k_MaxAdditionalShadowCount];
    readonly Matrix4x4[] m_ShadowMatrices = new Matrix4x4[k_MaxAdditionalShadowCount];
    RenderTexture? m_ShadowmapTexture;

    public override bool OnInitialize()
    {
        MultiLightManager.Instance.SetNeedRefresh();
        m_ShadowmapTexture = ZShadowUtils.CreateShadowTextureArray(k_ShadowmapTextureName, k_ShadowmapMapSize, k_ShadowmapMapSize, k_ShadowmapBufferBits, k_MaxAdditionalShadowCount);
        Shader.SetGlobalTexture(texture, m_ShadowmapTexture);
        // Also while no such lamp is in view: all that is seen would need other programs whenever one comes or goes.
        Shader.EnableKeyword(ZShaderKeywordStrings.AdditionalLightShadows);
        return true;
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        if (renderer.IsFullScreenUI || !MultiLightPass.IsRuntimeActive)
            return false;
        // Added to the options that are set already, because the culling results made from them
        // serve OnSetup and Draw.
        cullingParameters.Options |= CullingOptions.ShadowCasters;
        return true;
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        m_ShadowLightingIndexs.Clear();
        var chosen = MultiLightManager.Instance.AdditionalShadowLights;
        var lights = renderingData.lightData.visibleLights;
        for (var i = 0; i < lights.Count && chosen.Count > 0; i++)
        {
            // IndexOf gives -1 for a lamp that was not chosen, and it is skipped. With A and B
            // chosen and the sun, B and A visible, the list becomes (1, 1), (2, 0).
            if (lights[i] is not { Type: VeltEngine.LightType.Spot, Light: { } light } || chosen.IndexOf(light) is not (>= 0 and var slot))
                continue;
            ref var slice = ref m_ShadowSliceData[slot];
            // Nothing may stand in its light: then the map has to be cleared all the same.
            ZShadowUtils.ExtractSpotLightMatrix(renderingData.cullResults, i, out slice.shadowTransform, out slice.viewMatrix, out slice.projectionMatrix, out slice.splitData);
            m_ShadowMatrices[slot] = slice.shadowTransform;
            m_ShadowLightingIndexs.Add((i, slot));
        }
        isConfigureSuccess = m_ShadowLightingIndexs.Count > 0;
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // A global value outlasts the pass that set it, so an earlier direction would otherwise
        // still hold while these slices are drawn.
        cmd.SetGlobalVector(direction, default);
        foreach (var (light, slot) in m_ShadowLightingIndexs)
        {
            ref readonly var slice = ref m_ShadowSliceData[slot];
            cmd.SetRenderTarget(new RenderTargetId(m_ShadowmapTexture, 0, slot));
            var settings = new ShadowDrawingSettings(renderingData.cullResults, light, CullingProjection.Perspective) { Split = slice.splitData };
            ZShadowUtils.RenderShadowSliceNoOffset(cmd, settings, slice.projectionMatrix, slice.viewMatrix);
        }
        cmd.SetGlobalMatrices(matrices, m_ShadowMatrices);
        // One texel as a share of the side, 1 / 512 = 0.001953125, then the side in texels.
        cmd.SetGlobalVector(size, new Vector4(1f / k_ShadowmapMapSize, 1f / k_ShadowmapMapSize, k_ShadowmapMapSize, k_ShadowmapMapSize));
        cmd.SetGlobalFloat(count, m_ShadowLightingIndexs.Count);
        // The slices were drawn with the lamps' matrices, so what follows needs the camera's own
        // again, the inverse ones too.
        ZScriptableRenderer.SetCameraMatrices(cmd, renderingData.cameraData, setInverseMatrices: true);
    }

    /// <summary>
    /// No list has a count below 0, so -1 cannot be taken for a number of lamps.
    /// </summary>
    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => cmd.SetGlobalFloat(count, -1);

    public override void OnDispose()
    {
        Shader.DisableKeyword(ZShaderKeywordStrings.AdditionalLightShadows);
        m_ShadowmapTexture?.Release();
        m_ShadowmapTexture = null;
    }
}
