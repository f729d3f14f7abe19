/*
 * Runs the passes of one camera in fixed phases and brings the result to its output. BeforeCulling
 * lets each pass configure itself, Execute sets up and runs those that succeeded, FinalBlit copies
 * the bound picture to the camera's target if it is elsewhere, and FinishRendering cleans up.
 * Scene and interface have separate queues, and QueueOf picks one by the camera's render type. The
 * phases share the passes' isConfigureSuccess and the static record of bound attachments, so their
 * order matters.
 */
using Orvex.Utility.Quality;

namespace Halvor.Rendering;

/// <summary>
/// Draws one camera at a time with a list of passes. Passes hand the picture on through the camera's attachments and the
/// record of what is bound.
/// </summary>
public sealed partial class ZScriptableRenderer : IDisposable
{
    static readonly ProfilingSampler finalBlit = new("ZScriptableRenderer.FinalBlit"), startRendering = new("ZScriptableRenderer.InternalStartRendering"),
        finishRendering = new("ZScriptableRenderer.InternalFinishRendering");

    /// <summary>
    /// Filled in the constructor and not changed afterwards. A pass that is switched on in the data
    /// later joins only when the renderer is made again.
    /// </summary>
    readonly List<ZScriptableRendererPass> m_RenderPassQueue = [], m_RenderPassQueueUI = [];
    readonly ZForwardLights m_ForwardLights = new();

    public ZScriptableRenderer(ZScriptableRendererData data)
    {
        // Comes first, so Instance is already this renderer when Keep initialises the passes.
        Instance = this;
        // The quality settings are copied here. Later changes to them arrive only through the
        // property setters.
        IsFullScreenUI = QualityGradeSetting.IsFullScreenUI;
        (IsExtendRenderScale, ExtendRenderScale) = (QualityGradeSetting.UseExtendRenderScale, QualityGradeSetting.Current.extendScale);
        Data = data;
        m_BlitMaterial = MaterialOf(data.shaders.blitPS);
        m_CopyDepthMaterial = MaterialOf(data.shaders.copyDepthPS);
        m_SamplingMaterial = MaterialOf(data.shaders.samplingPS);
        // After the materials, so a pass finds them ready in its Initialize.
        Keep(data.rendererPassList, m_RenderPassQueue);
        Keep(data.rendererPassListUI, m_RenderPassQueueUI);
    }

    /// <summary>The one that draws a camera right now.</summary>
    public static ZScriptableRenderer? current { get; internal set; }
    /// <summary>The one that was made last.</summary>
    public static ZScriptableRenderer? Instance { get; private set; }
    /// <summary>Phones and computers are drawn alike; what is set is not kept.</summary>
    public static ZRenderPassPlatform currentPlatform { get => ZRenderPassPlatform.Mobile; set { } }
    public static bool SupportSubPass => GraphicsDevice.SupportsSubPasses;

    internal ZScriptableRendererData Data { get; }
    internal RenderContext? context { get; set; }

    public Material? m_BlitMaterial { get; }
    public Material? m_CopyDepthMaterial { get; }
    public Material? m_SamplingMaterial { get; }
    public Material? blitMateral => m_BlitMaterial;
    public Material? copyDepthMateral => m_CopyDepthMaterial;
    public Material? samplingMaterial => m_SamplingMaterial;
    public ShaderVariants? shaderVariants => Data.shaderVariants;
    /// <summary>The passes of the scene.</summary>
    public IReadOnlyList<ZScriptableRendererPass> RendererPasses => m_RenderPassQueue;

    /// <summary>A screen of the interface hides the scene, so most of its passes rest.</summary>
    public bool IsFullScreenUI { get; set; }
    public bool IsVirtualScene { get; set; }
    /// <summary>Passes need to know how things moved on the screen.</summary>
    public bool UseMotionVectors { get; set; }
    public bool IsExtendRenderScale { get; set; }
    public float ExtendRenderScale { get; set; } = 1;

