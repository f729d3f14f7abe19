/*
 * Measures shade in the air with the shadow map, blurs it, and hands the result on with its colour
 * as shader globals. OnConfigure checks that the shadow pass can take part, and OnSetup checks
 * again that it really runs before it takes two textures and sends the settings. Draw fills the
 * first texture and then blurs it into the second.
 */
namespace Halvor.Rendering;

/// <summary>Finds how much of the air before each place lies in the shade near the camera. The final picture is darkened by it.</summary>
public sealed class ZVolumetricShadowRenderPass : ZScriptableRendererPassSingleton<ZVolumetricShadowRenderPass>
{
    /// <summary>The last metres of the shadows have faded.</summary>
    const float Faded = 5;

    static readonly int parameters1 = Shader.PropertyId("_VolumetricShadowParam1"), parameters2 = Shader.PropertyId("_VolumetricShadowParam2"), parameters3 = Shader.PropertyId("_VolumetricShadowParam3"),
        shade = Shader.PropertyId("_VolumetricShadow"), blurred = Shader.PropertyId("_VolumetricShadowBlur"), color = Shader.PropertyId("_VolumetricShadowColor"),
        result = Shader.PropertyId("_VolumetricShadowTex");

    public GraphicsFormat format = GraphicsFormat.R8_UNorm;

    public override bool OnInitialize() => CheckMaterials("Farshore/PPS/VolumetricShadow", "Farshore/PPS/Shadow Blur");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        ZGBufferPass.IsRuntimeActive && ZShadowCastPass.IsRuntimeActive && !renderer.IsFullScreenUI && !renderer.IsVirtualScene && FetchVolume<ZVolumetricShadowVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Without a map there is nothing to look up.
        if (!ZShadowCastPass.Runs)
        {
            // Returning here leaves both textures untaken and keeps the lines below from using
            // shadow settings when no map is drawn.
            isConfigureSuccess = false;
            return;
        }
        var volume = FetchVolume<ZVolumetricShadowVolume>();
        var size = SizeOf(renderingData.cameraData.cameraTargetDescriptor, volume.downSample.Value, format);
        Take(cmd, shade, size);
        Take(cmd, blurred, size);
        var shadows = ZShadowCastPass.Instance!;
        // Index of the farthest cascade: with 4 cascades it is 3. It picks the matrix below too.
        var last = shadows.shadowSettings.cascadesCount - 1;
        // The reach ends where the shadows begin to fade: a shadowDistance of 50 is sent as 45.
        cmd.SetGlobalVector(parameters1, new Vector4(shadows.shadowSettings.shadowDistance - Faded, last, volume.minShadow.Value, volume.DitheringBlur.Value));
        cmd.SetGlobalVector(parameters2, new Vector4(0, 0, volume.blurOffset.Value, volume.shadowIntensity.Value));
        // The third number undoes the depth scale of an orthographic projection, -2 / (far -
        // near), and so gives the depth that the last cascade spans: an M22 of -0.02 gives 100.
        cmd.SetGlobalVector(parameters3, new Vector4(volume.maxRayDistance.Value, volume.minStepLength.Value,
            -2 / shadows.GetShadowProjectMatrix(renderingData.cameraData.cameraType, last).M22));
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        cmd.SetRenderTarget(new RenderTargetId(shade), RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, materials[0], 0);
        // The blur reads the first texture, so it needs a target of its own.
        cmd.SetRenderTarget(new RenderTargetId(blurred), RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, materials[1], 0);
        cmd.SetGlobalColor(color, FetchVolume<ZVolumetricShadowVolume>().ShadowColor.Value);
        // Shaders get the blurred texture under this name, not the raw shade.
        cmd.SetGlobalTexture(result, new RenderTargetId(blurred));
        renderer.BindCamera(cmd);
    }

    /// <summary>
    /// ZLightScatteringRenderPass sizes its textures with this too, so a change here reaches both
    /// passes. Depth is dropped, and Srgb is off because the values are amounts of shade, not
    /// colours.
    /// </summary>
    internal static RenderTextureDescriptor SizeOf(in RenderTextureDescriptor picture, int smaller, GraphicsFormat format) =>
        picture.Smaller(smaller) with { DepthBits = 0, Format = format, Srgb = false };
}
