/*
 * Tests Lhs, which derived evaluators override, against a right-hand side that the flow turns into
 * a float at each call.
 */
using VeltEngine;

namespace Weftwright.Logic;

/// <summary>Compares a number that its kinds provide; alone it is 0.</summary>
public partial class EPFlowEvaluatorCompare
{
    protected virtual float Lhs => 0;

    public override bool Execute()
    {
        // Without a right-hand side the answer is false, even for NotEqual.
        if (compareRes?.rhs is not { } rhs)
            return false;
        var (left, right) = (Lhs, node!.flow.GetVarFloatUnite(rhs));
        // Greater and Less are exact while Equal has a tolerance, so a left side just above the
        // right one can be both Greater and Equal.
        return compareRes.operate switch
        {
            CompareOperation.Equal => Mathf.Approximately(left, right),
            CompareOperation.NotEqual => !Mathf.Approximately(left, right),
            CompareOperation.Greater => left > right,
            CompareOperation.Less => left < right,
            CompareOperation.GreaterEqual => left > right || Mathf.Approximately(left, right),
            CompareOperation.LessEqual => left < right || Mathf.Approximately(left, right),
            _ => false,
        };
    }
}
