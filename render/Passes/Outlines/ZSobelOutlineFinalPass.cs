/*
 * Covers the screen with a line-finding material, in one of two ways chosen by ZGBufferPass.Runs.
 * Without the G-buffer, OnSetup takes two textures, Draw fills both from the camera's colour and
 * depth, and the one with the picture becomes the renderer's colour target. With it, the material
 * draws straight into the first two G-buffer targets. The outline keyword is on from OnSetup until
 * OnCleanup. Follow is a separate step for motion vectors and relies on a texture that OnSetup
 * takes only for supersampling cameras.
 */
namespace Halvor.Rendering;

/// <summary>Draws fine lines where depth or colour jump. The picture with them is the camera's from then on; the lines alone are kept beside it.</summary>
public sealed class ZSobelOutlineFinalPass : ZScriptableRendererPassSingleton<ZSobelOutlineFinalPass>
{
    const int Lines = 0, Ink = 1, Motion = 2;
    const string USE_POST_OUTLINE = "_USE_POST_OUTLINE";

    static readonly int color = Shader.PropertyId("_OutlineRTColor"), result = Shader.PropertyId("_OutlineResultTexture"), sensitivity = Shader.PropertyId("_Sensitivity"),
        sensitivity2 = Shader.PropertyId("_Sensitivity2"), sensitivity3 = Shader.PropertyId("_Sensitivity3"), outlineColor = Shader.PropertyId("_OutlineColor"),
        bufferSize = Shader.PropertyId("_BufferSizeAndInvSize"), debug = Shader.PropertyId("_OutlineDebug"), viewToWorld = Shader.PropertyId("_MatrixViewToWorld"),
        motionVectors = Shader.PropertyId("_MotionVectorTexture"), motionVectorExt = Shader.PropertyId("_MotionVectorExtTexture");

    [SerializeField] OutlineSettings settings = new();
    /// <summary>
    /// The order counts: index 0 receives the picture and later becomes the camera's colour, index
    /// 1 receives the lines alone.
    /// </summary>
    readonly RenderTargetId[] renderTargets_ = [new(color), new(result)];

    public float OutlineWidth { get => settings.OutlineWidth; set => settings.OutlineWidth = value; }

    /// <summary>Other outlines have a pass more while this one draws.</summary>
    public override bool runtimeActive
    {
        get => base.runtimeActive;
        // Each assignment, even of the same value, marks the other outline pass dirty, provided
        // that it exists by then.
        set
        {
            base.runtimeActive = value;
            if (ZOutlinePass.Instance is { } pass)
                pass.isSettingsDirty = true;
        }
    }

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/SobelFilter");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => !renderer.IsFullScreenUI;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetKeyword(USE_POST_OUTLINE, true);
        var descriptor = renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0 };
        // Follow draws into this texture, so it may be called only for supersampling cameras. It
        // is taken before the return below because both ways of drawing can need it.
        if (renderingData.cameraData.isSuperSample)
            Take(cmd, motionVectorExt, descriptor with { Format = GraphicsFormat.R16G16_SFloat, Srgb = false }, FilterMode.Point);
        // With the G-buffer, Draw returns before it touches color and result, so they are not
        // taken.
        if (ZGBufferPass.Runs)
            return;
        Take(cmd, color, descriptor);
        Take(cmd, result, descriptor with { Format = GraphicsFormat.R8_UNorm, Srgb = false }, FilterMode.Point);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref var data = ref renderingData.cameraData;
        float width = data.cameraTargetDescriptor.Width, height = data.cameraTargetDescriptor.Height;
        var s = settings;
        // Projection times world-to-camera leads from the world to clip space, so the inverse
        // undoes both at once and leads from clip space back to the world.
        cmd.SetGlobalMatrix(viewToWorld, (GraphicsDevice.GpuProjection(data.camera.Projection, false) * data.camera.WorldToCamera).Inverse);
        // For 1920 by 1080 this gives (1920, 1080, 1/1920, 1/1080). Width and height are floats,
        // so the divisions do not drop to 0.
        cmd.SetGlobalVector(bufferSize, new Vector4(width, height, 1 / width, 1 / height));
        cmd.SetGlobalVector(sensitivity, new Vector4(s.OutlineIntensity, s.OutlineFarIntensity, s.OutlineIntensityDistance, s.OutlineWidth));
        cmd.SetGlobalVector(sensitivity2, new Vector4(s.DepthOutlineScale, s.DepthOutlineThreshold, s.ColorOutlineScale, s.NormalOutlineScale));
        // The places within the vectors are agreed with the shader: here colour comes before
        // depth, while in sensitivity2 depth comes before colour.
        cmd.SetGlobalVector(sensitivity3, new Vector4(s.ColorOutlineWidth, s.DepthOutlineWidth, s.NormalOutlineWidth));
        cmd.SetGlobalColor(outlineColor, s.OutlineColor.Linear);
        cmd.SetGlobalFloat(debug, (float)s.OutlineDebug);
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        if (ZGBufferPass.Runs)
        {
            // There is no picture yet, only what it will be made of.
            cmd.SetRenderTargets([ZGBufferPass.Instance!.GBuffer0.Identifier(), ZGBufferPass.Instance.GBuffer1.Identifier()], RenderTargetId.None);
            ZRenderingUtils.Cover(cmd, material!, Ink);
            // The G-buffer targets bound above, without depth, must not stay bound for the next
            // pass.
            ZScriptableRenderer.Rebind(cmd);
            return;
        }
        // The camera's colour is read here, so it cannot be drawn into at the same time; hence the
        // textures of this pass.
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, renderer.cameraColorTarget);
        cmd.SetRenderTargets(renderTargets_, RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, Lines);
        ZScriptableRenderer.SetActiveRenderTarget(cmd, renderTargets_[0], renderer.cameraDepthTarget);
        // Nothing is copied back. A later pass must ask the renderer for the colour target again,
        // since an identifier kept from before leads to the picture without lines.
        renderer.SetCameraRenderTargetColor(renderTargets_[0]);
    }

    /// <summary>Lines go with the thing that they surround, once it is known how all has moved.</summary>
    internal void Follow(CommandList cmd)
    {
        cmd.SetRenderTarget(new RenderTargetId(motionVectorExt), RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, Motion);
        // The texture just written takes the place of the global motion vectors, so Follow must
        // come after those are drawn and before they are read.
        cmd.SetGlobalTexture(motionVectors, new RenderTargetId(motionVectorExt));
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (isConfigureSuccess)
            cmd.SetKeyword(USE_POST_OUTLINE, false);
    }
}
