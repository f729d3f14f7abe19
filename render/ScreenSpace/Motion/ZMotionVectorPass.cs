/*
 * Fills a motion texture and a mask beside it, and binds the motion for later passes. OnConfigure
 * asks the renderer for motion vectors, OnSetup takes the targets or calls the pass off if no
 * camera matrix pass runs, and Draw covers the picture from depth before it draws the marked
 * renderers over it. The skinning code is told through SkinMatrices to keep the last frame's
 * matrices for as long as the pass is initialized. OnCleanup takes back the binding, the flag and
 * the request.
 */
namespace Halvor.Rendering;

/// <summary>
/// Draws how far everything has moved on the screen since the last frame: first the land, by its depth, then what moves by itself.
/// A mask beside it tells how well that is known.
/// </summary>
public sealed class ZMotionVectorPass : ZScriptableRendererPassSingleton<ZMotionVectorPass>
{
    const int Land = 0, Plants = 1;
    /// <summary>
    /// The highest of the 32 rendering layer bits. Renderers must carry it to be drawn with their
    /// own motion; the others keep the motion that follows from their depth.
    /// </summary>
    const uint OBJ_MV_RENDERING_MASK = 1u << 31;
    const string ENABLE_MOTION_VECTOR = "ENABLE_MOTION_VECTOR";

    static readonly int MotionVectorsTexture = Shader.PropertyId("_MotionVectorTexture"), EnableMotionVector = Shader.PropertyId("_Enable_MotionVector"),
        rowsToLast = Shader.PropertyId("velt_RowsToLast");
    static readonly ShaderTag baseMotionVectorsShaderTag_ = new("BaseMotionVector"), outlineMotionVectorsShaderTag_ = new("OutlineMotionVector");

    readonly ZRenderTargetHandle m_MotionColorAttachment = new("_MotionColorAttachment"), m_ExtBuffer0 = new("ExtBuffer0");
    /// <summary>
    /// Motion first, mask second, which the shader's outputs must match.
    /// </summary>
    readonly RenderTargetId[] targets;
    [SerializeField] LayerMask layerMaskSpecials_;
    [SerializeField] bool isOpaque_ = true;

    /// <summary>
    /// Filled here because a field initializer can't refer to other instance fields.
    /// </summary>
    public ZMotionVectorPass() => targets = [m_MotionColorAttachment.Identifier(), m_ExtBuffer0.Identifier()];

    /// <summary>White where the motion is known, black where something moves in a way of its own.</summary>
    public ZRenderTargetHandle ExtBuffer0 => m_ExtBuffer0;

