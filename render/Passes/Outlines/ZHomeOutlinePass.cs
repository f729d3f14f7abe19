/*
 * Draws renderers with the HomeOutline tag into a reduced colour target with a depth texture of
 * its own. BeforeDraw takes and binds the targets, the base class draws, and AfterDraw blurs the
 * result into a second target and returns to the camera. The globals and the keyword set on the
 * way stay in force for later passes until OnCleanup resets them.
 */
namespace Halvor.Rendering;

/// <summary>Draws what is chosen in a home into a small picture of its own and blurs it, for the <see cref="HomeOutlineCompositePass"/>.</summary>
public sealed class ZHomeOutlinePass : ZDrawObjectsPassSingleton<ZHomeOutlinePass>
{
    const float Never = 1, LessEqual = 4;

    static readonly ShaderTag HomeOutline = new("HomeOutline");
    static readonly int enabled = Shader.PropertyId("_EnablePostOutline"), width = Shader.PropertyId("_HomeOutlineWidth"), intensity = Shader.PropertyId("_HomeOutlineIntensity"),
        drawn = Shader.PropertyId("OutlineRT"), drawnTexture = Shader.PropertyId("_OutlineRT"), depth = Shader.PropertyId("OutlineRT Depth"), blurred = Shader.PropertyId("OutlineBlurRT"),
        compare = Shader.PropertyId("CompareFunction");

    public bool EnablePostOutline;
    public int DowmSample = 2;
    public float OutlineWidth = 1.5f, OutlineIntensity = 1.5f;
    [SerializeField] Material? OutlineMaterial;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        EnablePostOutline && OutlineMaterial is not null && !renderer.IsFullScreenUI;

    /// <summary>
    /// The base method is not called, so the list holds HomeOutline alone; clearing first keeps a
    /// repeated call from adding it twice.
    /// </summary>
    protected override void InitTagIdList()
    {
        m_ShaderTagIdList.Clear();
        m_ShaderTagIdList.Add(HomeOutline);
    }

    protected override void BeforeDraw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var size = renderingData.cameraData.cameraTargetDescriptor;
        // Colour and depth must agree in size to be bound together, so the depth texture below is
        // derived from this reduced descriptor and not from the camera's.
        size = size.Smaller(DowmSample) with { DepthBits = 0, Format = GraphicsFormat.R8G8B8A8_SRGB };
        cmd.SetGlobalFloat(enabled, 1);
        cmd.SetGlobalFloat(width, OutlineWidth);
        cmd.SetGlobalFloat(intensity, OutlineIntensity);
        Take(cmd, drawn, size);
        Take(cmd, blurred, size);
        Take(cmd, depth, size with { DepthBits = 32, Format = GraphicsFormat.None });
        cmd.SetRenderTarget(new RenderTargetId(drawn), new RenderTargetId(depth));
        cmd.Clear(ClearFlag.All, default);
        cmd.SetGlobalTexture(drawnTexture, new RenderTargetId(drawn));
    }

    protected override void AfterDraw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetRenderTarget(new RenderTargetId(blurred), RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, OutlineMaterial!, 0);
        // Changed only once the chosen objects are drawn. Materials that take their compare
        // function from this global stay under Never until OnCleanup puts LessEqual back.
        cmd.SetGlobalFloat(compare, Never);
        cmd.SetKeyword("_ENABLE_POST_OUTLINE", true);
        // The blurred target is still bound here; a following pass that binds nothing itself would
        // draw into it.
        renderer.BindCamera(cmd);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (!isConfigureSuccess)
            return;
        cmd.SetGlobalFloat(enabled, 0);
        cmd.SetKeyword("_ENABLE_POST_OUTLINE", false);
        cmd.SetGlobalFloat(compare, LessEqual);
    }
}
