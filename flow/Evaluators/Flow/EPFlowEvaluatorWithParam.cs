namespace Weftwright.Logic;

/// <summary>Answers about the results of other evaluators.</summary>
public partial class EPFlowEvaluatorWithParam
{
    public virtual bool ExecuteWithParam(List<bool>? refParams) => false;
}
