namespace Halvor.Rendering;

/// <summary>Lets the graphics device find the plants in view. Without this pass the processor does it.</summary>
public sealed class ZVegetationCullPass : ZScriptableRendererPassSingleton<ZVegetationCullPass>
{
    /// <summary>Also leaves out what stands behind other things.</summary>
    public bool UseHizCull = true;
    /// <summary>Fewer of a kind are all drawn.</summary>
    public int NeedCullCount = 64;

    public override bool OnInitialize() => GraphicsDevice.SupportsCompute;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !renderer.IsExtendRenderScale && !ZDrawSceneMaskPass.StandsForScene && ZVegetationDrawPass.IsRuntimeActive
        && ZVegetationDrawPass.Instance?.vegetationCompute_ is not null && !ZVegetationMgr.Instance.ForceInvisible;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) =>
        ZVegetationMgr.Instance.ComputeCull(cmd, ZVegetationDrawPass.Instance!.vegetationCompute_!, renderingData.cameraData.camera, UseHizCull && ZHizMapPass.Runs && ZHizMapPass.IsHizMapCreated);

    public override void OnDispose() => ZVegetationMgr.Instance.ReleaseDrawers();
}
