/*
 * Sharpens the current picture with a single shader pass. OnConfigure lets it run without a
 * full-screen UI or super sampling, on the default viewport, and with Sharpness above a small
 * threshold. Draw binds the source and the strength, has BindFinished set the target, and then
 * covers it.
 */
namespace Halvor.Rendering;

/// <summary>Sharpens the finished picture: the more, the less contrast there is already.</summary>
public sealed class ZRCASRenderPass : ZScriptableRendererPassSingleton<ZRCASRenderPass>
{
    const float LeastSharpness = 0.001f, Stops = 2.5f;

    static readonly int _RcasConstants = Shader.PropertyId("_FsrRcasConstants"), result = Shader.PropertyId("_FsrRcasOutput");

    /// <summary>0 to 1.</summary>
    public float Sharpness { get; set; } = 0.5f;

    internal override bool RedrawsFinished => true;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/Fsr Sharpness");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !cameraData.isSuperSample && cameraData.isDefaultViewport && Sharpness > LeastSharpness;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, ZScriptableRenderer.currentColorAttachment);
        // Turns Sharpness into a factor in steps of powers of two: 1 gives 1, 0.5 gives 2 to the
        // power of -1.25, about 0.42, and values near 0 approach 0.18.
        cmd.SetGlobalVector(_RcasConstants, new Vector4(MathF.Pow(2, -Stops * (1 - Sharpness)), 0));
        BindFinished(cmd, result, renderingData.cameraData.cameraTargetDescriptor.Format, renderingData.cameraData, renderer);
        ZRenderingUtils.Cover(cmd, material!, 0);
    }
}
