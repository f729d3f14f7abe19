namespace Halvor.Rendering;

/// <summary>Things that bend what lies behind them, drawn over a copy of the picture.</summary>
public sealed class ZDrawAfterTransparentPass : ZDrawObjectsPassSingleton<ZDrawAfterTransparentPass>
{
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && ZCopyColorTextureRef.HasReference;
}
