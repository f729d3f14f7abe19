using Orvex.Core;

namespace Halvor.Rendering;

/// <summary>
/// Smooths edges over time: every frame looks from another point within its pixels, and is mixed with what the frames before it
/// have gathered. What has moved since is found again by its depth; what cannot have been there is dropped. From the high grade on
/// all neighbours of a pixel are weighed.
/// </summary>
public sealed partial class ZTaaRenderPass : ZScriptableRendererPassSingleton<ZTaaRenderPass>
{
    const int ClearFrames = 3;

    internal static readonly int toPrevious = Shader.PropertyId("_TAA_ToPrevious");
    static readonly int historyTexture = Shader.PropertyId("_TAA_Texture"), parameters = Shader.PropertyId("_TAA_FinalBlendParameters"), sharpness = Shader.PropertyId("_TAA_Sharpness");

    [SerializeField] TaaSettings settings_ = new();
    readonly Dictionary<Camera, (TAATextureSwap Textures, TAAHaltonSequence Sequence)> cameras = [];
    readonly List<Camera> gone = [];
    int clearFrameCount_;

    public static bool IsMotionVectorEnabled { get => IsRuntimeActive && Instance!.settings_.UseMotionVector; set => Instance?.settings_.UseMotionVector = value; }

    /// <summary>After the view changed as a whole: what was gathered counts less for some frames.</summary>
    public void SetClear() => clearFrameCount_ = ClearFrames;

    /// <summary>Null while the pass is off.</summary>
    public static TAAHaltonSequence? GetTAAHaltonSequence(Camera camera) =>
        IsRuntimeActive && Instance!.cameras.TryGetValue(camera, out var known) ? known.Sequence : null;

    public override bool OnInitialize() => CheckMaterials("Farshore/PPS/TAA", "Farshore/PPS/TAA_Standalone");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        if (renderer.IsFullScreenUI || cameraData.isSuperSample || !cameraData.isDefaultViewport || ZCreateRenderTargetPass.Instance is not { createDepthRenderTarget: true })
            return false;
        // 8 bits would never quite forget the past.
        var picture = cameraData.cameraTargetDescriptor with { DepthBits = 0, Format = GraphicsFormat.R16G16B16A16_SFloat, Srgb = false };
        if (!cameras.TryGetValue(cameraData.camera, out var known))
            cameras.Add(cameraData.camera, known = (new TAATextureSwap(picture), new TAAHaltonSequence()));
        else if (known.Textures.Descriptor != picture)
            known.Textures.ResetTexture(picture);
        return true;
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref var camera = ref renderingData.cameraData;
        var (textures, sequence) = cameras[camera.camera];
        var output = textures.Swap(out var history);
        var isNew = textures.LastFrame < Time.FrameCount - 1;
        textures.Gathered = isNew ? 0 : textures.Gathered + 1;
        if (isNew)
        {
            // New memory may hold what is no number, and no weight takes that away.
            cmd.SetRenderTarget(history, RenderTargetId.None);
            cmd.Clear(ClearFlag.Color, default);
        }
        // All of the first frames count alike.
        var most = 1 - 1f / (textures.Gathered + 1);
        var isPlain = GlobalParameters.SceneLowQuality;
        cmd.SetGlobalMatrix(toPrevious, sequence.ToPrevious(camera));
        if (isPlain)
            SetPlain(cmd, renderer, history, most);
        else
            SetFine(cmd, renderer, history, most);
        ZScriptableRenderer.SetActiveRenderTarget(cmd, output, RenderTargetId.None, ClearFlag.All, ClearFlag.Depth);
        ZRenderingUtils.Cover(cmd, materials[isPlain ? 0 : 1], 0);
        ZScriptableRenderer.SetCameraMatrices(cmd, camera, setInverseMatrices: false);
        renderer.SetCameraRenderTargetColor(output);
        textures.LastFrame = Time.FrameCount;
        clearFrameCount_ = Math.Max(clearFrameCount_ - 1, 0);
    }

    void SetPlain(CommandList cmd, ZScriptableRenderer renderer, RenderTexture history, float most)
    {
        cmd.SetGlobalVector(parameters, new Vector4(MathF.Min(most, clearFrameCount_ > 0 ? settings_.MinHistoryWeight : settings_.MaxHistoryWeight), MathF.Min(most, settings_.MinHistoryWeight),
            settings_.MotionScaleToHistoryWeight));
        cmd.SetGlobalFloat(sharpness, settings_.SharpenStrength);
        cmd.SetGlobalTexture(historyTexture, history);
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, renderer.cameraColorTarget);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (isConfigureSuccess && cameras.TryGetValue(renderingData.cameraData.camera, out var known))
        {
            ref var camera = ref renderingData.cameraData;
            (known.Sequence.PreviousView, known.Sequence.PreviousProjection) = (camera.GetViewMatrix(), camera.GetGPUProjectionMatrix());
            known.Sequence.prevViewProjNonJittered = known.Sequence.PreviousProjection * known.Sequence.PreviousView;
            known.Sequence.prevViewProjJittered = GraphicsDevice.GpuProjection(known.Sequence.currentMatrix, true) * camera.GetViewMatrix();
        }
        foreach (var camera in cameras.Keys)
            if (!camera)
                gone.Add(camera);
        foreach (var camera in gone)
        {
            cameras[camera].Textures.Release();
            cameras.Remove(camera);
        }
        gone.Clear();
    }

    public override void OnDispose()
    {
        foreach (var (textures, _) in cameras.Values)
            textures.Release();
        cameras.Clear();
    }
}
