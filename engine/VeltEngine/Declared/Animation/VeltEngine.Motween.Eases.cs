/*
 * Computes an ease value from elapsed time and duration, with overshoot and period as shape
 * inputs.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Motween;

public static class Eases { public static float Evaluate(EaseKind e, float time, float duration, float overshoot, float period) => throw null!; }
