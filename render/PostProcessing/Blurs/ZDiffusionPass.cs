namespace Halvor.Rendering;

/// <summary>Lays a blurred picture of what is bright over the finished one.</summary>
public sealed class ZDiffusionPass : ZScriptableRendererPassSingleton<ZDiffusionPass>
{
    const int MAX_FILTER_SAMPLES = 32;
    const int Power = 0, Blur = 1, Composite = 2, DownSample = 3;

    static readonly int near = Shader.PropertyId("_DiffusionComposite"), nearAcross = Shader.PropertyId("_DiffusionX1"), wide = Shader.PropertyId("_DiffusionY2"),
        wideAcross = Shader.PropertyId("_DiffusionX2"), result = Shader.PropertyId("_DiffusionResult"), source = Shader.PropertyId("_CurrentTex"), count = Shader.PropertyId("_SampleCount"),
        taps = Shader.PropertyId("_SampleOffsets"), tint = Shader.PropertyId("_TintColor");

    [SerializeField] float CrossCenterWeight;
    [SerializeField] Color TintColor = Color.White;
    readonly Vector2[] m_offsetAndWeight = new Vector2[MAX_FILTER_SAMPLES];
    readonly Vector4[] m_shaderOffsets = new Vector4[MAX_FILTER_SAMPLES];

    internal override bool RedrawsFinished => true;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/Diffusion");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && cameraData.isDefaultViewport && FetchVolume<ZDiffusionVolume>().IsActive();

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var size = renderingData.cameraData.cameraTargetDescriptor;
        var full = size with { DepthBits = 0, Format = GraphicsFormat.R8G8B8A8_UNorm, Srgb = false };
        var half = full with { Width = (full.Width + 1) / 2, Height = (full.Height + 1) / 2 };
        var quarter = half with { Width = (half.Width + 1) / 2, Height = (half.Height + 1) / 2 };
        Take(cmd, near, half);
        Take(cmd, nearAcross, half);
        Take(cmd, wide, quarter);
        Take(cmd, wideAcross, quarter);
        var scene = ZScriptableRenderer.currentColorAttachment;
        Step(cmd, scene, near, Power);
        Soften(cmd, near, nearAcross, size.Width / 2 * 2, size.Height / 2 * 2);
        Step(cmd, new RenderTargetId(near), wide, DownSample);
        Soften(cmd, wide, wideAcross, size.Width / 2, size.Height / 2);
        cmd.SetGlobalTexture(source, scene);
        BindFinished(cmd, result, size.Format, renderingData.cameraData, renderer);
        ZRenderingUtils.Cover(cmd, material!, Composite);
    }

    void Soften(CommandList cmd, int picture, int between, float width, float height)
    {
        var volume = FetchVolume<ZDiffusionVolume>();
        var radius = MathF.Truncate(width) * volume.KernelSizePercent.Value * 0.01f * 0.5f;
        var samples = Compute1DGaussianFilterKernel(m_offsetAndWeight, radius, MathF.Max(CrossCenterWeight, 0), volume.FilterSize.Value);
        cmd.SetGlobalInt(count, samples);
        Across(new Vector2(volume.Scale.Value / width, 0));
        Step(cmd, new RenderTargetId(picture), between, Blur);
        Across(new Vector2(0, volume.Scale.Value / height));
        Step(cmd, new RenderTargetId(between), picture, Blur);

        void Across(Vector2 texel)
        {
            for (var i = 0; i < samples; i++)
                m_shaderOffsets[i] = new Vector4(texel.X * m_offsetAndWeight[i].X, texel.Y * m_offsetAndWeight[i].X, m_offsetAndWeight[i].Y);
            cmd.SetGlobalVectors(taps, m_shaderOffsets);
            cmd.SetGlobalColor(tint, texel.Y > 0 ? TintColor : Color.White);
        }
    }

    /// <summary>Offsets in texels and weights that sum to 1; each tap lies between two texels and takes both.</summary>
    /// <returns>How many there are.</returns>
    internal static int Compute1DGaussianFilterKernel(Span<Vector2> outOffsetAndWeight, float kernelRadius, float crossCenterWeight, float filterSize)
    {
        var most = outOffsetAndWeight.Length - 1;
        var sigma = Math.Clamp(kernelRadius, 1e-5f, most);
        var radius = (int)MathF.Min(MathF.Ceiling(MathF.Max(MathF.Min(Math.Clamp(filterSize, 0.1f, 10) * kernelRadius, most), 1e-5f)), most);
        var (samples, sum) = (0, 0f);
        for (var j = -radius; j <= radius; j += 2)
        {
            float first = WeightAt(j), second = j == radius ? 0 : WeightAt(j + 1), both = first + second;
            // Far from the middle nothing is left to weigh.
            if (both <= 0)
                continue;
            outOffsetAndWeight[samples++] = new Vector2(j + second / both, both);
            sum += both;
        }
        for (var i = 0; i < samples; i++)
            outOffsetAndWeight[i].Y /= sum;
        return samples;

        float WeightAt(float x)
        {
            float far = MathF.Abs(x), middle = MathF.Max(0, 1 - far);
            if (crossCenterWeight > 1)
                return MathF.Pow(middle, crossCenterWeight);
            var bell = MathF.Exp(-16.7f * (far / sigma) * (far / sigma));
            return bell + (middle - bell) * crossCenterWeight;
        }
    }

    void Step(CommandList cmd, RenderTargetId from, int to, int pass)
    {
        cmd.SetGlobalTexture(source, from);
        cmd.SetRenderTarget(new RenderTargetId(to), RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, pass);
    }
}
