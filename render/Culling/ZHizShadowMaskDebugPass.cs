/*
 * Draws the shadow mask's boxes into the camera's colour target, seen through the camera's own
 * matrix instead of the sun's, and only while the pass that owns them runs.
 */
namespace Halvor.Rendering;

/// <summary>Shows the boxes by which the <see cref="ZHizShadowMaskPass"/> knows what the camera sees. For developers.</summary>
public sealed class ZHizShadowMaskDebugPass : ZScriptableRendererPassSingleton<ZHizShadowMaskDebugPass>
{
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => ZHizShadowMaskPass.Runs;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetRenderTarget(renderer.cameraColorTarget, RenderTargetId.None);
        ZHizShadowMaskPass.Instance!.DrawFrustumTileMesh(cmd, renderingData.cameraData.camera, renderingData.cameraData.GetGPUProjectionMatrix() * renderingData.cameraData.GetViewMatrix(), ZHizShadowMaskPass.SceneDebug);
        // The boxes were drawn without a depth target, so the camera is bound again for what draws
        // next.
        renderer.BindCamera(cmd);
    }
}
