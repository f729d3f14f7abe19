/*
 * Computes one of four float operations on two shared variables and stores the result in a third
 * within one update.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Adds (0), subtracts (1), multiplies (2) or divides (3).</summary>
public sealed class ClientFloatOperator : ClientBaseAction
{
    public SharedVariable<float> Value1 = new();
    public SharedVariable<int> OperatorType = new();
    public SharedVariable<float> Value2 = new();
    public SharedVariable<float> StoreResult = new();

    public override TreeStatus OnUpdate()
    {
        // An operator outside 0 to 3 stores 0 and still succeeds. Dividing by 0 does not throw
        // with floats: 1 / 0 stores infinity.
        StoreResult.Value = OperatorType.Value switch
        {
            0 => Value1.Value + Value2.Value,
            1 => Value1.Value - Value2.Value,
            2 => Value1.Value * Value2.Value,
            3 => Value1.Value / Value2.Value,
            _ => 0,
        };
        return TreeStatus.Success;
    }
}
