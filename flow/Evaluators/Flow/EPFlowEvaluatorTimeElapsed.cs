namespace Weftwright.Logic;

/// <summary>Compares the seconds since the flow began.</summary>
public partial class EPFlowEvaluatorTimeElapsed
{
    protected override float Lhs => node!.flow.ElapsedTime;
}
