/*
 * Leaves the shares of its children to MixWeights.Cartesian, which compares straight distances
 * between points.
 */
namespace VeltEngine.Playback;

/// <summary>Weighs by distance.</summary>
public sealed class CartesianMixState : PlaneMixState
{
    private protected override void Weigh(Vector2 parameter, ReadOnlySpan<Vector2> thresholds, Span<float> weights) => MixWeights.Cartesian(parameter, thresholds, weights);
}
