/*
 * Drives the FSR3 upscaler. OnSetup renews the context and the kept depth where sizes or format
 * have changed, fills in both descriptions and sets the camera's descriptor to the size of the
 * screen. Draw adds the textures, makes or clears the reactive mask, dispatches, keeps the depth
 * for the next frame and hands on the output as the camera's colour target. A wish to forget the
 * past waits in m_resetCamera until the next OnSetup that gets that far, which uses it up.
 */
using FidelityFX;

namespace Halvor.Rendering;

/// <summary>Makes the picture of the scene as large as the screen, with what the frames before it have seen between its pixels.</summary>
public sealed class ZFSR3RenderPass : ZScriptableRendererPassSingleton<ZFSR3RenderPass>
{
    /// <summary>How little of the past is left at most where something has changed: in the first picture, and in the first of another size.</summary>
    const float BinaryAfterClear = 0.75f, BinaryAfterResize = 1;

    static readonly int m_reactiveMaskOutput = Shader.PropertyId("_Fsr3ReactiveMaskOutput"), m_fsrOutput = Shader.PropertyId("_Fsr3Output"), motionVectors = Shader.PropertyId("_MotionColorAttachment"),
        motionOfLinesToo = Shader.PropertyId("_MotionVectorExtTexture"), inkLines = Shader.PropertyId("_OutlineResultTexture"), resize = Shader.PropertyId("_FSR3ReSize");

    /// <summary>
    /// Both descriptions are used again in each frame, so a field that is not set keeps its last
    /// value.
    /// </summary>
    readonly Fsr3.DispatchDescription m_dispatchDescription = new();
    readonly Fsr3.GenerateReactiveDescription m_genReactiveDescription = new();
    [SerializeField] GraphicsFormat m_graphicsFormat = GraphicsFormat.B10G11R11_UFloatPack32;
    [SerializeField] bool lowQuality, enableF16, closeLuminance;
    /// <summary>What one can see through changes without moving, and has to be found.</summary>
    [SerializeField] internal bool generateReactiveMask = true;
    /// <summary>
    /// Threshold and binary value count in ordinary frames alone. After a reset OnSetup takes 0 and
    /// 0.75, and with a new depth texture 0 and 1; if both happen, the reset wins.
    /// </summary>
    [SerializeField] float autoReactiveScale = 0.9f, autoReactiveThreshold = 0.05f, autoReactiveBinaryValue = 0.5f;
    [SerializeField] Fsr3.GenerateReactiveFlags reactiveFlags = Fsr3.GenerateReactiveFlags.ApplyTonemap | Fsr3.GenerateReactiveFlags.ApplyThreshold | Fsr3.GenerateReactiveFlags.UseComponentsMax;
    Fsr3Context? m_context;
    Vector2Int displaySize;
    GraphicsFormat m_prevGraphicsFormat;
    RenderTexture? m_preDepthTexture;
    /// <summary>
    /// isDepthNew is decided in OnSetup and read again in Draw, which then has to fill the new
    /// texture before the dispatch.
    /// </summary>
    bool m_resetCamera = true, isDepthNew;

    public IFsr3Callbacks Callbacks { get; set; } = new Fsr3CallbacksBase();

    /// <summary>0 to 1.</summary>
    public float sharpness;

    /// <summary>How large the picture is drawn.</summary>
    public float SettingScale = 1;

    /// <summary>
    /// A scale above 1 turns the pass off without touching the stored switch, so lowering it again
    /// is enough to bring the pass back.
    /// </summary>
    public override bool runtimeActive { get => base.runtimeActive && SettingScale <= 1; set => base.runtimeActive = value; }

    /// <summary>Also where the picture is as large as the screen: its edges are gathered in the same way.</summary>
    internal static bool IsFor(in ZCameraData cameraData) => IsRuntimeActive && ZMotionVectorPass.IsRuntimeActive && GraphicsDevice.SupportsCompute && ZRenderPipeline.asset is { renderScale: <= 1 }
        && cameraData is { cameraType: CameraKind.Game, renderType: ZCameraRenderType.Base, targetTexture: null, isDefaultViewport: true };

