namespace Weftwright.Logic;

/// <summary>Goes one way or the other, by what its evaluators answer.</summary>
public partial class EPFlowNodeEvaluator
{
    public override void OnEnter()
    {
        base.OnEnter();
        SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        HandOver(ChooseExit());
    }

    protected virtual EPFlowTransition? ChooseExit() => Evaluate() ? evaluatorRes?.trueTransition : evaluatorRes?.falseTransition;

    /// <summary>Joins the answers from the first to the last; no evaluators are a yes.</summary>
    public bool Evaluate()
    {
        var result = true;
        var isFirst = true;
        foreach (var template in evaluatorRes?.evaluators ?? [])
        {
            var evaluator = EPFlowCacheMgr.Instance.CloneFlowEvaluator((EPFlowEvaluator?)template)!;
            evaluator.node = this;
            evaluator.OnEnter();
            result = evaluator.Join(result, isFirst);
            evaluator.OnLeave();
            EPFlowCacheMgr.Instance.FreeEvaluator(evaluator);
            isFirst = false;
        }
        return result;
    }
}
