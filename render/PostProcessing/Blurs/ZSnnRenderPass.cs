namespace Halvor.Rendering;

/// <summary>Paints the picture anew: of two places opposite each other round a pixel, the one that is more like it counts.</summary>
public sealed class ZSnnRenderPass : ZScriptableRendererPassSingleton<ZSnnRenderPass>
{
    static readonly int snnTex_ = Shader.PropertyId("_PostProcessSnnTex"), SNNFilterParameter0 = Shader.PropertyId("SNNFilterParameter0"), SNNFilterParameter1 = Shader.PropertyId("SNNFilterParameter1");

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/SNN");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && FetchVolume<ZSnnVolume>().IsActive();

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var v = FetchVolume<ZSnnVolume>();
        Take(cmd, snnTex_, renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0 });
        cmd.SetGlobalVector(SNNFilterParameter0, new Vector4(v.XOffsetSize.Value, v.YOffsetSize.Value, v.NearLerpWeight.Value, v.NearMinThreshold.Value));
        cmd.SetGlobalVector(SNNFilterParameter1, new Vector4(v.FilterStrength.Value, v.FarLerpWeight.Value, v.FarMinThreshold.Value, v.DistanceFade.Value));
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        // Who draws later may want the picture as it was.
        cmd.SetGlobalTexture(ZShaderPropertyId.colorTexture, ZScriptableRenderer.currentColorAttachment);
        ZScriptableRenderer.Redraw(cmd, snnTex_, material!, 0);
    }
}
