/*
 * Exchanges the camera's colour target for a copy while ZCopyColorTextureRef counts at least one
 * reference. OnSetup fits the copy to the camera, and Draw fills it, publishes the old target as
 * colorTransparent and makes the copy the new target. A target cannot be read while it is drawn
 * into, hence the exchange.
 */
namespace Halvor.Rendering;

/// <summary>Copies the finished scene for things that bend it; the copy becomes the camera's picture, so that they can read the other.</summary>
public sealed class ZCopyColorAfterTransparentPass : ZScriptableRendererPassSingleton<ZCopyColorAfterTransparentPass>
{
    readonly PictureCopy copy = new();

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && renderer.m_BlitMaterial is not null && ZCopyColorTextureRef.HasReference;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => copy.Fit(renderingData.cameraData.cameraTargetDescriptor);

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        copy.Take(cmd, renderer);
        // This has to come before the exchange below, while the renderer still names the old
        // target.
        cmd.SetGlobalTexture(ZShaderPropertyId.colorTransparent, renderer.cameraColorTarget);
        renderer.SetCameraRenderTargetColor(copy.Texture);
        // Take bound the copy without the camera's depth, which later draws need for their depth
        // test.
        ZScriptableRenderer.SetActiveRenderTarget(cmd, copy.Texture, renderer.cameraDepthTarget);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (isConfigureSuccess)
            cmd.SetGlobalTexture(ZShaderPropertyId.colorTransparent, RenderTargetId.None);
    }

    /// <summary>
    /// The copy outlives the frame, so it is given back only here or when Fit finds another size.
    /// </summary>
    public override void OnDispose() => copy.Release();
}
