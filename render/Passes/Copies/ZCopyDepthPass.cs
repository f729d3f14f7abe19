/*
 * Writes the camera's depth into a one-channel float texture and publishes it as depthTexture. It
 * does so only for game cameras and while somebody is counted as a reader, so each Retain needs
 * its Release. OnSetup makes or keeps the texture, Draw fills it and binds the camera's targets
 * again. The texture lives across frames until the size changes or ClearDepthTexture is called.
 */
namespace Halvor.Rendering;

/// <summary>Keeps a copy of the depth that shaders can read while the depth itself is drawn into.</summary>
public sealed class ZCopyDepthPass : ZScriptableRendererPassSingleton<ZCopyDepthPass>
{
    static int readers;

    RenderTexture? m_DepthTexture;

    /// <summary>Somebody who is drawn among the last needs the copy from now on.</summary>
    public static void Retain() => readers++;
    public static void Release() => readers--;

    /// <summary>
    /// Even for a game camera there is no texture before the first OnSetup or after
    /// ClearDepthTexture.
    /// </summary>
    public RenderTargetId GetDepthTexture(CameraKind cameraType) => cameraType == CameraKind.Game ? m_DepthTexture : RenderTargetId.None;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        // These checks come before the one for the material, so a missing material throws only
        // when a copy is really wanted.
        if (renderer.IsFullScreenUI || readers <= 0 || cameraData.cameraType != CameraKind.Game)
            return false;
        return renderer.m_CopyDepthMaterial is not null ? true : throw new InvalidOperationException(
            $"Missing {nameof(renderer.m_CopyDepthMaterial)}. {nameof(ZCopyDepthPass)} render pass will not execute. Check for missing reference in the renderer resources.");
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var descriptor = renderingData.cameraData.cameraTargetDescriptor;
        // Only the size is compared, since format and samples are fixed below. Going from 1920 by
        // 1080 to 1280 by 720 makes a new texture; the same size again keeps the old one.
        if (m_DepthTexture is not { } kept || kept.Width != descriptor.Width || kept.Height != descriptor.Height)
        {
            ClearDepthTexture();
            m_DepthTexture = RenderTexture.GetTemporary(new RenderTextureDescriptor { Width = descriptor.Width, Height = descriptor.Height, Format = GraphicsFormat.R32_SFloat, Samples = 1 });
            // Blended depths would be wrong at edges: halfway between 2 and 10 lies 6, where
            // nothing stands.
            m_DepthTexture.Filter = FilterMode.Point;
        }
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, m_DepthTexture);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ZScriptableRenderer.SetActiveRenderTarget(cmd, m_DepthTexture, ClearFlag.All, ClearFlag.Depth);
        cmd.SetGlobalTexture(ZShaderPropertyId.depthAttachment, renderer.cameraDepthTarget);
        ZRenderingUtils.Cover(cmd, renderer.m_CopyDepthMaterial!, 1);
        // Bound again because ZGBufferPass.Draw puts its own depth under the same name, possibly
        // after OnSetup.
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, m_DepthTexture);
        renderer.BindCamera(cmd);
    }

    public override void OnDispose() => ClearDepthTexture();

    public void ClearDepthTexture()
    {
        if (m_DepthTexture is not null)
            RenderTexture.ReleaseTemporary(m_DepthTexture);
        m_DepthTexture = null;
    }
}
