namespace Halvor.Rendering;

/// <summary>Goes back to the camera's attachments after passes that drew elsewhere.</summary>
public sealed class ZResumeRenderTargetPass : ZScriptableRendererPass
{
    [SerializeField] ZLoadRenderTargetSettings m_Settings = new();

    // What is bound when the pass's turn comes is not known yet.
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => ZGBufferPass.IsRuntimeActive;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (!m_Settings.loadColor && !m_Settings.loadDepth && m_Settings.loadClearFlag == 0)
            return;
        if (m_Settings.loadColor || m_Settings.loadDepth)
            ZScriptableRenderer.SetActiveRenderTarget(cmd, m_Settings.loadColor ? renderer.cameraColorTarget : renderer.cameraDepthTarget,
                m_Settings.loadDepth ? renderer.cameraDepthTarget : renderer.cameraColorTarget, m_Settings.loadClearFlag, m_Settings.storeClearFlag);
        if (m_Settings.loadClearFlag != 0)
            cmd.Clear(m_Settings.loadClearFlag, Color.Black);
    }
}
