namespace Halvor.Rendering;

/// <summary>Fog that fills a part of the scene.</summary>
public sealed class ZVolumeFogPass : ZDrawObjectsPassSingleton<ZVolumeFogPass>
{
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => !renderer.IsFullScreenUI;
}
