using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Whether the tree begins again after its end.</summary>
public sealed class ClientSetTreeIsRepeat : ClientBaseAction
{
    public SharedVariable<bool> Repeat = new();

    public override TreeStatus OnUpdate()
    {
        Owner.RestartWhenComplete = Repeat.Value;
        return TreeStatus.Success;
    }
}
