using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Whether the tree begins again after its end.</summary>
public sealed class ClientCheckTreeIsRepeated : ClientBaseConditional
{
    public override TreeStatus OnUpdate() => Answer(Owner.RestartWhenComplete);
}
