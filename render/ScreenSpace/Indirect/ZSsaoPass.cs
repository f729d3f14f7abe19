/*
 * Works out ambient occlusion in three full-screen steps, each of which reads the texture of the
 * one before. Setup reads the camera's depth, the second step samples with the depth pyramid and a
 * small random texture, and the composition writes the result that lighting shaders read.
 * OnInitialize makes the random texture and OnDispose destroys it, while the three targets are
 * taken anew in OnSetup. Draw raises the enabling flag when the result is bound, and OnCleanup
 * lowers it.
 */
namespace Halvor.Rendering;

/// <summary>Finds how much of the sky each place sees, before the sun's light comes for all at once: only the light of the sky gets darker by it.</summary>
public sealed class ZSsaoPass : ZScriptableRendererPassSingleton<ZSsaoPass>
{
    /// <summary>
    /// Side of the random texture in texels. SSAOParams divides by it to tile the texture over the
    /// picture, so both must use this one value. It has to stay a multiple of 4 for the pattern in
    /// MakeChance to join at the edges.
    /// </summary>
    internal const int ChanceSide = 64;
    /// <summary>
    /// The first three are pass indices of the shader. The largest sizes limit what SSAOParams
    /// reckons with, not the size of the textures.
    /// </summary>
    const int SsaoSetup = 0, SsaoUpSample = 1, Composition = 2, MaxWidth = 2560, MaxHeight = 1440;
    const float LampScale = 20, Threshold = 0.005f;

    static readonly int setupTexture = Id("_SSAOSetupTexture"), downSample = Id("_SSAODownSample"), composed = Id("_CompositionAO"), screenSpaceAO = Id("_ScreenSpaceAO"), compositionParams = Id("_CompositionParams"),
        worldToView = Id("_SSAOtWorldToViewMatrix"), ssaoColor = Id("_SSAOColor"), hzbTexture = Id("_HZBTexture"), multiLight = Id("_SSAOMultiLightAttenuation"), randomNormal = Id("_RandomNormalTexture"),
        viewInverse = Id("_InputViewInverse"), viewMinMax = Id("_InputViewMinMax"), threshold = Id("_ThresholdInverse"), ditherIntensity = Id("_VolumeDitherIntensity"), ditherCross = Id("_VolumeDitherCross"),
        result = Id("_ScreenSpaceAmbientOcclusion"), enable = Id("_EnableSSAO");

    [SerializeField] SSAOParams m_SsaoConfigs = new();
    Texture2D? m_RandomNormalTexture;

    public override bool OnInitialize()
    {
        if (!CheckMaterial("Farshore/PPS/SSAO"))
            return false;
        // Made once and kept when initialization runs again. Without a material the method has
        // returned already, so no texture is left over for a pass that can't run.
        m_RandomNormalTexture ??= MakeChance();
        return true;
    }

    /// <summary>Where things are lit as they are drawn, there is nothing yet to darken.</summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && ZHizMapPass.Runs && ZGBufferPass.Runs && FetchVolume<ZSsaoVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // The three targets have the picture's size and differ in format and filter. They hold
        // data, not colours for display, so sRGB conversion is off.
        var size = renderingData.cameraData.cameraTargetDescriptor with { DepthBits = 0, Srgb = false };
        Take(cmd, setupTexture, size with { Format = GraphicsFormat.R16G16B16A16_SFloat }, FilterMode.Point);
        Take(cmd, downSample, size with { Format = GraphicsFormat.R8_UNorm });
        Take(cmd, composed, size with { Format = GraphicsFormat.R16_SFloat }, FilterMode.Point);
        cmd.SetGlobalTexture(randomNormal, m_RandomNormalTexture!);
        // Set before Draw and scaled by 20: a setting of 0.5 reaches the shader as 10.
        cmd.SetGlobalFloat(multiLight, FetchVolume<ZSsaoVolume>().AoMultilightAttenuation.Value * LampScale);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref readonly var data = ref renderingData.cameraData;
        var (volume, m) = (FetchVolume<ZSsaoVolume>(), material!);
        float width = data.cameraTargetDescriptor.Width, height = data.cameraTargetDescriptor.Height;
        cmd.SetGlobalMatrix(worldToView, data.camera.Transform.WorldToLocal);
        cmd.SetGlobalVector(viewInverse, new Vector4(1 / width, 1 / height));
        // The smallest and largest coordinates lie half a texel inside the edges, at the centres
        // of the outermost texels. For a width of 1920 they are 0.5 / 1920 and 1919.5 / 1920.
        cmd.SetGlobalVector(viewMinMax, new Vector4(0.5f / width, 0.5f / height, (width - 0.5f) / width, (height - 0.5f) / height));
        cmd.SetGlobalFloat(threshold, Threshold);
        // The depth is read as a texture here, which is why the helper below binds its targets
        // without a depth buffer.
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        Cover(cmd, setupTexture, SsaoSetup);

