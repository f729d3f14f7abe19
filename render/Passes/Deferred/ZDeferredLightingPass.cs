/*
 * Covers the screen once with the lighting material, which turns the pictures of ZGBufferPass into
 * the lit scene. OnSetup publishes the camera's matrices, and Draw lights into GBuffer0 and then
 * hands that and the deferred depth to the renderer as the camera's targets. ZGBufferPass has to
 * have drawn before, since its textures are both the source and the target.
 */
namespace Halvor.Rendering;

/// <summary>Lights everything that was drawn since the <see cref="ZGBufferPass"/> in one go. Its first picture becomes the camera's.</summary>
public sealed class ZDeferredLightingPass : ZScriptableRendererPassSingleton<ZDeferredLightingPass>
{
    static readonly int inverseViewProjection = Shader.PropertyId("_Object_I_VPMatrix"), inverseView = Shader.PropertyId("_Object_I_VMatrix"), view = Shader.PropertyId("_Object_VMatrix"),
        projection = Shader.PropertyId("_Object_PMatrix");

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/Deferred Lighting");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => !renderer.IsFullScreenUI && ZGBufferPass.IsRuntimeActive;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        Matrix4x4 v = renderingData.cameraData.GetViewMatrix(), p = renderingData.cameraData.GetGPUProjectionMatrix();
        // The product takes a point from the world to clip space, view first. Its inverse leads
        // back, from a screen position and its depth to the place in the world.
        cmd.SetGlobalMatrix(inverseViewProjection, (p * v).Inverse);
        cmd.SetGlobalMatrix(inverseView, v.Inverse);
        cmd.SetGlobalMatrix(view, v);
        cmd.SetGlobalMatrix(projection, p);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // The light is added to what shone already.
        var (color, depth) = (ZGBufferPass.Instance!.GBuffer0.Identifier(), ZGBufferPass.Instance.DepthTexture.Identifier());
        // What is drawn from here on no longer goes into the three pictures, so shaders must stop
        // writing for them.
        cmd.SetKeyword(ZGBufferPass.Keyword, false);
        // The depth is read, so it cannot be bound.
        cmd.SetRenderTarget(color, RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, 0);
        cmd.SetGlobalTexture(ZShaderPropertyId.colorTexture, color);
        // The light has been computed and the depth is no longer read, so it can be bound again
        // for later depth tests.
        ZScriptableRenderer.SetActiveRenderTarget(cmd, color, depth);
        renderer.SetCameraRenderTarget(color, depth);
    }
}
