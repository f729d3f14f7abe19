namespace Halvor.Rendering;

/// <summary>Lets the graphics device find the plants in view. Without this pass the processor does it.</summary>
public sealed class ZVegetationCullPass : ZScriptableRendererPassSingleton<ZVegetationCullPass>
{
    [SerializeField] ComputeShader? vegetationCompute_;

    /// <summary>Also leaves out what stands behind other things.</summary>
    public bool UseHizCull = true;
    /// <summary>Fewer of a kind are all drawn.</summary>
    public int NeedCullCount = 64;

    public override bool OnInitialize()
    {
        if (vegetationCompute_ is null)
            ZDebug.LogError("Vegetation ComputeShader is null");
        return vegetationCompute_ is not null && GraphicsDevice.SupportsCompute;
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !renderer.IsExtendRenderScale && !ZDrawSceneMaskPass.StandsForScene && ZVegetationDrawPass.IsRuntimeActive && !ZVegetationMgr.Instance.ForceInvisible;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) =>
        ZVegetationMgr.Instance.ComputeCull(cmd, vegetationCompute_!, renderingData.cameraData.camera, UseHizCull && ZHizMapPass.Runs && ZHizMapPass.IsHizMapCreated);

    public override void OnDispose() => ZVegetationMgr.Instance.ReleaseDrawers();
}