    /// <summary>Before the camera's view is culled: passes decide whether they run, and what they want to be seen.</summary>
    public void BeforeCulling(ref CullingParameters parameters, ref ZCameraData cameraData)
    {
        // Shadows are off by default. Passes get the parameters by reference in Configure below,
        // so one that needs shadows can turn them on again, which would be undone if these lines
        // came after the loop.
        parameters.ShadowDistance = 0;
        parameters.Options &= ~CullingOptions.ShadowCasters;
        // Leaves room for one light beyond the additional ones.
        parameters.MaxVisibleLights = ZRenderPipeline.maxVisibleAdditionalLights + 1;
        // The interface needs neither lights, probes nor occlusion, so culling skips that work.
        if (cameraData.renderType == ZCameraRenderType.UI)
            parameters.Options &= ~(CullingOptions.Occlusion | CullingOptions.Lighting | CullingOptions.ReflectionProbes);
        foreach (var pass in QueueOf(cameraData))
            pass.Configure(ref parameters, ref cameraData, this);
    }

    /// <summary>
    /// BeforeCulling has to run first for the same camera, because the passes decide there whether
    /// they take part. The work of all SetUp calls goes into one list, which is executed before the
    /// first pass runs, so every pass can rely on what the others set up.
    /// </summary>
    public void Execute(RenderContext context, ref ZRenderingData data)
    {
        var queue = QueueOf(data.cameraData);
        var list = CommandList.Get();
        list.BeginSample(startRendering);
        foreach (var pass in queue)
            if (pass.isConfigureSuccess)
                pass.SetUp(list, ref data, this);
        // One of them may have enlarged the picture for those after it.
        data.cameraData.cameraTargetDescriptor = data.cameraData.sceneDescriptor;
        list.EndSample(startRendering);
        // Recorded after the SetUp loop, since passes get the data by reference there and may
        // still change the camera's values.
        SetCameraMatrices(list, data.cameraData, setInverseMatrices: true);
        // Interface cameras get the matrices only; the other values and the lights keep what was
        // set before.
        if (data.cameraData.renderType != ZCameraRenderType.UI)
        {
            const DepthTextureMode moving = DepthTextureMode.Depth | DepthTextureMode.MotionVectors;
            // Read after SetUp, so a pass can still ask for motion vectors there. Without such a
            // wish both bits are removed, Depth included, while other bits of the camera stay.
            data.cameraData.camera.DepthTextures = UseMotionVectors ? data.cameraData.camera.DepthTextures | moving : data.cameraData.camera.DepthTextures & ~moving;
            SetPerCameraShaderVariables(list, data.cameraData);
            SetShaderTimeValues(list);
            m_ForwardLights.Setup(list, ref data);
        }
        // Has to happen before the loop below, or the passes would draw without these matrices,
        // values and lights.
        context.Execute(list);
        CommandList.Return(list);
        foreach (var pass in queue)
            if (pass.isConfigureSuccess)
            {
                pass.Run(context, ref data, this);
                // The device draws while the next pass is prepared.
                context.Submit();
            }
    }

    /// <summary>After all cameras of the frame.</summary>
    public void FinishRendering(RenderContext context, ref ZRenderingData data)
    {
        var list = CommandList.Get();
        list.BeginSample(finishRendering);
        // Unlike Execute this does not ask isConfigureSuccess, so CleanUp must also cope with a
        // pass that was never set up for this frame.
        foreach (var pass in QueueOf(data.cameraData))
            pass.CleanUp(list, ref data, this);
        list.EndSample(finishRendering);
        context.Execute(list);
        CommandList.Return(list);
        // Only the place of the camera's picture goes back; the static record of what is bound
        // stays as it is.
        SetCameraRenderTarget(RenderTargetId.CameraTarget, RenderTargetId.CameraTarget);
    }

