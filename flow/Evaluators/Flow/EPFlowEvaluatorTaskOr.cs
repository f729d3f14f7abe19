/*
 * True when at least one result is true; an empty or null list gives false.
 */
namespace Weftwright.Logic;

public partial class EPFlowEvaluatorTaskOr
{
    public override bool ExecuteWithParam(List<bool>? refParams) => refParams?.Contains(true) == true;
}
