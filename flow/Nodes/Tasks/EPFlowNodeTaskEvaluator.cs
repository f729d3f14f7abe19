namespace Weftwright.Logic;

/// <summary>Goes one way or the other, by what other nodes answer.</summary>
public partial class EPFlowNodeTaskEvaluator : IEvalutorNode
{
    List<bool>? refResults;

    public override void OnEnter()
    {
        base.OnEnter();
        SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        HandOver(ExecuteResult() ? evaluatorRes?.trueTransition : evaluatorRes?.falseTransition);
    }

    /// <summary>Joins the answers from the first to the last. A node that is asked while it makes up its answer says no.</summary>
    public bool ExecuteResult()
    {
        if (evaluatorRes is not { IsAsked: false, evaluators: { Count: > 0 } evaluators } res)
            return false;
        res.IsAsked = true;
        try
        {
            var result = ExcuteEvaluator(evaluators[0]);
            foreach (var evaluator in evaluators.Skip(1))
                switch ((evaluator as EPFlowEvaluator)?.evaluatorRes?.combine)
                {
                    case EPFlowCombine.And when !result:
                        return false;
                    case EPFlowCombine.Or when result:
                        break;
                    default:
                        result = ExcuteEvaluator(evaluator);
                        break;
                }
            return result;
        }
        finally
        {
            res.IsAsked = false;
            refResults = null;
        }
    }

    bool ExcuteEvaluator(object? template)
    {
        if (template is not EPFlowEvaluatorWithParam source)
            return false;
        var evaluator = (EPFlowEvaluatorWithParam)EPFlowCacheMgr.Instance.CloneFlowEvaluator(source);
        evaluator.node = this;
        evaluator.OnEnter();
        var result = evaluator.ExecuteWithParam(GetRefResult()) != source.evaluatorRes!.inverte;
        evaluator.OnLeave();
        EPFlowCacheMgr.Instance.FreeEvaluator(evaluator);
        return result;
    }

    /// <summary>One answer for each node that this one refers to.</summary>
    List<bool> GetRefResult() => refResults ??= [.. (evaluatorRes!.refTrans ?? []).Select(exit => exit?.nextNode is IEvalutorNode node && node.ExecuteResult())];
}
