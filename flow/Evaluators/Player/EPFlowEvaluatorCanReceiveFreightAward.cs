/*
 * Leaves the answer wholly to the scripts, through EPFlowCallLuaBridge.
 */
namespace Weftwright.Logic;

public partial class EPFlowEvaluatorCanReceiveFreightAward
{
    public override bool Execute() => EPFlowCallLuaBridge.UnionResloveAward();
}
