/*
 * Fills a one-channel texture with screen-space occlusion and multiplies the camera's picture by
 * it. OnConfigure decides whether the pass takes part, OnSetup takes the texture and turns the
 * camera and ZHbaoVolume into material values, and Draw runs the two material passes. Draw reads
 * nothing from the volume, so it depends on what OnSetup left behind.
 */
namespace Halvor.Rendering;

/// <summary>Darkens corners, and the ground where things stand on it: light of the sky comes there from one side only.</summary>
public sealed class ZHbaoRenderPass : ZScriptableRendererPassSingleton<ZHbaoRenderPass>
{
    const float ReferenceArea = 1920 * 1080, SmallestRadius = 16;
    const int Occlusion = 0, Composite = 1;

    static readonly int aoTex = Shader.PropertyId("_HBAOTex"), uvToView = Shader.PropertyId("_UVToView"), aoTexelSize = Shader.PropertyId("_AO_TexelSize"), radius = Shader.PropertyId("_Radius"),
        maxRadiusPixels = Shader.PropertyId("_MaxRadiusPixels"), negInvRadius2 = Shader.PropertyId("_NegInvRadius2"), angleBias = Shader.PropertyId("_AngleBias"),
        aoMultiplier = Shader.PropertyId("_AOmultiplier"), intensity = Shader.PropertyId("_Intensity"), maxDistance = Shader.PropertyId("_MaxDistance"),
        distanceFalloff = Shader.PropertyId("_DistanceFalloff"), ditherIntensity = Shader.PropertyId("_DitherIntensity"), baseColor = Shader.PropertyId("_BaseColor");

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/HBAO");

    /// <summary>
    /// The pattern also fails when ZCreateRenderTargetPass has no instance. While ZSsaoPass runs
    /// this pass stays off, or corners would be darkened twice.
    /// </summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !ZSsaoPass.Runs && ZCreateRenderTargetPass.Instance is { createDepthRenderTarget: true } && FetchVolume<ZHbaoVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref var data = ref renderingData.cameraData;
        var volume = FetchVolume<ZHbaoVolume>();
        var (width, height) = (data.cameraTargetDescriptor.Width, data.cameraTargetDescriptor.Height);
        var (aoWidth, aoHeight) = SizeOf(width, height, volume.resolution.Value);
        Take(cmd, aoTex, new RenderTextureDescriptor { Width = aoWidth, Height = aoHeight, Format = GraphicsFormat.R8_UNorm, Samples = 1 });

        var tangent = MathF.Tan(0.5f * data.camera.FieldOfView * Mathf.Deg2Rad);
        var wide = tangent * width / height;
        var m = material!;
        // Scale and offset from texture coordinates to view-space slopes, -wide to wide and
        // -tangent to tangent. At 90 degrees and 1920 x 1080, tangent is 1 and wide 1.78, which
        // gives (3.56, 2, -1.78, -1).
        m.SetVector(uvToView, new Vector4(2 * wide, 2 * tangent, -wide, -tangent));
        m.SetVector(aoTexelSize, new Vector4(1f / aoWidth, 1f / aoHeight, aoWidth, aoHeight));
        // Half the radius, in pixels of the full-size picture at a depth of 1 m: 1080 rows, 90
        // degrees and a radius of 5 give 540 * 2.5 = 1350.
        m.SetFloat(radius, height / (2 * tangent) * (volume.radius.Value * 0.5f));
        // The root of the area ratio keeps the limit's share of the picture: 70 becomes 140 at
        // 3840 x 2160 and 35 at 960 x 540.
        m.SetFloat(maxRadiusPixels, MathF.Max(volume.maxRadiusPixels.Value * MathF.Sqrt(width * height / ReferenceArea), SmallestRadius));
        m.SetFloat(negInvRadius2, -1 / (volume.radius.Value * volume.radius.Value));
        m.SetFloat(angleBias, volume.bias.Value);
        // Grows with the bias: 0 gives 2, and the upper limit of 0.5 gives 4.
        m.SetFloat(aoMultiplier, 2 / (1 - volume.bias.Value));
        m.SetFloat(intensity, volume.intensity.Value);
        m.SetFloat(maxDistance, volume.maxDistance.Value);
        m.SetFloat(distanceFalloff, volume.distanceFalloff.Value);
        m.SetFloat(ditherIntensity, volume.DitherIntensity.Value);
        m.SetVector(baseColor, volume.baseColor.Value);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        cmd.SetRenderTarget(new RenderTargetId(aoTex), RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, Occlusion);
        // Multiplied with the picture where it is.
        cmd.SetRenderTarget(renderer.cameraColorTarget, RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, Composite);
        renderer.BindCamera(cmd);
    }

    /// <summary>Half of an odd side is rounded up.</summary>
    internal static (int Width, int Height) SizeOf(int width, int height, ZHbaoVolume.Resolution resolution) =>
        resolution == ZHbaoVolume.Resolution.Half ? ((width + 1) / 2, (height + 1) / 2) : (width, height);
}
