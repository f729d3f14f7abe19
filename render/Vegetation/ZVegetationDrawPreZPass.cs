namespace Halvor.Rendering;

/// <summary>Draws the depth of the plants that the graphics device has found, before <see cref="ZVegetationDrawPass"/> lights them.</summary>
public sealed class ZVegetationDrawPreZPass : ZScriptableRendererPassSingleton<ZVegetationDrawPreZPass>
{
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        ZVegetationCullPass.Runs && !renderer.IsExtendRenderScale && !ZDrawSceneMaskPass.StandsForScene && ZVegetationMgr.Instance.HasVegetation;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => ZVegetationMgr.Instance.PreZDepth(cmd);
}
