namespace Halvor.Rendering;

/// <summary>While a picture of the game is taken, the last frame goes into its texture; this shows that frame on the screen too.</summary>
public sealed class ZCaptureScreenPass : ZScriptableRendererPassSingleton<ZCaptureScreenPass>, IScreenCapturePass
{
    public RenderTexture? CaptureRT { get; set; }

    /// <summary>Passes that finish the picture then draw into <see cref="CaptureRT"/>.</summary>
    public static bool IsCapturing => ZScriptableRendererPassSingleton<ZCaptureScreenPass>.IsRuntimeActive && Instance!.CaptureRT is not null;

    bool IScreenCapturePass.IsRuntimeActive => isInitialized && runtimeActive;

    public override void AfterInitialized()
    {
        base.AfterInitialized();
        ZScreenCapture.Pass = this;
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        CaptureRT is { } texture && cameraData.isDefaultViewport && ZScriptableRenderer.currentColorAttachment == texture;

    public override void Execute(ref RenderContext context, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        renderer.FinalBlit(context, ref renderingData);
        CaptureRT = null;
    }

    public override void OnDispose()
    {
        CaptureRT = null;
        if (ReferenceEquals(ZScreenCapture.Pass, this))
            ZScreenCapture.Pass = null;
    }
}
