/*
 * Renders opaque things of the chosen layers, by their ShadowOffset shader pass, into a colour and
 * a depth target. OnSetup takes both targets, Draw fills them and only then turns the keyword on.
 * The keyword outlives the frame: it stays on until OnCleanup meets a frame in which the pass did
 * not succeed, or until OnDispose.
 */
namespace Halvor.Rendering;

/// <summary>Draws what casts small shadows, like hair, into a picture of its own. What lies close behind finds its shade there, a little towards the light.</summary>
public sealed class ZShadowOffsetPass : ZScriptableRendererPassSingleton<ZShadowOffsetPass>
{
    const string k_ShadowOffsetKeyWord = "_OFFSET_SHADOW";

    static readonly int color = Shader.PropertyId("_ShadowOffset"), depth = Shader.PropertyId("_ShadowOffsetDepth"), parameters = Shader.PropertyId("_ShadowOffsetParam");
    static readonly ShaderTag shaderTagId_ = new("ShadowOffset");

    /// <summary>How far they fall; heads and bodies may have theirs a little farther.</summary>
    [SerializeField] float offsetShadowDistace_ = 1, offsetShadowBias_, headOffsetDistaceAdd_, bodyOffsetDistaceAdd_;
    [SerializeField] LayerMask layerMask_;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => !renderer.IsFullScreenUI;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // The with expression makes a copy, so the camera's own descriptor stays as it is. Depth
        // goes to a target of its own, hence no depth bits here.
        var picture = renderingData.cameraData.cameraTargetDescriptor with { Format = GraphicsFormat.R8G8B8A8_UNorm, Srgb = false, DepthBits = 0 };
        Take(cmd, color, picture, FilterMode.Point);
        Take(cmd, depth, picture with { Format = GraphicsFormat.None, DepthBits = 32 }, FilterMode.Point);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ZScriptableRenderer.SetCameraMatrices(cmd, renderingData.cameraData, setInverseMatrices: true);
        cmd.SetRenderTarget(new RenderTargetId(color), new RenderTargetId(depth));
        cmd.Clear(ClearFlag.All, default);
        var drawing = CreateDrawingSettings(shaderTagId_, ref renderingData, renderingData.cameraData.defaultOpaqueSortFlags);
        // An empty layer mask draws nothing, yet the targets are cleared and the keyword is set
        // all the same.
        var filter = new FilteringSettings { Queue = RenderQueueRange.Opaque, LayerMask = layerMask_ };
        cmd.DrawRenderers(renderingData.cullResults, drawing, filter);
        // The order counts for the shader: x distance, y bias, z what heads add, w what bodies
        // add.
        cmd.SetGlobalVector(parameters, new Vector4(offsetShadowDistace_, offsetShadowBias_, headOffsetDistaceAdd_, bodyOffsetDistaceAdd_));
        cmd.SetKeyword(k_ShadowOffsetKeyWord, true);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Otherwise shaders would look into a picture that was not drawn in this frame.
        if (!isConfigureSuccess)
            cmd.SetKeyword(k_ShadowOffsetKeyWord, false);
    }

    public override void OnDispose() => Shader.DisableKeyword(k_ShadowOffsetKeyWord);
}
