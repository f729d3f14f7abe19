/*
 * Takes the camera's textures in OnSetup and makes them the renderer's targets; Draw then binds
 * and clears them. Without a separate depth texture, the colour texture carries the depth bits and
 * its identifier stands for both.
 */
namespace Halvor.Rendering;

/// <summary>Makes the inner picture of a camera, binds it and clears it.</summary>
public sealed class ZCreateRenderTargetPass : ZScriptableRendererPassSingleton<ZCreateRenderTargetPass>
{
    const int k_DepthStencilBufferBits = 32;

    /// <summary>Depth gets a target of its own, which others can read while the colour is drawn into.</summary>
    [SerializeField] bool m_CreateDepthRenderTarget = true;
    readonly ZRenderTargetHandle m_CameraColorAttachment = new("_CameraColorAttachment"), m_CameraDepthAttachment = new("_CameraDepthAttachment");

    public bool createDepthRenderTarget => m_CreateDepthRenderTarget;
    public int cameraColorTarget => m_CameraColorAttachment.id;
    public int cameraDepthTarget => m_CameraDepthAttachment.id;
    public RenderTargetId cameraColorTargetIdentifier => m_CameraColorAttachment.Identifier();

    RenderTargetId Depth => m_CreateDepthRenderTarget ? m_CameraDepthAttachment.Identifier() : cameraColorTargetIdentifier;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => true;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Only one texture gets the 32 depth bits: the colour has 0 when depth is separate, and 32
        // when it is not.
        var descriptor = renderingData.cameraData.cameraTargetDescriptor with { DepthBits = m_CreateDepthRenderTarget ? 0 : k_DepthStencilBufferBits };
        Take(cmd, m_CameraColorAttachment.id, descriptor);
        // Point filtering keeps depths apart; a mean of two neighbours would belong to neither
        // surface.
        if (m_CreateDepthRenderTarget)
            Take(cmd, m_CameraDepthAttachment.id, descriptor with { Format = GraphicsFormat.None, Srgb = false, DepthBits = k_DepthStencilBufferBits }, FilterMode.Point);
        // Needed anew at each setup, because ZSobelOutlineFinalPass.Draw can put its own texture
        // in the colour's place.
        renderer.SetCameraRenderTarget(cameraColorTargetIdentifier, Depth);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ZScriptableRenderer.SetActiveRenderTarget(cmd, cameraColorTargetIdentifier, Depth, ClearFlag.All);
        // The depth name is bound in either case; without a separate texture it leads to the
        // colour attachment.
        cmd.SetGlobalTexture(m_CameraDepthAttachment.id, Depth);
        // The sky covers what nothing else does.
        cmd.Clear(ZSkyBoxPass.Runs ? ClearFlag.All & ~ClearFlag.Color : ClearFlag.All, renderingData.cameraData.camera.Background.Linear);
    }
}
