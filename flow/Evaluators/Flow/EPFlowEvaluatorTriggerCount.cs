namespace Weftwright.Logic;

/// <summary>Of a trigger's conditions: whether it has had so many occasions, the present one included.</summary>
public partial class EPFlowEvaluatorTriggerCount
{
    public override bool Execute() => trigger?.enterTriggeredCount >= res!.count;
}
