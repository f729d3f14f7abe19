/*
 * Sets a string variable from the record and finishes; a missing target or another operation
 * changes nothing.
 */
namespace Weftwright.Logic;

public partial class EPFlowActionStringOperator
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (CurrentFlow!.GetVar<VariableString>(stringOperatorRes!.target) is { } target && stringOperatorRes.operation == StringOperation.Set)
            target.Value = stringOperatorRes.value;
        SetToFinish();
    }
}
