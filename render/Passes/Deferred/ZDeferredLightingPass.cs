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
        cmd.SetGlobalMatrix(inverseViewProjection, (p * v).Inverse);
        cmd.SetGlobalMatrix(inverseView, v.Inverse);
        cmd.SetGlobalMatrix(view, v);
        cmd.SetGlobalMatrix(projection, p);
    }

    public override void Execute(ref RenderContext context, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var buffer = ZGBufferPass.Instance!;
        Execute(context, buffer.GBuffer0.Identifier(), buffer.DepthTexture.Identifier());
        renderer.SetCameraRenderTarget(buffer.GBuffer0.Identifier(), buffer.DepthTexture.Identifier());
    }

    /// <summary>Adds the light to a picture that holds what shone already.</summary>
    public void Execute(RenderContext context, RenderTargetId color, RenderTargetId depth)
    {
        var cmd = CommandList.Get();
        cmd.BeginSample(profilingSampler!);
        cmd.SetKeyword(ZGBufferPass.Keyword, false);
        // The depth is read, so it cannot be bound.
        cmd.SetRenderTarget(color, RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, 0);
        cmd.SetGlobalTexture(ZShaderPropertyId.colorTexture, color);
        ZScriptableRenderer.SetActiveRenderTarget(cmd, color, depth);
        cmd.EndSample(profilingSampler!);
        context.Execute(cmd);
        CommandList.Return(cmd);
    }
}
