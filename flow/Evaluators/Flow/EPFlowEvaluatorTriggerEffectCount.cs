namespace Weftwright.Logic;

/// <summary>Of a trigger's conditions: whether its effects have run so often.</summary>
public partial class EPFlowEvaluatorTriggerEffectCount
{
    public override bool Execute() => trigger?.triggeredEffectCount >= res!.count;
}