    /// <summary>
    /// Stores the outcome of the check and returns it too, so the last matrices are kept just when
    /// the material is there to use them.
    /// </summary>
    public override bool OnInitialize() => SkinMatrices.KeepsLast = CheckMaterial("Farshore/PPS/MotionVectors");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        // The && binds tighter than the ||: a full-screen interface is enough to refuse, otherwise
        // both temporal antialiasing's need for motion and super sampling must be missing.
        if (renderer.IsFullScreenUI || !ZTaaRenderPass.IsMotionVectorEnabled && !cameraData.isSuperSample)
            return false;
        // Asked for here, before OnSetup runs, and withdrawn in OnCleanup.
        renderer.UseMotionVectors = true;
        return true;
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Nobody moves the camera's points: then nobody knows where it stood.
        if (!ZTaaCameraMatrixPass.Runs && !ZFSR3CameraMatrixPass.Runs)
        {
            // Besides calling the pass off, this makes OnCleanup turn the keyword off. Nothing has
            // been taken or bound at this point.
            isConfigureSuccess = false;
            return;
        }
        // Two signed float channels, since motion goes both ways along both axes. The mask needs
        // one channel from 0 to 1 and gets eight bits.
        var descriptor = renderingData.cameraData.cameraTargetDescriptor with { Format = GraphicsFormat.R16G16_SFloat, Srgb = false, DepthBits = 0 };
        Take(cmd, m_MotionColorAttachment.id, descriptor, FilterMode.Point);
        Take(cmd, m_ExtBuffer0.id, descriptor with { Format = GraphicsFormat.R8_UNorm }, FilterMode.Point);
        cmd.SetGlobalTexture(MotionVectorsTexture, m_MotionColorAttachment.Identifier());
        cmd.SetGlobalInt(EnableMotionVector, 1);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var camera = renderingData.cameraData.camera;
        // FSR3's camera record goes before that of temporal antialiasing. OnSetup has made sure
        // that one of the two passes runs, and Draw relies on the sequence not being null.
        var sequence = ZFSR3CameraMatrixPass.Runs ? ZFSR3CameraMatrixPass.Instance!.GetSequence(camera) : ZTaaRenderPass.GetTAAHaltonSequence(camera);
        cmd.SetGlobalMatrix(ZTaaRenderPass.toPrevious, sequence!.ToPrevious(renderingData.cameraData));
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        // The land's motion is worked out from the depth texture, so no depth buffer is bound. It
        // covers the whole picture and must come first, as the later draws replace parts of it.
        cmd.SetRenderTargets(targets, RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, Land);
        // With the mask as the single colour target, this step can't change the motion that was
        // just written.
        cmd.SetRenderTarget(m_ExtBuffer0.Identifier(), renderer.cameraDepthTarget);
        ZRenderingUtils.Cover(cmd, material!, Plants);
        // Both targets again, now with the camera's depth, so that hidden parts of moving things
        // can be rejected.
        cmd.SetRenderTargets(targets, renderer.cameraDepthTarget);
        // The shader counts in rows and a step of ToLast takes three of them: 10 becomes 30.
        cmd.SetGlobalInt(rowsToLast, SkinMatrices.ToLast * 3);
        var drawing = CreateDrawingSettings(baseMotionVectorsShaderTag_, ref renderingData, SortFlags.CommonOpaque);
        // Adds the outline's motion as a second shader pass, if the outline pass was configured;
        // otherwise there is no outline to follow.
        if (ZOutlinePass.Instance is { isConfigureSuccess: true })
            drawing.SetTag(1, outlineMotionVectorsShaderTag_);
        var filter = new FilteringSettings { Queue = isOpaque_ ? RenderQueueRange.Opaque : RenderQueueRange.Transparent, LayerMask = layerMaskSpecials_, RenderingLayerMask = OBJ_MV_RENDERING_MASK };
        // Depth is tested but not written, since the scene's depth is there already. Equal depth
        // must pass, because a thing is tested against the surface it left there itself.
        var state = new RenderStateBlock { Mask = RenderStateMask.Depth, Depth = new DepthState(false, CompareFunction.LessEqual) };
        cmd.DrawRenderers(renderingData.cullResults, drawing, filter, state);
        if (renderingData.cameraData.isSuperSample && ZSobelOutlineFinalPass.Runs)
            ZSobelOutlineFinalPass.Instance!.Follow(cmd);
        // Stays on after OnCleanup of a frame that was drawn, unlike the flag set in OnSetup. It
        // goes off in the cleanup of a frame without the pass, or in OnDispose.
        cmd.SetKeyword(ENABLE_MOTION_VECTOR, true);
        renderer.BindCamera(cmd);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (!isConfigureSuccess)
            cmd.SetKeyword(ENABLE_MOTION_VECTOR, false);
        // Takes the texture away from shaders after the frame, so they don't read a target that
        // was taken for this frame alone.
        cmd.SetGlobalTexture(MotionVectorsTexture, RenderTargetId.None);
        cmd.SetGlobalInt(EnableMotionVector, 0);
        renderer.UseMotionVectors = false;
    }

    public override void OnDispose()
    {
        // Lets the skinning code stop keeping the last matrices, the counterpart to OnInitialize.
        SkinMatrices.KeepsLast = false;
        Shader.DisableKeyword(ENABLE_MOTION_VECTOR);
    }
}
