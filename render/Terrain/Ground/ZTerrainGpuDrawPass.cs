namespace Halvor.Rendering;

/// <summary>Draws the ground that <see cref="ZTerrainGpuComputePass"/> found in view.</summary>
public sealed class ZTerrainGpuDrawPass : ZScriptableRendererPassSingleton<ZTerrainGpuDrawPass>
{
    public Material? TerrainMaterial => material;

    public override bool OnInitialize() => CheckMaterial("Farshore/TerrainGpu");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => ZTerrainGpuComputePass.Runs;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        for (var slice = 0; slice < TerrainVTMgr.MostSlices; slice++)
            if (ZTerrainGpuBuilder.Instance.IsPatchComputeSuccess(slice))
                ZTerrainGpuBuilder.Instance.Draw(cmd, slice, material!);
    }
}
