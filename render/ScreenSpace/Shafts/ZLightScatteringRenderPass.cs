/*
 * Builds a blurred texture of shafts that run away from the sun, and hands it on with its colour
 * as shader globals. OnSetup finds the sun on the screen, gives up if it is not in front of the
 * camera, and otherwise takes three textures and sends the settings. Draw fills the textures one
 * after the other, each with its own material. The keywords that Draw sets are global, and
 * OnCleanup clears them.
 */
namespace Halvor.Rendering;

/// <summary>Draws shafts of shade from what stands before the sun out over the picture, while a played scene wants them.</summary>
public sealed class ZLightScatteringRenderPass : ZScriptableRendererPassSingleton<ZLightScatteringRenderPass>
{
    const string cutsceneKeyword = "_CUTSCENE", onlyPlayerKeyword = "_ONLYPLAYER";

    /// <summary>
    /// Index 0 stands for _lightScatterParam1 and index 3 for _lightScatterParam4.
    /// </summary>
    static readonly int[] parameters = [.. Enumerable.Range(1, 4).Select(i => Shader.PropertyId($"_lightScatterParam{i}"))];
    static readonly int occluders = Shader.PropertyId("_Occluders"), scattering = Shader.PropertyId("_Scattering"), blur = Shader.PropertyId("_Blur"),
        color = Shader.PropertyId("_LightScatteringColor"), result = Shader.PropertyId("_LightScatteringTex");

    public GraphicsFormat format = GraphicsFormat.R8_UNorm;
    /// <summary>
    /// Used as long as the volume does not ask for its own direction.
    /// </summary>
    Vector3 lightDir_ = Vector3.Down;

    /// <summary>Where the scene's sun shines to.</summary>
    public void SetLightDir(Vector3 direction) => lightDir_ = direction;

    public override bool OnInitialize() => CheckMaterials("Farshore/PPS/Occluders", "Farshore/PPS/LightScatter", "Farshore/PPS/ScatteringShadow Blur");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        ZGBufferPass.IsRuntimeActive && !renderer.IsFullScreenUI && !renderer.IsVirtualScene && FetchVolume<ZLightScatterVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var volume = FetchVolume<ZLightScatterVolume>();
        var camera = renderingData.cameraData.camera;
        var own = volume.CustomLightDirection.Value;
        // The direction is where light goes, so subtracting it from the camera's position leads
        // towards the sun. For a direction of length 1 the point lies at the far distance.
        var sun = camera.WorldToViewport(camera.Transform.Position - (volume.UseCustomDirection.Value ? own : lightDir_) * camera.Far);
        // At or behind the camera's plane the sun has no usable place on the screen. Leaving here
        // comes before any texture is taken.
        if (sun.Z <= 0)
        {
            isConfigureSuccess = false;
            return;
        }
        var size = ZVolumetricShadowRenderPass.SizeOf(renderingData.cameraData.cameraTargetDescriptor, volume.downSample.Value, format);
        Take(cmd, occluders, size);
        Take(cmd, scattering, size);
        Take(cmd, blur, size);
        cmd.SetGlobalVector(parameters[0], new Vector4(volume.fogDensity.Value, volume.maxRayDistance.Value, volume.minShadow.Value, volume.scatter.Value));
        cmd.SetGlobalVector(parameters[1], new Vector4(volume.blurOffset.Value, volume.NearDepthBias.Value, volume.FarDepthBias.Value, volume.shadowIntensity.Value));
        // Viewport coordinates from 0 to 1 become -1 to 1, with Y turned over: (0.5, 0.5) gives
        // (0, 0) and (0.75, 0.75) gives (0.5, -0.5). The last number tells whether the custom
        // direction in parameters[3] counts.
        cmd.SetGlobalVector(parameters[2], new Vector4(2 * sun.X - 1, 1 - 2 * sun.Y, volume.Angle.Value, volume.UseCustomDirection.Value ? 1 : 0));
        cmd.SetGlobalVector(parameters[3], new Vector4(own.X, own.Y, own.Z, volume.Transition.Value));
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var volume = FetchVolume<ZLightScatterVolume>();
        cmd.SetKeyword(cutsceneKeyword, true);
        cmd.SetKeyword(onlyPlayerKeyword, volume.OnlyRole.Value);
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        // The order follows the names in OnInitialize, since materials are picked by index.
        // Occluders feed the scattering, and the blur comes last.
        Draw(occluders, materials[0]);
        Draw(scattering, materials[1]);
        Draw(blur, materials[2]);
        cmd.SetGlobalColor(color, volume.ShadowColor.Value);
        // The blurred texture is the result; the camera's picture is not drawn into here.
        cmd.SetGlobalTexture(result, new RenderTargetId(blur));
        renderer.BindCamera(cmd);

        void Draw(int target, Material material)
        {
            cmd.SetRenderTarget(new RenderTargetId(target), RenderTargetId.None);
            ZRenderingUtils.Cover(cmd, material, 0);
        }
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetKeyword(onlyPlayerKeyword, false);
        cmd.SetKeyword(cutsceneKeyword, false);
    }
}
