/*
 * Assigns one shared bool to another within a single update; only key is written, and the result
 * is Success.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Copies a value into a variable.</summary>
public sealed class ClientSetBool : ClientBaseAction
{
    public SharedVariable<bool> key = new();
    public SharedVariable<bool> value = new();

    public override TreeStatus OnUpdate()
    {
        key.Value = value.Value;
        return TreeStatus.Success;
    }
}
