/*
 * Draws one mesh at the camera's position, so the sky moves along with the viewer and only AngleY
 * turns it. The pass is left out while mesh or material is missing.
 */
namespace Halvor.Rendering;

/// <summary>Draws the sky that the scene hands over, round the camera.</summary>
public sealed class ZSkyBoxPass : ZScriptableRendererPassSingleton<ZSkyBoxPass>
{
    public Mesh? SkyMesh { get; set; }
    public Material? SkyMaterial { get; set; }
    public bool ForceInvisible { get; set; }
    /// <summary>Turn about the vertical axis, in degrees.</summary>
    public float AngleY { get; set; }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !ZDrawSceneMaskPass.StandsForScene && !ForceInvisible && SkyMesh && SkyMaterial;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // A material from ZFlickerRenderPass goes before SkyMaterial and is drawn with SkyPass;
        // without one, pass 0 of SkyMaterial is used.
        var flicker = ZFlickerRenderPass.SkyMaterial;
        cmd.DrawMesh(SkyMesh!, Matrix4x4.Trs(renderingData.cameraData.camera.Transform.Position, Quaternion.Euler(0, AngleY, 0), Vector3.One), flicker ?? SkyMaterial!, 0, flicker is null ? 0 : ZFlickerRenderPass.SkyPass);
    }
}
