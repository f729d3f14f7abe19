/*
 * Reads a bool variable of the node's flow; a missing one counts as false.
 */
namespace Weftwright.Logic;

public partial class EPFlowEvaluatorBool
{
    public override bool Execute() => node!.flow.GetVar<VariableBool>(res!.varBool)?.Value ?? false;
}
