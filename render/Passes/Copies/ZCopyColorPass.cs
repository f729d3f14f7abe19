namespace Halvor.Rendering;

/// <summary>Keeps the lit scene for what one sees through afterwards: water bends what lies in it.</summary>
public sealed class ZCopyColorPass : ZScriptableRendererPassSingleton<ZCopyColorPass>
{
    /// <summary>So many times each side is halved.</summary>
    [SerializeField] int downSample_ = 1;
    bool createCopyRT_;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && ZGBufferPass.Runs && renderer.m_BlitMaterial is not null;

    /// <summary>Who has drawn the picture anew has left the old one.</summary>
    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        createCopyRT_ = !ZCompositionAfterLightingPass.Runs;
        if (createCopyRT_)
            Take(cmd, ZShaderPropertyId.colorTexture, renderingData.cameraData.cameraTargetDescriptor.Smaller(1 << downSample_) with { DepthBits = 0, Samples = 1 });
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var copy = new RenderTargetId(ZShaderPropertyId.colorTexture);
        if (createCopyRT_)
        {
            cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, renderer.cameraColorTarget);
            cmd.SetRenderTarget(copy, RenderTargetId.None);
            ZRenderingUtils.Cover(cmd, renderer.m_BlitMaterial!, 0);
            renderer.BindCamera(cmd);
        }
        cmd.SetGlobalTexture(ZShaderPropertyId.colorTransparent, copy);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (isConfigureSuccess)
            cmd.SetGlobalTexture(ZShaderPropertyId.colorTransparent, RenderTargetId.None);
    }
}
