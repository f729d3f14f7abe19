/*
 * Assigns one shared string to another within a single update; null is not filtered out but passed
 * on.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Copies a value into a variable.</summary>
public sealed class ClientSetString : ClientBaseAction
{
    public SharedVariable<string> key = new();
    public SharedVariable<string> value = new();

    public override TreeStatus OnUpdate()
    {
        key.Value = value.Value;
        return TreeStatus.Success;
    }
}
