/*
 * Collects surfaces in three colour textures and one depth texture of the camera's size. OnSetup
 * takes them; Draw binds them together, publishes them and switches on the keyword that makes
 * shaders write into them. ZDeferredLightingPass later switches the keyword off, reads the
 * textures and lights into GBuffer0. Whatever should be lit that way has to be drawn between the
 * two.
 */
namespace Halvor.Rendering;

/// <summary>
/// From here on solid things are not lit as they are drawn: they leave what they are made of in three pictures, and are lit all at
/// once by the <see cref="ZDeferredLightingPass"/>.
/// </summary>
public sealed class ZGBufferPass : ZScriptableRendererPassSingleton<ZGBufferPass>
{
    internal const string Keyword = "_GBUFFER";

    static readonly int buffer0 = Shader.PropertyId("_GBuffer0"), buffer1 = Shader.PropertyId("_GBuffer1"), buffer2 = Shader.PropertyId("_GBuffer2"), motion = Shader.PropertyId("EnableMotionVector");

    readonly ZRenderTargetHandle m_GBuffer0 = new("GBuffer0"), m_GBuffer1 = new("GBuffer1"), m_GBuffer2 = new("GBuffer2"), m_DepthTexture = new("Deferred Depth Texture");
    /// <summary>
    /// The position in this array is the number of the output that a shader writes to, so the order
    /// must match the shaders.
    /// </summary>
    readonly RenderTargetId[] m_RenderTargets;

    public ZGBufferPass() => m_RenderTargets = [m_GBuffer0.Identifier(), m_GBuffer1.Identifier(), m_GBuffer2.Identifier()];

    /// <summary>After lighting, the lit scene.</summary>
    public ZRenderTargetHandle GBuffer0 => m_GBuffer0;
    public ZRenderTargetHandle GBuffer1 => m_GBuffer1;
    public ZRenderTargetHandle GBuffer2 => m_GBuffer2;
    public ZRenderTargetHandle DepthTexture => m_DepthTexture;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => !renderer.IsFullScreenUI;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // The colour textures carry no depth of their own; all three share the separate depth
        // texture.
        var descriptor = renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0, Samples = 1 };
        // This format holds values above 1, which light needs, but it has no alpha.
        Take(cmd, m_GBuffer0.id, descriptor with { Format = GraphicsFormat.B10G11R11_UFloatPack32, Srgb = false }, FilterMode.Point);
        // Stored as sRGB, which gives dark colours finer steps. The next texture holds plain
        // numbers, which such a curve would change.
        Take(cmd, m_GBuffer1.id, descriptor with { Format = GraphicsFormat.R8G8B8A8_SRGB }, FilterMode.Point);
        Take(cmd, m_GBuffer2.id, descriptor with { Format = GraphicsFormat.R8G8B8A8_UNorm, Srgb = false }, FilterMode.Point);
        // Without a colour format and with 32 depth bits, this is a texture of depth alone.
        Take(cmd, m_DepthTexture.id, descriptor with { Format = GraphicsFormat.None, Srgb = false, DepthBits = 32 }, FilterMode.Point);
        cmd.SetGlobalInt(motion, 0);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ZScriptableRenderer.SetMultiActiveRenderTarget(cmd, m_RenderTargets, m_DepthTexture.Identifier());
        // If ZSkyBoxPass runs, the colours are not cleared and hold what was there before until
        // something is drawn over them. Depth is cleared either way.
        cmd.Clear(ZSkyBoxPass.Runs ? ClearFlag.All & ~ClearFlag.Color : ClearFlag.All, default);
        cmd.SetGlobalTexture(buffer0, m_GBuffer0.Identifier());
        cmd.SetGlobalTexture(buffer1, m_GBuffer1.Identifier());
        cmd.SetGlobalTexture(buffer2, m_GBuffer2.Identifier());
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, m_DepthTexture.Identifier());
        cmd.SetKeyword(Keyword, true);
        // Only the depth changes hands now. The colour follows after lighting, since GBuffer0 is
        // no finished picture before that.
        renderer.SetCameraRenderTargetDepth(m_DepthTexture.Identifier());
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // If lighting ran, the keyword is off already. This covers frames without it, so that the
        // keyword does not reach the next camera.
        if (isConfigureSuccess)
            cmd.SetKeyword(Keyword, false);
    }
}
