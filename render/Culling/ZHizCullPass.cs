/*
 * Supplies ZHizCull with its shader and depth bias, and lets it ask again in each Draw.
 * OnConfigure decides whether culling can run, and isHizCulled_ remembers that, so the old answers
 * are dropped once when culling ends and not in every frame after.
 */
namespace Halvor.Rendering;

/// <summary>Asks the graphics device which of the scene's boxes are hidden, as soon as it has answered the last question.</summary>
public sealed class ZHizCullPass : ZScriptableRendererPassSingleton<ZHizCullPass>
{
    [SerializeField] ComputeShader? m_HizCullCompute;
    [SerializeField] float m_HizDepthBias;
    [SerializeField] bool m_EnableFrustumCull;
    bool isHizCulled_;

    public bool enableFrustumCull => m_EnableFrustumCull;

    public override bool OnInitialize()
    {
        if (m_HizCullCompute is null)
        {
            ZDebug.LogError("HizCull compute shader is null");
            return false;
        }
        ZHizCull.Instance.SetComputeShader(m_HizCullCompute);
        return true;
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        // Other cameras leave before any state changes; otherwise they would discard what was
        // found for the camera that has the map.
        if (!ZHizMapPass.IsFor(cameraData))
            return false;
        var culls = ZHizMapPass.Runs && !renderer.IsExtendRenderScale;
        if (!culls)
            ForgetHidden();
        ZHizCull.Instance.HizDepthBias = m_HizDepthBias;
        return isHizCulled_ = culls;
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Comes before Update: dropping a question that included shadows also clears the pending
        // mark, so a new one can go out at once.
        if (!ZHizShadowMaskPass.Runs)
            ZHizCull.Instance.ResetShadowCulling();
        ZHizCull.Instance.Update(cmd);
    }

    public override void OnDispose() => ForgetHidden();

    /// <summary>No further answer will show what the last one hid.</summary>
    void ForgetHidden()
    {
        if (isHizCulled_)
            ZHizCull.Instance.ResetCulling();
        isHizCulled_ = false;
    }
}
