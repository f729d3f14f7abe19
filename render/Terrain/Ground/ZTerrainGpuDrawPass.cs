/*
 * Draws, for each slice, the pieces that the compute pass has listed, as ground, as edges or as
 * boxes. It does no culling itself and reads the settings of the compute pass, so both agree on
 * which lists were filled.
 */
namespace Halvor.Rendering;

/// <summary>Draws the ground that <see cref="ZTerrainGpuComputePass"/> found in view.</summary>
public sealed class ZTerrainGpuDrawPass : ZScriptableRendererPassSingleton<ZTerrainGpuDrawPass>
{
    /// <summary>For developers: every piece, every part or every picture that the colours come from has a tint of its own.</summary>
    [SerializeField] bool patchDebug_, nodeDebug_, mipDebug_;

    /// <summary>
    /// The builder also takes this material for the ground's shadows.
    /// </summary>
    public Material? TerrainMaterial => material;

    /// <summary>
    /// The order matters: Draw takes the second material for the boxes.
    /// </summary>
    public override bool OnInitialize() => CheckMaterials("Farshore/TerrainGpu", "Farshore/TerrainBoundsDebug");

    public override void AfterInitialized()
    {
        base.AfterInitialized();
        // Keywords are switched off as well as on, so none stays from an earlier state of the
        // material.
        foreach (var (keyword, on) in (ReadOnlySpan<(string, bool)>)[("ENABLE_PATCH_DEBUG", patchDebug_), ("ENABLE_NODE_DEBUG", nodeDebug_), ("ENABLE_MIP_DEBUG", mipDebug_)])
            if (on)
                material!.EnableKeyword(keyword);
            else
                material!.DisableKeyword(keyword);
    }

    /// <summary>
    /// Without the compute pass there are no lists, and Draw relies on its instance.
    /// </summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => ZTerrainGpuComputePass.Runs;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var (builder, settings) = (ZTerrainGpuBuilder.Instance, ZTerrainGpuComputePass.Instance!.Settings);
        // Slices that were not culled this frame are skipped by their flag. If both debug views
        // are on, edges win over boxes.
        for (var slice = 0; slice < TerrainVTMgr.MostSlices; slice++)
            if (!builder.IsPatchComputeSuccess(slice))
                continue;
            else if (settings.patchBoundsDebug && !settings.showWireFrame)
                builder.DrawBounds(cmd, slice, materials[1]);
            else
                builder.Draw(cmd, slice, material!, settings.showWireFrame ? ZTerrainGpuUtils.WireFrame : 0);
    }
}
