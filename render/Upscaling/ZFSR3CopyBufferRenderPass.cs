/*
 * Copies the camera's colours into a temporary texture, which ZFSR3RenderPass takes through
 * Picture to have the reactive mask made from it and the finished colours. It runs just where that
 * pass wants such a mask; otherwise the mask is cleared there.
 */
namespace Halvor.Rendering;

/// <summary>Keeps how the solid things look before what one can see through is drawn over them.</summary>
public sealed class ZFSR3CopyBufferRenderPass : ZScriptableRendererPassSingleton<ZFSR3CopyBufferRenderPass>
{
    static readonly int solid = Shader.PropertyId("_Fsr3OpaqueColor");

    public string BufferName = "";

    internal static RenderTargetId Picture => new(solid);

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        cameraData.isSuperSample && !renderer.IsFullScreenUI && renderer.m_BlitMaterial is not null && ZFSR3RenderPass.Instance is { generateReactiveMask: true };

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // The descriptor is copied by the with, so the camera's own keeps its depth and format.
        Take(cmd, solid, renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0, Format = GraphicsFormat.B10G11R11_UFloatPack32, Srgb = false }, FilterMode.Point);
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, renderer.cameraColorTarget);
        cmd.SetRenderTarget(Picture, RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, renderer.m_BlitMaterial!, 0);
        // The copy has changed the render target, so the camera's is bound again for what is drawn
        // next.
        renderer.BindCamera(cmd);
    }
}
