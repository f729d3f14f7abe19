using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Holds in so many of a hundred cases.</summary>
public sealed class ClientProbability : ClientBaseConditional
{
    public SharedVariable<int> prob = new();

    public override TreeStatus OnUpdate() => Answer(prob.Value >= Random.Shared.Next(1, 100));
}
