/*
 * Serves one request at a time: somebody sets CaptureRT, and the next game camera that draws to
 * the screen with the default viewport fills it. Until such a camera comes, the request waits. The
 * texture belongs to whoever set it; here only the reference is dropped. AfterInitialized makes
 * the pass known to ZScreenCapture, and OnDispose takes that back.
 */
namespace Halvor.Rendering;

/// <summary>Copies the finished picture, before anything of the interface is drawn over it, for whoever takes a photo.</summary>
public sealed class ZCaptureScreenPass : ZScriptableRendererPassSingleton<ZCaptureScreenPass>, IScreenCapturePass
{
    public RenderTexture? CaptureRT { get; set; }

    bool IScreenCapturePass.IsRuntimeActive => isInitialized && runtimeActive;

    public override void AfterInitialized()
    {
        base.AfterInitialized();
        ZScreenCapture.Pass = this;
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        CaptureRT is not null && cameraData is { cameraType: CameraKind.Game, targetTexture: null, isDefaultViewport: true };

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        renderer.Blit(cmd, ZScriptableRenderer.currentColorAttachment, CaptureRT, setActiveRenderTarget: false);
        ZScriptableRenderer.Rebind(cmd);
        // This ends the request; otherwise every later frame would overwrite the photo.
        CaptureRT = null;
    }

    public override void OnDispose()
    {
        CaptureRT = null;
        // If another pass has registered since, its entry stays.
        if (ReferenceEquals(ZScreenCapture.Pass, this))
            ZScreenCapture.Pass = null;
    }
}
