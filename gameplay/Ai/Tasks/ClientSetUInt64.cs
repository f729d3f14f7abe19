/*
 * Assigns one shared 64-bit number to another in one update; both are signed, so negative values
 * pass unchanged.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Copies a value into a variable.</summary>
public sealed class ClientSetUInt64 : ClientBaseAction
{
    public SharedVariable<long> key = new();
    public SharedVariable<long> value = new();

    public override TreeStatus OnUpdate()
    {
        key.Value = value.Value;
        return TreeStatus.Success;
    }
}