    /// <summary>After the view changed as a whole, nothing of the past counts.</summary>
    public void SetClear() => m_resetCamera = true;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        if (cameraData.isSuperSample && !renderer.IsFullScreenUI)
            return true;
        // A frame without the upscaler breaks the chain, so the next one that has it must not use
        // the past.
        m_resetCamera = true;
        return false;
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref var data = ref renderingData.cameraData;
        // The upscaler needs the jitter of the one and the motion vectors of the other; without
        // either, this pass counts as not configured.
        if (!ZFSR3CameraMatrixPass.Runs || !ZMotionVectorPass.Runs)
        {
            isConfigureSuccess = false;
            return;
        }
        // The inner size has to be read before Enlarge, which overwrites the descriptor it comes
        // from.
        Vector2Int inner = new(data.cameraTargetDescriptor.Width, data.cameraTargetDescriptor.Height), outer = new(data.pixelWidth, data.pixelHeight);
        // The inner size is not asked for here: the context is made for the size of the screen, so
        // a new scale alone keeps it.
        if (m_context is null || displaySize != outer || m_graphicsFormat != m_prevGraphicsFormat)
            SetupResolution(outer);
        // RandomWrite is needed since compute shaders write both textures.
        var written = new RenderTextureDescriptor { Width = inner.X, Height = inner.Y, Format = GraphicsFormat.R8_UNorm, RandomWrite = true, Samples = 1 };
        Take(cmd, m_reactiveMaskOutput, written, FilterMode.Point);
        Take(cmd, m_fsrOutput, written with { Width = outer.X, Height = outer.Y, Format = m_graphicsFormat });
        isDepthNew = m_preDepthTexture is not { } kept || kept.Width != inner.X || kept.Height != inner.Y;
        if (isDepthNew)
        {
            ReleaseDepth();
            // It has to outlive the frame, so it is not obtained through Take, and ReleaseDepth
            // must give it back.
            m_preDepthTexture = RenderTexture.GetTemporary(new RenderTextureDescriptor { Width = inner.X, Height = inner.Y, Format = GraphicsFormat.R32_SFloat, Samples = 1 });
            m_preDepthTexture.Filter = FilterMode.Point;
        }
        (m_genReactiveDescription.CutoffThreshold, m_genReactiveDescription.BinaryValue) =
            m_resetCamera ? (0, BinaryAfterClear) : isDepthNew ? (0, BinaryAfterResize) : (autoReactiveThreshold, autoReactiveBinaryValue);
        (m_genReactiveDescription.Scale, m_genReactiveDescription.Flags) = (autoReactiveScale, reactiveFlags);
        // The motion vectors are scaled by the negative inner size: at a width of 1280 a value of
        // 0.01 becomes -12.8 pixels. Where the device reverses depth, near and far change places.
        // A sharpness of 0 turns sharpening off altogether.
        var (d, camera) = (m_dispatchDescription, data.camera);
        (d.RenderSize, d.InputResourceSize, d.JitterOffset, d.MotionVectorScale) = (inner, inner, ZFSR3CameraMatrixPass.Instance!.Jitter, new(-inner.X, -inner.Y));
        (d.Sharpness, d.EnableSharpening, d.PreExposure, d.ViewSpaceToMetersFactor, d.FrameTimeDelta) = (sharpness, sharpness > 0, 1, 1, Time.DeltaTime);
        (d.CameraNear, d.CameraFar) = GraphicsDevice.ReversedDepth ? (camera.Far, camera.Near) : (camera.Near, camera.Far);
        (d.CameraFovAngleVertical, d.Reset, d.closeLuminance) = (camera.FieldOfView * Mathf.Deg2Rad, m_resetCamera, closeLuminance);
        // The cast keeps the fraction: 1920 over 1280 gives 1.5, where whole numbers would give 1.
        cmd.SetGlobalVector(resize, new Vector4((float)outer.X / inner.X, (float)outer.Y / inner.Y));
        // Cleared after both descriptions have taken it in; any sooner and the reset would be
        // lost.
        m_resetCamera = false;
        Enlarge(ref data);
    }

    /// <summary>What follows works on the large picture.</summary>
    static void Enlarge(ref ZCameraData camera) => camera.cameraTargetDescriptor = camera.cameraTargetDescriptor with { Width = camera.pixelWidth, Height = camera.pixelHeight };

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var (d, g) = (m_dispatchDescription, m_genReactiveDescription);
        (d.Color, d.Depth, d.PreDepth, d.MotionVectors) = (renderer.cameraColorTarget, renderer.cameraDepthTarget, m_preDepthTexture, new RenderTargetId(ZSobelOutlineFinalPass.Runs ? motionOfLinesToo : motionVectors));
        (d.Reactive, d.Output) = (new RenderTargetId(m_reactiveMaskOutput), new RenderTargetId(m_fsrOutput));
        d.LockInputCustom = new RenderTargetId(inkLines);
        // Of a picture of this size there was none before.
        if (isDepthNew)
            KeepDepth(cmd, renderer);
        if (ZFSR3CopyBufferRenderPass.Runs)
        {
            (g.ColorOpaqueOnly, g.ColorPreUpscale, g.OutReactive, g.RenderSize) = (ZFSR3CopyBufferRenderPass.Picture, renderer.cameraColorTarget, d.Reactive, d.RenderSize);
            g.MotionMask = ZMotionVectorPass.Instance!.ExtBuffer0.Identifier();
            // Has to come before Dispatch, which is given the same texture as its reactive mask.
            m_context!.GenerateReactiveMask(g, cmd);
        }
        else
        {
            // The temporary texture may hold anything, so it is set to zero, which marks no pixel
            // as reactive.
            cmd.SetRenderTarget(d.Reactive, RenderTargetId.None);
            cmd.Clear(ClearFlag.Color, default);
        }
        m_context!.Dispatch(d, cmd);
        // Has to wait for Dispatch, which still needs the older depth in this same texture. Just
        // when the texture is new is this frame's depth put in beforehand, so that the upscaler
        // finds past and present alike.
        KeepDepth(cmd, renderer);
        // Writes the same size as in OnSetup, so repeating it changes nothing where it already
        // holds.
        Enlarge(ref renderingData.cameraData);
        ZScriptableRenderer.SetActiveRenderTarget(cmd, d.Output, RenderTargetId.None, 0, ClearFlag.Depth);
        // Later passes that ask the renderer for its colour target get the large picture from here
        // on.
        renderer.SetCameraRenderTargetColor(d.Output);
    }

    /// <summary>For the next frame.</summary>
    void KeepDepth(CommandList cmd, ZScriptableRenderer renderer)
    {
        // The depth is drawn as a colour into a texture of R32_SFloat, so that texture is the
        // colour target and the camera's depth is an input.
        cmd.SetRenderTarget(m_preDepthTexture, RenderTargetId.None);
        cmd.SetGlobalTexture(ZShaderPropertyId.depthAttachment, renderer.cameraDepthTarget);
        ZRenderingUtils.Cover(cmd, renderer.m_CopyDepthMaterial!, 1);
    }

    void SetupResolution(Vector2Int outer)
    {
        (displaySize, m_prevGraphicsFormat) = (outer, m_graphicsFormat);
        // The old context is given up before the new one is made, and the field is null in
        // between, so a failure in CreateContext leaves no destroyed context behind.
        m_context?.Destroy();
        m_context = null;
        // The old one had filled it in.
        m_dispatchDescription.TransparencyAndComposition = RenderTargetId.None;
        var flags = Fsr3.InitializationFlags.EnableHighDynamicRange | Fsr3.InitializationFlags.EnableMotionVectorsJitterCancellation | Fsr3.InitializationFlags.EnableAutoExposure;
        m_context = Fsr3.CreateContext(outer, outer, Callbacks, lowQuality, enableF16 ? flags | Fsr3.InitializationFlags.EnableFP16Usage : flags);
    }

    /// <summary>
    /// The pass can be used again afterwards: the null context makes the next OnSetup build a new
    /// one, and the reset keeps it from using the past.
    /// </summary>
    public override void OnDispose()
    {
        m_context?.Destroy();
        m_context = null;
        ReleaseDepth();
        m_resetCamera = true;
    }

    /// <summary>
    /// May be called when there is nothing to release; the null also makes OnSetup take a new
    /// texture.
    /// </summary>
    void ReleaseDepth()
    {
        if (m_preDepthTexture is not null)
            RenderTexture.ReleaseTemporary(m_preDepthTexture);
        m_preDepthTexture = null;
    }
}
