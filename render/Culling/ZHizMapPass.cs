namespace Halvor.Rendering;

/// <summary>Keeps the <see cref="ZHizMap"/> of all that is solid in the picture.</summary>
public sealed class ZHizMapPass : ZScriptableRendererPassSingleton<ZHizMapPass>
{
    [SerializeField] ComputeShader? m_HizMapCompute;

    /// <summary>There is a map, of this frame or the last one that had any.</summary>
    public static bool IsHizMapCreated => ZHizMap.Instance.HizMap is { IsCreated: true };

    /// <summary>The map is of the world, not of a stage that hid it.</summary>
    internal static bool ShowsWorld { get; private set; }

    public override bool OnInitialize()
    {
        if (m_HizMapCompute is null || !GraphicsDevice.SupportsCompute)
            return false;
        ZHizMap.Instance.SetComputeShader(m_HizMapCompute);
        return true;
    }

    /// <summary>Other cameras see other things.</summary>
    internal static bool IsFor(in ZCameraData cameraData) => ReferenceEquals(cameraData.camera, Camera.Main);

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        IsFor(cameraData) && !renderer.IsFullScreenUI && (!renderer.IsExtendRenderScale || ZSSRPass.IsRuntimeActive || ZSsaoPass.IsRuntimeActive) && !ZDrawSceneMaskPass.StandsForScene && (ZGBufferPass.IsRuntimeActive || ZDrawOpaquePass.IsRuntimeActive);

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref readonly var camera = ref renderingData.cameraData;
        ShowsWorld = !renderer.IsExtendRenderScale;
        var size = camera.cameraTargetDescriptor;
        var (place, matrix) = (camera.camera.Transform.Position, camera.GetGPUProjectionMatrix() * camera.GetViewMatrix());
        ZHizMap.Instance.Update(cmd, new(size.Width, size.Height), renderer.cameraDepthTarget, HizMapType.FarDepth, place, matrix);
        if (ZHizShadowMaskPass.Runs)
            ZHizMap.Instance.Update(cmd, new(size.Width, size.Height), renderer.cameraDepthTarget, HizMapType.NearDepth, place, matrix);
    }

    public override void OnDispose() => ZHizMap.Instance.ReleaseHizMap();
}
