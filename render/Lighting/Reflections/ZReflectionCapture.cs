namespace Halvor.Rendering;

/// <summary>A place whose surroundings were taken as pictures, for shiny things near it to mirror.</summary>
public sealed class ZReflectionCapture : VeltBehaviour
{
    internal const int TOD_COUNT = 8;

    public EZReflectionCaptureType CaptureType = EZReflectionCaptureType.Static;
    /// <summary>Metres.</summary>
    public float InfluenceRadius = 10;
    public float Brightness = 1;
    /// <summary>One, or eight over the day, or one for each of the times.</summary>
    public Cubemap?[] BakedCubemaps = new Cubemap?[1];
    /// <summary>Hours.</summary>
    public float[] BakeTime = new float[1];

    /// <summary>The pictures that are shown at an hour, and how far the first has become the second.</summary>
    internal (Cubemap? Current, Cubemap? Target, float Share) At(float hour)
    {
        var (index, share) = CaptureType switch
        {
            EZReflectionCaptureType.Weather => OverTheDay(Math.Clamp(hour, 0, 24)),
            EZReflectionCaptureType.Custom => Between(BakeTime, Math.Clamp(hour, 0, 24)),
            _ => (0, 0f),
        };
        var next = CaptureType == EZReflectionCaptureType.Static ? 0 : (index + 1) % BakedCubemaps.Length;
        return (BakedCubemaps.ElementAtOrDefault(index), BakedCubemaps.ElementAtOrDefault(next), share);
    }

    internal static (int Index, float Share) OverTheDay(float hour)
    {
        var at = hour * (TOD_COUNT - 1) / 24;
        return ((int)at, at - (int)at);
    }

    internal static (int Index, float Share) Between(ReadOnlySpan<float> times, float hour)
    {
        if (hour <= times[0])
            return (0, hour / MathF.Max(times[0], 0.001f));
        for (var i = 1; i < times.Length; i++)
            if (hour <= times[i])
                return (i, (hour - times[i - 1]) / (times[i] - times[i - 1]));
        return (times.Length - 1, hour / 24);
    }
}
