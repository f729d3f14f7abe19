/*
 * Resets to false, the same answer that EPFlowEvaluatorBool gives for a missing variable.
 */
namespace Weftwright.Logic;

public partial class VariableBool
{
    public override void Reset() => Value = default;

    public override string ToString() => Value.ToString();
}
