namespace Halvor.Rendering;

/// <summary>Lets the ocean of the scene draw itself round the camera.</summary>
public sealed class ZOceanRenderPass : ZScriptableRendererPassSingleton<ZOceanRenderPass>
{
    /// <summary>The ocean's own. It outlives the pass, which comes and goes with the quality.</summary>
    public static Action<CommandList, Camera>? Callback { get; set; }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && Callback is not null && !ZDrawSceneMaskPass.StandsForScene && FetchVolume<ZWaterSsprVolume>().openOcean.Value;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => Callback?.Invoke(cmd, renderingData.cameraData.camera);
}
