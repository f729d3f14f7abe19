/*
 * Sets a bool variable and finishes; a target that is not found is passed over.
 */
namespace Weftwright.Logic;

public partial class EPFlowActionBoolOperator
{
    public override void OnEnter()
    {
        base.OnEnter();
        var flow = CurrentFlow!;
        // Invert negates the operand and not the target: operand true gives false, whatever the
        // target held.
        if (flow.GetVar<VariableBool>(boolOperateRes!.target) is { } target)
            target.Value = boolOperateRes.operation switch
            {
                BoolOperation.Set => flow.GetVarBoolUnite(boolOperateRes.value),
                BoolOperation.Invert => !flow.GetVarBoolUnite(boolOperateRes.value),
                _ => target.Value,
            };
        SetToFinish();
    }
}
