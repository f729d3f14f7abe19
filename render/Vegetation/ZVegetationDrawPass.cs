/*
 * Collects the blocks in view while it is configured and draws them afterwards in one of two ways.
 * If ZVegetationCullPass runs, the manager draws from its buffers on the graphics device;
 * otherwise the processor picks the plants through NearPlants.
 */
namespace Halvor.Rendering;

/// <summary>Draws the small plants of the scene.</summary>
public sealed class ZVegetationDrawPass : ZScriptableRendererPassSingleton<ZVegetationDrawPass>
{
    /// <summary>Finds the plants in view for the <see cref="ZVegetationCullPass"/>.</summary>
    [SerializeField] internal ComputeShader? vegetationCompute_;
    readonly NearPlants plants = new();

    /// <summary>The processor can find them, too.</summary>
    public override bool OnInitialize()
    {
        if (vegetationCompute_ is null)
            ZDebug.LogError("Vegetation ComputeShader is null");
        return true;
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        var plants = ZVegetationMgr.Instance;
        if (renderer.IsFullScreenUI || renderer.IsExtendRenderScale || plants.ForceInvisible || ZDrawSceneMaskPass.StandsForScene)
            return false;
        // Has to come before HasVegetation is read, which tells whether this very call found a
        // block. The blocks it collects are also what both ways of drawing work from.
        plants.PreCull(cullingParameters, cameraData.camera.Transform.Position);
        return plants.HasVegetation;
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (ZVegetationCullPass.Runs)
            ZVegetationMgr.Instance.Draw(cmd);
        else
            ZVegetationMgr.Instance.Draw(cmd, plants, renderingData.cameraData.camera);
    }
}
