/*
 * Assigns one shared int to another within a single update, without any range check, and ends with
 * Success.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Copies a value into a variable.</summary>
public sealed class ClientSetInt32 : ClientBaseAction
{
    public SharedVariable<int> key = new();
    public SharedVariable<int> value = new();

    public override TreeStatus OnUpdate()
    {
        key.Value = value.Value;
        return TreeStatus.Success;
    }
}
