/*
 * Blends fog over the camera's colour with one full-screen draw. OnSetup uploads the shared haze
 * colours and raises the fog flag, Draw turns the camera and the blended volume into shader
 * constants and then covers the picture, and OnCleanup lowers the flag. The sun's direction
 * doesn't come from the volume: SetLightDir has to bring it before Draw, and it is kept between
 * frames. ZMobileDistanceFog stands back while this pass is active.
 */
namespace Halvor.Rendering;

/// <summary>Lays fog over the finished scene: haze that grows with the distance, mist that lies in the valleys, and a glow towards the sun.</summary>
public sealed class ZPostFogPass : ZScriptableRendererPassSingleton<ZPostFogPass>
{
    // The settings count in hundredths of metres.
    const float Scale = 0.01f, DensityScale = 0.1f;
    /// <summary>
    /// In scaled units, counted from a layer's height. With the default fogHeight of 300 the layer
    /// lies at 3, so the observer counts as no higher than 65539.
    /// </summary>
    const float HighestObserver = 65536;

    static readonly int parameters1 = Shader.PropertyId("_ExponentialFogParameters"), parameters2 = Shader.PropertyId("_ExponentialFogParameters2"),
        parameters3 = Shader.PropertyId("_ExponentialFogParameters3"), fogColor = Shader.PropertyId("_ExponentialFogColorParameter"),
        lightDirection = Shader.PropertyId("_InscatteringLightDirection"), glowColor = Shader.PropertyId("_DirectionalInscatteringColor"),
        distance1 = Shader.PropertyId("_DistanceFogParameters"), distance2 = Shader.PropertyId("_DistanceFogParameters2"), distanceColor = Shader.PropertyId("_DistanceFogColorParameters"),
        sky = Shader.PropertyId("_SkyboxFogExtParameters"), enabled = Shader.PropertyId("_EnableFogPass"), inverse = Shader.PropertyId("F_MATRIX_I_VP"),
        corners = Shader.PropertyId("F_MATRIX_FRUSTUN_CORNERS");

    Vector3 m_mainLightDir;

    /// <summary>Where the scene's sun shines to.</summary>
    public void SetLightDir(float x, float y, float z) => m_mainLightDir = new Vector3(x, y, z);

    /// <summary>
    /// The weights add up to about 1, so white gives 1 and a pure green of 1 gives about 0.715.
    /// </summary>
    public static float ComputeLuminance(Color color) => 0.2126729f * color.R + 0.7151522f * color.G + 0.072175f * color.B;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/Fog");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && FetchVolume<ZPostFogVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ZMobileDistanceFog.Tell(cmd);
        cmd.SetGlobalFloat(enabled, 1);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Both uploads must come before Cover, since the draw reads the constants that are set by
        // then.
        UpdateCameraUniforms(cmd, renderingData.cameraData);
        UpdateFogUniforms(cmd, renderingData.cameraData.camera, FetchVolume<ZPostFogVolume>());
        // The depth is read, so it cannot be bound.
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        cmd.SetRenderTarget(renderer.cameraColorTarget, RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, 0);
        // The fog was drawn without a depth target, so the camera's own targets must be bound
        // again for what draws next.
        renderer.BindCamera(cmd);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => cmd.SetGlobalFloat(enabled, 0);

    static void UpdateCameraUniforms(CommandList cmd, in ZCameraData data)
    {
        var camera = data.camera;
        // Takes a point of the projected picture back to the world: the product leads from world
        // to clip space, and its inverse leads back.
        cmd.SetGlobalMatrix(inverse, (GraphicsDevice.GpuProjection(camera.Projection, false) * camera.WorldToCamera).Inverse);
        var place = camera.Transform;
        // Half the height of the far plane. With a far distance of 1000 and a field of view of 60
        // degrees it is 1000 * tan(30°), about 577; the aspect then makes half the width of it.
        var up = place.Up * (camera.Far * MathF.Tan(0.5f * camera.FieldOfView * Mathf.Deg2Rad));
        var (right, ahead) = (place.Right * (up.Length * camera.Aspect), place.Forward * camera.Far);
        var rows = new Matrix4x4();
        // The rows run bottom left, bottom right, top left, top right, and the shader depends on
        // that order. They lead from the camera to the corners of the far plane; the camera's
        // position is not added.
        rows.SetRow(0, ahead - up - right);
        rows.SetRow(1, ahead - up + right);
        rows.SetRow(2, ahead + up - right);
        rows.SetRow(3, ahead + up + right);
        cmd.SetGlobalMatrix(corners, rows);
    }

