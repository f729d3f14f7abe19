namespace Halvor.Rendering;

/// <summary>The place of an enlarger for devices of other kinds. It never runs; <see cref="ZGaussFRenderPass"/> does its work.</summary>
public sealed class ZUpScaleRenderPass : ZScriptableRendererPassSingleton<ZUpScaleRenderPass>
{
    public UpScaleWay UpscaleWay { get; set; }
    public float SettingScale { get; set; }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => false;
}
