/*
 * Sets the camera's matrices and clears the depth before the base pass draws, so that nothing in
 * the scene hides the interface.
 */
namespace Halvor.Rendering;

/// <summary>Draws the interface over the scene.</summary>
public sealed class ZUIPass : ZDrawObjectsPassSingleton<ZUIPass>
{
    protected override void BeforeDraw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ZScriptableRenderer.SetCameraMatrices(cmd, renderingData.cameraData, setInverseMatrices: true);
        cmd.Clear(ClearFlag.Depth, default);
    }
}
