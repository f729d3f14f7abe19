/*
 * Lets the lamps of VolumeLightMgr.DeferredLights draw themselves over the scene's colour, if
 * there is a depth target to read and no full-screen UI. OnConfigure decides that for the frame,
 * and Draw then binds the colour alone.
 */
namespace Halvor.Rendering;

/// <summary>Draws the light of lamps in the air over the scene.</summary>
public sealed class VolumeLightRenderingPass : ZScriptableRendererPassSingleton<VolumeLightRenderingPass>
{
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !ZDrawSceneMaskPass.StandsForScene && VolumeLightMgr.Instance.DeferredLights.Count > 0 && ZCreateRenderTargetPass.Instance is { createDepthRenderTarget: true };

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // The depth is read, so it cannot be bound.
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        cmd.SetRenderTarget(renderer.cameraColorTarget, RenderTargetId.None);
        var camera = renderingData.cameraData.camera;
        // The layer is a number and the mask a set of bits: layer 3 is tested as 8.
        foreach (var light in VolumeLightMgr.Instance.DeferredLights)
            if (light.drawLightSwitch && (camera.CullingMask & 1 << light.Scenode.Layer) != 0)
                light.DrawVolumeLight(cmd, camera);
        // The colour was bound without depth above, so the camera's own targets are bound again
        // for what follows.
        renderer.BindCamera(cmd);
    }
}
