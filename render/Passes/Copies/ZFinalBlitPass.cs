/*
 * Leaves the work to renderer.FinalBlit, without any condition; it overrides Execute itself, so
 * there is no Draw here.
 */
namespace Halvor.Rendering;

/// <summary>Brings the picture to the camera's target.</summary>
public sealed class ZFinalBlitPass : ZScriptableRendererPass
{
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => true;

    public override void Execute(ref RenderContext context, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => renderer.FinalBlit(context, ref renderingData);
}