    /// <summary>Brings the present picture to the camera's target, unless it is there.</summary>
    public void FinalBlit(RenderContext context, ref ZRenderingData data)
    {
        // The source is what is bound now, not cameraColorTarget, so the last pass has to leave
        // the finished picture bound.
        RenderTargetId source = currentColorAttachment, target = OutputOf(data.cameraData);
        if (source == target)
            return;
        // Happens when the data names no blit shader or one that is not found. The picture then
        // does not reach the target.
        if (m_BlitMaterial is null)
        {
            ZDebug.LogError($"Missing {nameof(m_BlitMaterial)}. {nameof(ZScriptableRenderer)} render pass will not execute. Check for missing reference in the renderer resources.");
            return;
        }
        var list = CommandList.Get();
        list.BeginSample(finalBlit);
        // Where textures begin at the top, v becomes 1 - v, so 0.25 reads from 0.75 and the
        // picture stands upright.
        list.SetGlobalVector(ZShaderPropertyId.blitScaleBias, GraphicsDevice.TextureOriginTop ? new Vector4(1, -1, 0, 1) : new Vector4(1, 1));
        list.SetKeyword(ZShaderKeywordStrings.LinearToSRGBConversion, data.cameraData.requireSrgbConversion);
        // A camera that fills its target overwrites all of it, so the old content need not be
        // loaded. Depth is not needed afterwards and is not stored.
        if (data.cameraData.isDefaultViewport || data.cameraData.isSceneViewCamera)
            Blit(list, source, target, setActiveRenderTarget: true, m_BlitMaterial, 0, ClearFlag.All, ClearFlag.Depth);
        else
        {
            list.SetGlobalTexture(ZShaderPropertyId.sourceTex, source);
            // Keeps the old content, because the camera covers only its own rectangle and what
            // lies around it must survive.
            SetActiveRenderTarget(list, target, 0, 0);
            // The quad's corners already run from -1 to 1, so without view and projection it fills
            // exactly the viewport.
            list.SetViewProjection(Matrix4x4.Identity, Matrix4x4.Identity);
            list.SetViewport(data.cameraData.pixelRect);
            list.DrawMesh(ZRenderingUtils.fullscreenMesh, Matrix4x4.Identity, m_BlitMaterial, 0, 0);
        }
        list.EndSample(finalBlit);
        // Puts the camera's matrices back for whatever is drawn after the copy.
        list.SetViewProjection(data.cameraData.camera.WorldToCamera, data.cameraData.camera.Projection);
        context.Execute(list);
        CommandList.Return(list);
    }

    /// <summary>Where a camera's finished picture belongs.</summary>
    internal static RenderTargetId OutputOf(in ZCameraData camera) => camera.targetTexture is { } texture ? texture : RenderTargetId.CameraTarget;

    /// <summary>
    /// The pass objects come from the data and are used again by the next renderer. The old
    /// renderer must therefore be disposed before a new one is made, as CreateRenderers of the
    /// pipeline asset does; the other way round, passes that were just initialised would be
    /// disposed.
    /// </summary>
    public void Dispose()
    {
        foreach (var pass in m_RenderPassQueue)
            pass.Dispose();
        foreach (var pass in m_RenderPassQueueUI)
            pass.Dispose();
    }

    List<ZScriptableRendererPass> QueueOf(in ZCameraData camera) => camera.renderType == ZCameraRenderType.UI ? m_RenderPassQueueUI : m_RenderPassQueue;

    static void Keep(List<ZScriptableRendererPass?> from, List<ZScriptableRendererPass> queue)
    {
        // The pattern also drops empty entries of the list. Order is kept, and it is the order in
        // which the passes run.
        foreach (var pass in from)
            if (pass is { editorOnly: false, isActive: true, supportGameView: true })
            {
                queue.Add(pass);
                pass.Initialize();
            }
    }

    static Material? MaterialOf(string shader)
    {
        // An empty name means that no shader is wanted and gives null without a message, while a
        // name that is not found is logged. Users of the materials have to expect null in both
        // cases.
        if (shader.Length == 0)
            return null;
        if (Shader.Find(shader) is { } found)
            return new Material(found);
        ZDebug.LogError($"The renderer's shader {shader} does not exist.");
        return null;
    }
}
