/*
 * Assigns one shared float to another within a single update, without rounding or limits, and ends
 * with Success.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Copies a value into a variable.</summary>
public sealed class ClientSetFloat : ClientBaseAction
{
    public SharedVariable<float> key = new();
    public SharedVariable<float> value = new();

    public override TreeStatus OnUpdate()
    {
        key.Value = value.Value;
        return TreeStatus.Success;
    }
}
