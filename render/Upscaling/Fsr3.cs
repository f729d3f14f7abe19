using Halvor.Rendering;

namespace FidelityFX;

/// <summary>How a picture that is drawn smaller than it is shown is put together from several frames.</summary>
public static partial class Fsr3
{
    /// <summary>Points within a pixel at full size.</summary>
    const float Phases = 8;

    public static Fsr3Context CreateContext(Vector2Int displaySize, Vector2Int maxRenderSize, IFsr3Callbacks callbacks, bool lowQuality, InitializationFlags flags)
    {
        flags = GraphicsDevice.ReversedDepth ? flags | InitializationFlags.EnableDepthInverted : flags & ~InitializationFlags.EnableDepthInverted;
        var context = new Fsr3Context();
        context.Create(new() { Flags = flags, MaxRenderSize = maxRenderSize, DisplaySize = displaySize, Callbacks = callbacks, LowQuality = lowQuality });
        return context;
    }

    public static float GetUpscaleRatioFromQualityMode(QualityMode qualityMode) => qualityMode switch
    {
        QualityMode.Quality => 1.5f,
        QualityMode.Balanced => 1.7f,
        QualityMode.Performance => 2,
        QualityMode.UltraPerformance => 3,
        _ => 1,
    };

    public static void GetRenderResolutionFromQualityMode(out int renderWidth, out int renderHeight, int displayWidth, int displayHeight, QualityMode qualityMode)
    {
        var ratio = GetUpscaleRatioFromQualityMode(qualityMode);
        (renderWidth, renderHeight) = ((int)MathF.Round(displayWidth / ratio), (int)MathF.Round(displayHeight / ratio));
    }

    /// <summary>By how many levels finer textures have to be read for the larger picture.</summary>
    public static float GetMipmapBiasOffset(int renderWidth, int displayWidth) => MathF.Log2((float)renderWidth / displayWidth) - 1;

    /// <summary>After so many frames the camera looks from the same points again. The smaller the picture, the more it takes.</summary>
    public static int GetJitterPhaseCount(int renderWidth, int displayWidth)
    {
        var ratio = (float)displayWidth / renderWidth;
        return (int)(Phases * ratio * ratio);
    }

    /// <summary>In pixels off the middle of one.</summary>
    public static void GetJitterOffset(out float x, out float y, int index, int phaseCount)
    {
        var i = phaseCount == 0 ? index : index % phaseCount;
        (x, y) = (Halton(i + 1, 2) - 0.5f, Halton(i + 1, 3) - 0.5f);
    }

    /// <summary>How much a pixel counts at this distance.</summary>
    internal static float Lanczos2(float x)
    {
        if (MathF.Abs(x) < float.Epsilon)
            return 1;
        var p = MathF.PI * x;
        return MathF.Sin(p) / p * (MathF.Sin(p / 2) / (p / 2));
    }

    static float Halton(int index, int radix) => index < 1 ? 0 : TAAHaltonSequence.Halton(index, radix);
}