        cmd.SetGlobalFloat(ditherIntensity, volume.VolumeDitherIntensity.Value);
        cmd.SetGlobalFloat(ditherCross, volume.VolumeDitherCross.Value);
        // The first size is limited side by side, the second is the true one. A picture of 3840 by
        // 2160 gives 2560 by 1440 and so a scale of 1.5; up to the limit the scale is 1.
        m_SsaoConfigs.UpdateSSAOParams(cmd, volume, data.GetProjectionMatrix(), new(MathF.Min(width, MaxWidth), MathF.Min(height, MaxHeight)), new(width, height));
        // Must follow the first draw and come before the second, which reads what the first has
        // written.
        cmd.SetGlobalTexture(setupTexture, new RenderTargetId(setupTexture));
        // OnConfigure asks for ZHizMapPass because this step needs its depth pyramid.
        cmd.SetGlobalTexture(hzbTexture, ZHizMap.Instance.HizMap);
        Cover(cmd, downSample, SsaoUpSample);

        cmd.SetGlobalTexture(screenSpaceAO, new RenderTargetId(downSample));
        cmd.SetGlobalVector(compositionParams, new Vector4(volume.gradientDistance.Value, volume.gradientRadius.Value, volume.gradientStartDensity.Value, volume.gradientRangeDensity.Value));
        cmd.SetGlobalColor(ssaoColor, volume.ssaoColor.Value);
        Cover(cmd, composed, Composition);
        cmd.SetGlobalTexture(result, new RenderTargetId(composed));
        // Raised after the composition, so shaders are told to read the result when it has been
        // drawn and bound.
        cmd.SetGlobalInt(enable, 1);
        // The last step leaves its own texture bound as the target, so the targets have to be set
        // again before anything else draws.
        ZScriptableRenderer.Rebind(cmd);

        // Shares the name of the utility it calls, but first binds the target and takes the
        // material from the enclosing method.
        void Cover(CommandList cmd, int target, int pass)
        {
            cmd.SetRenderTarget(new RenderTargetId(target), RenderTargetId.None);
            ZRenderingUtils.Cover(cmd, m, pass);
        }
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => cmd.SetGlobalInt(enable, 0);

    public override void OnDispose()
    {
        if (m_RandomNormalTexture is not null)
            VeltObject.Destroy(m_RandomNormalTexture);
        // Must be cleared, because OnInitialize makes a texture only where the field is null and
        // would otherwise keep the destroyed one.
        m_RandomNormalTexture = null;
    }

    /// <summary>Sixteen directions that are spread evenly over each square of four by four texels.</summary>
    static Texture2D MakeChance()
    {
        // Holds each number from 0 to 15 once, so a square of four by four texels has no direction
        // twice.
        ReadOnlySpan<byte> order = [0, 11, 7, 3, 10, 4, 15, 12, 6, 8, 1, 14, 13, 2, 9, 5];
        var texture = new Texture2D(ChanceSide, ChanceSide, GraphicsFormat.R8G8B8A8_UNorm) { Name = "Random Normals", Filter = FilterMode.Point };
        var pixels = texture.GetPixels<Color32>();
        for (var i = 0; i < pixels.Length; i++)
        {
            // The row within the square picks a group of four entries, the column one of them.
            // Pixel 130 lies in row 2 and column 2, so it takes entry 2 * 4 + 2 = 10. Using i % 4
            // for the column works because the side is a multiple of 4.
            var way = order[i / ChanceSide % 4 * 4 + i % 4];
            // The sixteen angles are spread over half a turn: number 8 stands at 90 degrees, and
            // 180 is not reached. The sine is moved into 0 to 1 first, so lengths lie between 0.77
            // and 1.
            var (length, angle) = (1 - (MathF.Sin(1.98f * way) * 0.5f + 0.5f) * 0.23f, way * MathF.PI / order.Length);
            // Number 0 has the length 0.885 and points along the first axis, so it is stored as
            // 241 and 127.
            pixels[i] = new(Quantize8SignedByte(length * MathF.Cos(angle)), Quantize8SignedByte(length * MathF.Sin(angle)), 0, 255);
        }
        texture.Apply();
        return texture;
    }

    /// <summary>
    /// Maps -1 to 0, 0 to 127 and 1 to 255. A factor of 256 would turn 1 into 256, which doesn't
    /// fit a byte. Input must lie within -1 and 1.
    /// </summary>
    static byte Quantize8SignedByte(float x) => (byte)((x * 0.5f + 0.5f) * 255.999f);

    static int Id(string name) => Shader.PropertyId(name);
}
