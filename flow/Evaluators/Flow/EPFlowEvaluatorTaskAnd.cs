/*
 * True when there are results and none is false; an empty or null list gives false.
 */
namespace Weftwright.Logic;

[Reserved]
public partial class EPFlowEvaluatorTaskAnd
{
    public override bool ExecuteWithParam(List<bool>? refParams) => refParams is { Count: > 0 } && !refParams.Contains(false);
}
