/*
 * Draws the opaque renderers of the chosen layers a second time, into a float texture of the
 * camera's size with a depth buffer of its own. OnSetup takes that texture, Draw fills it and
 * publishes it as _CustomDepth, and OnCleanup ends the frame. _MobileRim tells shaders whether the
 * texture can be used: Draw raises it to 1 and OnCleanup lowers it to 0.
 */
namespace Halvor.Rendering;

/// <summary>Keeps the depth of chosen layers apart, so that shaders find the edges of what is in them and light these.</summary>
public sealed class ZCustomDepthPass : ZScriptableRendererPassSingleton<ZCustomDepthPass>
{
    const int k_DepthStencilBufferBits = 8;

    static readonly ShaderTag tag = new("CustomDepth");
    static readonly int _MobileRim = Shader.PropertyId("_MobileRim"), _CustomDepth = Shader.PropertyId("_CustomDepth");

    [SerializeField] LayerMask layerMask_;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !ZUberRenderPass.CaptureSceneMask && cameraData.isDefaultViewport;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) =>
        Take(cmd, _CustomDepth, renderingData.cameraData.cameraTargetDescriptor with { Format = GraphicsFormat.R32_SFloat, Srgb = false, DepthBits = k_DepthStencilBufferBits });

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var target = new RenderTargetId(_CustomDepth);
        cmd.SetRenderTarget(target);
        // Where none of the chosen layers draws, the texture keeps the zero of this clear.
        cmd.Clear(ClearFlag.All, default);
        var filter = new FilteringSettings { Queue = RenderQueueRange.Opaque, LayerMask = layerMask_, RenderingLayerMask = uint.MaxValue };
        var drawing = CreateDrawingSettings(tag, ref renderingData, renderingData.cameraData.defaultOpaqueSortFlags);
        drawing.PerObject = 0;
        cmd.DrawRenderers(renderingData.cullResults, drawing, filter);
        cmd.SetGlobalFloat(_MobileRim, 1);
        cmd.SetGlobalTexture(_CustomDepth, target);
        // The camera's targets were unbound above; without this, later draws would land in the
        // custom depth.
        ZScriptableRenderer.Rebind(cmd);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // The flag is raised only in Draw, so there is nothing to lower when the pass was not
        // configured.
        if (isConfigureSuccess)
            cmd.SetGlobalFloat(_MobileRim, 0);
    }
}
