namespace Halvor.Rendering;

/// <summary>Sharpens the finished picture: the more, the less contrast there is already.</summary>
public sealed class ZRCASRenderPass : ZScriptableRendererPassSingleton<ZRCASRenderPass>
{
    const float LeastSharpness = 0.001f, Stops = 2.5f;

    static readonly int _RcasConstants = Shader.PropertyId("_FsrRcasConstants");

    /// <summary>0 to 1.</summary>
    public float Sharpness { get; set; } = 0.5f;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/Fsr Sharpness");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !cameraData.isSuperSample && cameraData.isDefaultViewport && !ZCaptureScreenPass.IsCapturing && !ZUberRenderPass.CaptureSceneMask && Sharpness > LeastSharpness;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, ZScriptableRenderer.currentColorAttachment);
        cmd.SetGlobalVector(_RcasConstants, new Vector4(MathF.Pow(2, -Stops * (1 - Sharpness)), 0));
        ZScriptableRenderer.SetActiveRenderTarget(cmd, ZScriptableRenderer.OutputOf(renderingData.cameraData), ClearFlag.All, ClearFlag.Depth);
        ZRenderingUtils.Cover(cmd, material!, 0);
    }
}
