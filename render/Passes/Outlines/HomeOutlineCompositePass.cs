namespace Halvor.Rendering;

/// <summary>Lays the blurred outlines of what is chosen in a home over the scene.</summary>
public sealed class HomeOutlineCompositePass : ZScriptableRendererPassSingleton<HomeOutlineCompositePass>
{
    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/CompositeHomePostOutline");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && ZHomeOutlinePass.IsRuntimeActive && ZHomeOutlinePass.Instance!.EnablePostOutline;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => ZRenderingUtils.Cover(cmd, material!, 0);
}
