/*
 * Sets, raises or lowers an int variable by a constant from the record and finishes; a missing
 * target or another operation changes nothing.
 */
namespace Weftwright.Logic;

public partial class EPFlowActionIntOperator
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (CurrentFlow!.GetVar<VariableInt>(intOperatorRes!.target) is { } target)
            target.Value = intOperatorRes.operation switch
            {
                IntOperation.Set => intOperatorRes.value,
                IntOperation.Plus => target.Value + intOperatorRes.value,
                IntOperation.Minus => target.Value - intOperatorRes.value,
                _ => target.Value,
            };
        SetToFinish();
    }
}