    void UpdateFogUniforms(CommandList cmd, Camera camera, ZPostFogVolume fog)
    {
        // The second layer's height counts from the first one's. A fogHeight of 300 and a
        // secFogHeight of 100 put the layers at 3 and 4.
        float density = fog.fogDensity.Value * DensityScale, falloff = fog.fogHeightFalloff.Value * DensityScale, height = fog.fogHeight.Value * Scale,
            density2 = fog.secFogDensity.Value * DensityScale, falloff2 = fog.secFogHeightFalloff.Value * DensityScale, height2 = height + fog.secFogHeight.Value * Scale;
        // The lower of the two layers' limits holds. A second layer without density gives
        // float.MaxValue instead, so its height has no say.
        var highest = MathF.Min(height + HighestObserver, density2 > 0 ? height2 + HighestObserver : float.MaxValue);
        var observer = MathF.Min(camera.Transform.Position.Y, highest);
        // Without a sun the factor is 1, and the glow keeps the colour of the settings.
        var luminance = RenderSettings.Sun is { } sun && sun ? ComputeLuminance(sun.Color) : 1;
        var glow = fog.fogDirectionalInscatteringColor.Value;
        // At gives 2 to the power of -falloff * (observer - height). With a falloff of 0.001 and
        // an observer 100 above the layer that is 2^-0.1, so about 0.93 of the density is left;
        // below the layer the factor is above 1. Its exponent is held between -125 and 126, which
        // keeps the result a finite, normal float.
        cmd.SetGlobalVector(parameters1, new Vector4(density * At(falloff, height), falloff, highest, fog.fogStartDistance.Value * Scale));
        cmd.SetGlobalVector(parameters2, new Vector4(density2 * At(falloff2, height2), falloff2, density2, height2));
        cmd.SetGlobalVector(parameters3, new Vector4(density, height, 0, fog.fogCutoffDistance.Value * Scale));
        // Alpha carries the share of the scene that must still show through: a greatest opacity of
        // 1 gives 0, and 0.8 gives 0.2.
        cmd.SetGlobalVector(fogColor, WithAlpha(fog.fogInscatteringColor.Value, 1 - fog.fogMaxOpacity.Value));
        // The stored direction is the one the light travels in, so it is turned round to point at
        // the sun. A negative start distance is raised to 0; the default of 10000 becomes 100.
        cmd.SetGlobalVector(lightDirection, new Vector4(-m_mainLightDir.X, -m_mainLightDir.Y, -m_mainLightDir.Z, MathF.Max(fog.fogDirectionalInscatteringStartDistance.Value * Scale, 0)));
        // The sun's luminance scales the glow's strength but leaves its hue as set. The lower
        // bound keeps the exponent above zero.
        cmd.SetGlobalVector(glowColor, new Vector4(glow.R * luminance, glow.G * luminance, glow.B * luminance, Math.Clamp(fog.fogDirectionalInscatteringExponent.Value, 0.000001f, 1000)));
        // These distances go to the shader without Scale, unlike fogStartDistance above: a start
        // of 100 stays 100.
        cmd.SetGlobalVector(distance1, new Vector4(fog.fogDistanceStart.Value, fog.fogDistanceRange.Value, fog.fogDistanceDensity.Value, fog.fogDistanceGradient.Value));
        cmd.SetGlobalVector(distance2, new Vector4(fog.fogDistanceScreenGradient.Value, 0));
        cmd.SetGlobalVector(distanceColor, WithAlpha(fog.fogDistanceInscatteringColor.Value, fog.fogDistanceDensity.Value));
        cmd.SetGlobalVector(sky, new Vector4(fog.skyboxFogDensity.Value, fog.skyboxFogVerticalExponent.Value));

        // How much denser than at its own height a layer is where the observer stands.
        float At(float falloff, float height) => MathF.Pow(2, Math.Clamp(-falloff * (observer - height), -125, 126));

        static Vector4 WithAlpha(Color color, float alpha) => new(color.R, color.G, color.B, alpha);
    }
}
