using Orvex;
using VeltEngine.Lua;

namespace Weftwright.Logic;

/// <summary>
/// A step of a quest. Scripts call it themselves: it is entered when the quest comes to the step, completed when its goals are met, and
/// left after that.
/// </summary>
public partial class EPFlowNodeTaskStep
{
    readonly List<EPFlowEvaluatorTarget> evaluators = [];

    /// <summary>The quest is at this step: its end is still to come.</summary>
    bool isPresent;

    /// <summary>The flow of the quest, which shares this very node.</summary>
    internal TaskStepEPFlow? taskFlow;

    public override void OnEnter()
    {
        // Entered anew, as after a lost connection.
        LeaveTargets();
        foreach (var evaluator in stepRes!.targetCompleteEvaluators ?? [])
            if (EPFlowCacheMgr.Instance.CloneEPFlowEvaluatorTarget(evaluator as EPFlowEvaluatorTarget) is { } target)
            {
                evaluators.Add(target);
                target.SetStepId(stepRes.stepId);
                target.OnEnter();
            }
        isPresent = true;
        ExecuteActions(stepRes.stepStartActions);
    }

    public void OnCompleted() => ExecuteActions(stepRes!.stepCompleteActions);

    public override void OnLeave()
    {
        isPresent = false;
        LeaveTargets();
    }

    /// <summary>What the step's actions did to the world and is to be done again. Runs none of them.</summary>
    public void CollectStepRevertInfo(EPFlowRevertContext context)
    {
        foreach (var template in (stepRes!.stepStartActions ?? []).Concat(isPresent ? [] : stepRes.stepCompleteActions ?? []))
        {
            if (EPFlowAction.Clone(template, null) is not { } action)
                continue;
            action.stepId = stepRes.stepId;
            (action as IEPFlowNeedRevertAction)?.CollectRevert(context);
            EPFlowCacheMgr.Instance.FreeAction(action);
        }
    }

    /// <returns>-1 when no step follows</returns>
    public int getCompletedPort()
    {
        using var find = LuaClient.Instance?.GetTableFunc("Z.DataMgr", "Get");
        using var data = find?.Invoke<string, LuaTable>("quest_data");
        using var getNext = data?.Get<LuaFunction>("GetNextStepId");
        return getNext?.Invoke<LuaTable, int, int, int>(data!, taskFlow?.taskId ?? 0, stepRes!.stepId) >= 1 ? stepRes!.stepCompletePort : -1;
    }

    void ExecuteActions(List<IEPFlowAction>? templates)
    {
        foreach (var template in templates ?? [])
            if (EPFlowAction.Clone(template, null) is { } action)
            {
                action.stepId = stepRes!.stepId;
                action.Run();
                EPFlowCacheMgr.Instance.FreeAction(action);
            }
    }

    void LeaveTargets()
    {
        foreach (var target in evaluators)
        {
            target.OnLeave();
            EPFlowCacheMgr.Instance.FreeEPFlowEvaluatorTarget(target);
        }
        evaluators.Clear();
    }
}
