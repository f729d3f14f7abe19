namespace Halvor.Rendering;

// Which of the pixels round a place say how much about it, since the camera looks from beside its middle.
public sealed partial class ZTaaRenderPass
{
    const float CurrentFrameWeight = 0.04f, SmallestFilter = 0.05f, Falloff = -2.29f;

    static readonly int sampleWeights = Shader.PropertyId("_TAA_FA_SampleWeights"), plusWeights = Shader.PropertyId("_TAA_FA_PlusWeights"), currentWeight = Shader.PropertyId("_TAA_F_CurrentFrameWeight"),
        fineHistory = Shader.PropertyId("_HistoryTaaTexture"), sceneColor = Shader.PropertyId("_SceneColorTexture"), sceneDepth = Shader.PropertyId("_SceneDepthTexture"),
        historyRange = Shader.PropertyId("_TAA_V_HistoryBufferUVMinMax"), historySize = Shader.PropertyId("_TAA_V_HistoryBufferSize");

    readonly float[] m_SampleWeights = new float[9], m_PlusWeights = new float[5];

    void SetFine(CommandList cmd, ZScriptableRenderer renderer, RenderTexture history, float most)
    {
        var jitter = ZTaaCameraMatrixPass.Instance!;
        // The picture has moved the other way.
        Weigh(jitter.TemporalAAProjectionJitter * -1, jitter.FilterSize, settings_.TemporalAACatmullRom == 1, m_SampleWeights, m_PlusWeights);
        float width = history.Width, height = history.Height;
        cmd.SetGlobalFloats(sampleWeights, m_SampleWeights);
        cmd.SetGlobalFloats(plusWeights, m_PlusWeights);
        cmd.SetGlobalFloat(currentWeight, MathF.Max(1 - most, CurrentFrameWeight));
        cmd.SetGlobalVector(historySize, new Vector4(width, height, 1 / width, 1 / height));
        cmd.SetGlobalVector(historyRange, new Vector4(0.5f / width, 0.5f / height, (width - 0.5f) / width, (height - 0.5f) / height));
        cmd.SetGlobalTexture(fineHistory, history);
        cmd.SetGlobalTexture(sceneColor, renderer.cameraColorTarget);
        cmd.SetGlobalTexture(sceneDepth, renderer.cameraDepthTarget);
    }

    /// <summary>Weights of three rows of three pixels, and of the middle one with those that touch its sides; each set makes 1.</summary>
    /// <param name="offset">Where in the middle pixel the place is, from its centre.</param>
    internal static void Weigh(Vector2 offset, float filterSize, bool catmullRom, Span<float> all, Span<float> plus)
    {
        var size = filterSize >= SmallestFilter ? filterSize : SmallestFilter;
        for (var i = 0; i < all.Length; i++)
        {
            float x = (i % 3 - 1 - offset.X) / size, y = (i / 3 - 1 - offset.Y) / size;
            all[i] = catmullRom ? CatmullRom(x) * CatmullRom(y) : MathF.Exp(Falloff * (x * x + y * y));
        }
        (plus[0], plus[1], plus[2], plus[3], plus[4]) = (all[1], all[3], all[4], all[5], all[7]);
        Share(all);
        Share(plus);

        static void Share(Span<float> weights)
        {
            var sum = 0f;
            foreach (var weight in weights)
                sum += weight;
            foreach (ref var weight in weights)
                weight /= sum;
        }
    }

    static float CatmullRom(float x)
    {
        var a = MathF.Min(MathF.Abs(x), 2);
        return a <= 1 ? a * (a * (1.5f * a - 2.5f)) + 1 : a * (a * (-0.5f * a + 2.5f) - 4) + 2;
    }
}
