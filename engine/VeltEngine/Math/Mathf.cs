/*
 * Float helpers for clamping, blending, wrapping and angles in degrees. The angle functions and
 * PingPong rest on Repeat, the limited blends on Clamp01.
 */
namespace VeltEngine;

public static partial class Mathf
{
    public const float Deg2Rad = MathF.PI / 180, Rad2Deg = 180 / MathF.PI;

    /// <summary>
    /// NaN fails the first comparison and gives 0.
    /// </summary>
    public static float Clamp01(float v) => v > 0 ? v < 1 ? v : 1 : 0;
    public static float Lerp(float a, float b, float t) => a + (b - a) * Clamp01(t);
    public static float LerpUnclamped(float a, float b, float t) => a + (b - a) * t;
    /// <summary>
    /// An empty range gives 0 instead of dividing by zero.
    /// </summary>
    public static float InverseLerp(float a, float b, float v) => a == b ? 0 : Clamp01((v - a) / (b - a));
    public static float LerpAngle(float a, float b, float t) => a + DeltaAngle(a, b) * Clamp01(t);

    /// <summary>Degrees of the shorter way from a to b, from -180 to 180.</summary>
    public static float DeltaAngle(float a, float b)
    {
        // From 350 to 10, -340 wraps to 20; from 10 to 350, 340 becomes -20.
        var turn = Repeat(b - a, 360);
        return turn > 180 ? turn - 360 : turn;
    }

    /// <summary>The remainder in [0, length), for negative values too.</summary>
    public static float Repeat(float t, float length) =>
        t - MathF.Floor(t / length) * length is var rest && rest >= 0 && rest < length ? rest : 0;

    /// <summary>
    /// Rises, then falls: with length 3, t = 4 gives 3 - |4 - 3| = 2.
    /// </summary>
    public static float PingPong(float t, float length) => length - MathF.Abs(Repeat(t, length * 2) - length);

    /// <summary>
    /// Lands on b when a step would pass it.
    /// </summary>
    public static float MoveTowards(float a, float b, float step) => MathF.Abs(b - a) <= step ? b : a + MathF.Sign(b - a) * step;

    public static float SmoothStep(float a, float b, float t)
    {
        t = Clamp01(t);
        return a + (b - a) * t * t * (3 - 2 * t);
    }

    /// <summary>
    /// The tolerance grows with the values; the tiny second term serves those around zero.
    /// </summary>
    public static bool Approximately(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);
}
