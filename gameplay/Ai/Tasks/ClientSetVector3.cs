/*
 * Assigns one shared vector to another within a single update, all three parts together, and ends
 * with Success.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Copies a value into a variable.</summary>
public sealed class ClientSetVector3 : ClientBaseAction
{
    public SharedVariable<Vector3> key = new();
    public SharedVariable<Vector3> value = new();

    public override TreeStatus OnUpdate()
    {
        key.Value = value.Value;
        return TreeStatus.Success;
    }
}
