/*
 * Computes blend weights from a parameter and thresholds into a span the caller supplies. Linear
 * works on floats, the other two on Vector2 points.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public static class MixWeights { public static void Linear(float p, ReadOnlySpan<float> thresholds, Span<float> weights) => throw null!; public static void Cartesian(Vector2 p, ReadOnlySpan<Vector2> thresholds, Span<float> weights) => throw null!; public static void Directional(Vector2 p, ReadOnlySpan<Vector2> thresholds, Span<float> weights) => throw null!; }
