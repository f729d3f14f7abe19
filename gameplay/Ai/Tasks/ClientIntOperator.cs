/*
 * Computes one of four whole-number operations on two shared variables and stores the result in a
 * third.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Adds (0), subtracts (1), multiplies (2) or divides (3).</summary>
public sealed class ClientIntOperator : ClientBaseAction
{
    public SharedVariable<int> Value1 = new();
    public SharedVariable<int> OperatorType = new();
    public SharedVariable<int> Value2 = new();
    public SharedVariable<int> StoreResult = new();

    public override TreeStatus OnUpdate()
    {
        // A divisor of 0 falls to the last case and stores 0 instead of throwing. The long keeps
        // int.MinValue / -1 from throwing. 7 / 2 stores 3.
        StoreResult.Value = OperatorType.Value switch
        {
            0 => Value1.Value + Value2.Value,
            1 => Value1.Value - Value2.Value,
            2 => Value1.Value * Value2.Value,
            3 when Value2.Value != 0 => (int)((long)Value1.Value / Value2.Value),
            _ => 0,
        };
        return TreeStatus.Success;
    }
}
