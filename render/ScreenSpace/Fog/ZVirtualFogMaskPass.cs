/*
 * Draws the scene's renderers that have a VirtualMask shader pass into a small single-channel
 * mask, over a white ground. Outside code sets isVirtualScene, and OnConfigure lets the pass run
 * while it is true. OnSetup takes the texture that Draw then binds, clears and fills.
 */
namespace Halvor.Rendering;

/// <summary>Marks where a dream or a stage keeps the fog of the land out. Without it, shaders read white everywhere.</summary>
public sealed class ZVirtualFogMaskPass : ZScriptableRendererPassSingleton<ZVirtualFogMaskPass>
{
    const string k_FogMaskRTName = "_VirtualFogMask";
    const int Smaller = 8;

    static readonly ShaderTag shaderTagId_ = new("VirtualMask");

    readonly ZRenderTargetHandle virtualFogMaskHandle_ = new(k_FogMaskRTName);
    [SerializeField] LayerMask layerMask_;
    /// <summary>
    /// Turned into a render state in Draw, which the mask's renderers are drawn with.
    /// </summary>
    [SerializeField] ZStencilStateData stencilSettings_ = new();

    /// <summary>The camera is in such a place.</summary>
    public bool isVirtualScene { get; set; }

    /// <summary>
    /// Nothing here resets isVirtualScene, so whoever sets it on entering such a place must also
    /// clear it on leaving.
    /// </summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => !renderer.IsFullScreenUI && isVirtualScene;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var picture = renderingData.cameraData.cameraTargetDescriptor;
        // One float channel without sRGB conversion, so the values come back as they were written.
        // Point filtering keeps the edge of the mask from blending with its surroundings.
        Take(cmd, virtualFogMaskHandle_.id, picture.Smaller(Smaller) with { Format = GraphicsFormat.R16_SFloat, Srgb = false, DepthBits = 0 },
            FilterMode.Point);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetRenderTarget(virtualFogMaskHandle_.Identifier(), RenderTargetId.None);
        // White must be laid first: where no renderer draws, the mask then says the same as when
        // the pass doesn't run.
        cmd.Clear(ClearFlag.Color, Color.White);
        var drawing = CreateDrawingSettings(shaderTagId_, ref renderingData, renderingData.cameraData.defaultOpaqueSortFlags);
        var filter = new FilteringSettings { LayerMask = layerMask_ };
        var state = stencilSettings_.StateBlock;
        // Draws from the camera's own culling results, so a renderer must have survived culling,
        // lie on layerMask_ and have the tagged shader pass to leave a mark.
        cmd.DrawRenderers(renderingData.cullResults, drawing, filter, state);
        renderer.BindCamera(cmd);
    }
}
