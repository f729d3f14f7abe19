using FidelityFX;

namespace Halvor.Rendering;

/// <summary>Moves the camera by less than a pixel, another way in every frame, while the picture is put together from several.</summary>
public sealed class ZFSR3CameraMatrixPass : ZScriptableRendererPassSingleton<ZFSR3CameraMatrixPass>
{
    static readonly int previousPlain = Shader.PropertyId("_PrevViewProjNonJittered"), plain = Shader.PropertyId("_ViewProjNonJittered");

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
        if (!ReferenceEquals(camera, data.camera) || sequence.frameCount < Time.FrameCount - 1)
        {
            // There is nothing to go on from.
            camera = data.camera;
            (sequence.PreviousView, sequence.PreviousProjection) = (data.GetViewMatrix(), data.GetGPUProjectionMatrix());
            ZFSR3RenderPass.Instance?.SetClear();
        }
        var (width, height) = (data.cameraTargetDescriptor.Width, data.cameraTargetDescriptor.Height);
        Fsr3.GetJitterOffset(out var x, out var y, Time.FrameCount, Fsr3.GetJitterPhaseCount(width, data.pixelWidth));
        Jitter = new Vector2(x, y);
        sequence.currentMatrix = Matrix4x4.Translate(new Vector3(2 * x / width, 2 * y / height)) * data.GetProjectionMatrix();
        sequence.frameCount = Time.FrameCount;
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref readonly var data = ref renderingData.cameraData;
        var view = data.GetViewMatrix();
        cmd.SetViewProjection(view, sequence.currentMatrix);
        cmd.SetGlobalMatrix(previousPlain, sequence.PreviousProjection * sequence.PreviousView);
        cmd.SetGlobalMatrix(plain, data.GetGPUProjectionMatrix() * view);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (isConfigureSuccess)
            (sequence.PreviousView, sequence.PreviousProjection) = (renderingData.cameraData.GetViewMatrix(), renderingData.cameraData.GetGPUProjectionMatrix());
    }

    public override void OnDispose() => camera = null;
}
