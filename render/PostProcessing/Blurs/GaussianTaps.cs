namespace Halvor.Rendering;

/// <summary>Points along a line with the shares that they have in a blurred one, for shaders that include "shaders/taps.glsl".</summary>
sealed class GaussianTaps
{
    const int MAX_FILTER_SAMPLES = 32;

    static readonly int count = Shader.PropertyId("_SampleCount"), points = Shader.PropertyId("_SampleOffsets"), tint = Shader.PropertyId("_TintColor");

    readonly Vector2[] m_offsetAndWeight = new Vector2[MAX_FILTER_SAMPLES];
    readonly Vector4[] m_shaderOffsets = new Vector4[MAX_FILTER_SAMPLES];
    int samples;

    /// <param name="radius">In texels.</param>
    public void Spread(float radius, float crossCenterWeight = 0, float filterSize = 1) => samples = Compute1DGaussianFilterKernel(m_offsetAndWeight, radius, crossCenterWeight, filterSize);

    /// <param name="texel">One step along the line.</param>
    public void Set(CommandList cmd, Vector2 texel, Color color)
    {
        for (var i = 0; i < samples; i++)
            m_shaderOffsets[i] = new Vector4(texel.X * m_offsetAndWeight[i].X, texel.Y * m_offsetAndWeight[i].X, m_offsetAndWeight[i].Y);
        cmd.SetGlobalInt(count, samples);
        cmd.SetGlobalVectors(points, m_shaderOffsets);
        cmd.SetGlobalColor(tint, color);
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
}
