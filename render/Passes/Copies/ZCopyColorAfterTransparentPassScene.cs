/*
 * Copies the camera's colour into a texture that outlives the frame and publishes it as
 * _CameraColorTransparentScene. There is no OnCleanup on purpose of that lifetime: the global
 * stays set, and the next frame reads it before Draw fills it again. The camera's own target is
 * not exchanged.
 */
namespace Halvor.Rendering;

/// <summary>Keeps the scene with all that one sees through, until the next frame: wet ground then mirrors that too.</summary>
public sealed class ZCopyColorAfterTransparentPassScene : ZScriptableRendererPassSingleton<ZCopyColorAfterTransparentPassScene>
{
    static readonly int colorTransparentScene = Shader.PropertyId("_CameraColorTransparentScene");

    readonly PictureCopy copy = new();

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && renderer.m_BlitMaterial is not null && ZHizMapPass.IsFor(cameraData) && ZSSRPass.Runs;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => copy.Fit(renderingData.cameraData.cameraTargetDescriptor);

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        copy.Take(cmd, renderer);
        cmd.SetGlobalTexture(colorTransparentScene, copy.Texture);
        // Take leaves the copy bound, so the camera's targets have to come back.
        renderer.BindCamera(cmd);
    }

    public override void OnDispose()
    {
        // The global goes first, so that no shader is left with a texture that has returned to the
        // pool.
        Shader.SetGlobalTexture(colorTransparentScene, null);
        copy.Release();
    }
}
