/*
 * Leaves the shares of its children to MixWeights.Directional, which compares lengths and angles
 * of points.
 */
namespace VeltEngine.Playback;

/// <summary>Weighs by length and direction.</summary>
public sealed class DirectionalMixState : PlaneMixState
{
    private protected override void Weigh(Vector2 parameter, ReadOnlySpan<Vector2> thresholds, Span<float> weights) => MixWeights.Directional(parameter, thresholds, weights);
}
