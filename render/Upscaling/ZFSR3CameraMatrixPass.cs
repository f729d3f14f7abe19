/*
 * Shifts the projection by a jitter and gives the shaders the matrices of this frame and the last,
 * with and without it. OnSetup picks the jitter and builds the shifted projection, Draw sets it
 * together with the global matrices, and OnCleanup keeps the plain view and projection for the
 * next frame. ZFSR3RenderPass reads Jitter in its own OnSetup, so this one has to be set up before
 * it.
 */
using FidelityFX;

namespace Halvor.Rendering;

/// <summary>Moves the camera by less than a pixel, another way in every frame, while the picture is put together from several.</summary>
public sealed class ZFSR3CameraMatrixPass : ZScriptableRendererPassSingleton<ZFSR3CameraMatrixPass>
{
    static readonly int previousPlain = Shader.PropertyId("_PrevViewProjNonJittered"), plain = Shader.PropertyId("_ViewProjNonJittered"),
        previous = Shader.PropertyId("_PrevViewProjJittered"), present = Shader.PropertyId("_ViewProjJittered"), inverse = Shader.PropertyId("_ViewProjJitteredInv"),
        offset = Shader.PropertyId("_JitterOffset"), moves = Shader.PropertyId("_TAA_MOTION_VECTOR");

    /// <summary>Moves it by chance too, in ten thousandths of the picture.</summary>
    [SerializeField] float FsrAntiGhosting;
    /// <summary>
    /// Carries the matrices from one frame to the next, for one camera at a time.
    /// </summary>
    readonly TAAHaltonSequence sequence = new();
    Camera? camera;

    /// <summary>In pixels of the small picture.</summary>
    public Vector2 Jitter { get; private set; }

    /// <summary>How the camera stood in the last frame; null when it is another one.</summary>
    internal TAAHaltonSequence? GetSequence(Camera of) => ReferenceEquals(camera, of) ? sequence : null;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => cameraData.isSuperSample && !renderer.IsFullScreenUI;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref readonly var data = ref renderingData.cameraData;
        // A new camera or a missed frame starts afresh: in frame 100 a count of 99 goes on, while
        // 98 is too old.
        if (!ReferenceEquals(camera, data.camera) || sequence.frameCount < Time.FrameCount - 1)
        {
            // There is nothing to go on from.
            camera = data.camera;
            (sequence.PreviousView, sequence.PreviousProjection) = (data.GetViewMatrix(), data.GetGPUProjectionMatrix());
            // The last frame is taken to have stood where this one stands, so the camera seems not
            // to have moved.
            sequence.prevViewProjJittered = sequence.PreviousProjection * sequence.PreviousView;
            ZFSR3RenderPass.Instance?.SetClear();
        }
        var (width, height) = (data.cameraTargetDescriptor.Width, data.cameraTargetDescriptor.Height);
        Fsr3.GetJitterOffset(out var x, out var y, Time.FrameCount, Fsr3.GetJitterPhaseCount(width, data.pixelWidth));
        Jitter = new Vector2(x, y);
        // The picture is two units wide after projection, so x pixels become 2 * x / width: a
        // quarter of a pixel at a width of 1000 is 0.0005. Multiplying from the left shifts the
        // projected result, by the same amount at any depth.
        sequence.currentMatrix = Matrix4x4.Translate(new Vector3(2 * x / width + Chance(), 2 * y / height + Chance())) * data.GetProjectionMatrix();
        sequence.frameCount = Time.FrameCount;

        // The random part lies between -1 and 1, so a setting of 5 moves the picture by up to
        // 0.0005 units either way. Each axis draws its own number, and Jitter does not contain it.
        float Chance() => FsrAntiGhosting == 0 ? 0 : FsrAntiGhosting * 0.0001f * (2 * System.Random.Shared.NextSingle() - 1);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref readonly var data = ref renderingData.cameraData;
        var view = data.GetViewMatrix();
        var moved = GraphicsDevice.GpuProjection(sequence.currentMatrix, true) * view;
        cmd.SetViewProjection(view, sequence.currentMatrix);
        cmd.SetGlobalMatrix(previousPlain, sequence.PreviousProjection * sequence.PreviousView);
        cmd.SetGlobalMatrix(plain, data.GetGPUProjectionMatrix() * view);
        cmd.SetGlobalMatrix(previous, sequence.prevViewProjJittered);
        cmd.SetGlobalMatrix(present, moved);
        cmd.SetGlobalMatrix(inverse, moved.Inverse);
        // The upscaler takes it back itself.
        cmd.SetGlobalVector(offset, new Vector4(0, 0, 1, 1));
        cmd.SetGlobalInt(moves, 0);
        // Has to come after the old value was set as _PrevViewProjJittered, or the shaders would
        // get the matrix of this frame as both.
        sequence.prevViewProjJittered = moved;
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Saved after drawing, when Draw has already used the values of the last frame. If the
        // pass was not configured, the older ones stay.
        if (isConfigureSuccess)
            (sequence.PreviousView, sequence.PreviousProjection) = (renderingData.cameraData.GetViewMatrix(), renderingData.cameraData.GetGPUProjectionMatrix());
    }

    /// <summary>
    /// With no camera remembered, the next OnSetup starts afresh.
    /// </summary>
    public override void OnDispose() => camera = null;
}
