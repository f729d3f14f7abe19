namespace Halvor.Rendering;

/// <summary>Draws the ground that <see cref="ZTerrainGpuComputePass"/> found in view.</summary>
public sealed class ZTerrainGpuDrawPass : ZScriptableRendererPassSingleton<ZTerrainGpuDrawPass>
{
    public Material? TerrainMaterial => material;

    public override bool OnInitialize() => CheckMaterial("Farshore/TerrainGpu");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => ZTerrainGpuComputePass.Runs;

    public override void Execute(ref RenderContext context, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var cmd = CommandList.Get();
        cmd.BeginSample(profilingSampler!);
        for (var slice = 0; slice < TerrainVTMgr.MostSlices; slice++)
            if (ZTerrainGpuBuilder.Instance.IsPatchComputeSuccess(slice))
                ZTerrainGpuBuilder.Instance.Draw(cmd, slice, material!);
        cmd.EndSample(profilingSampler!);
        context.Execute(cmd);
        CommandList.Return(cmd);
    }
}
