/*
 * Runs one step of a quest. OnEnter asks GetCompletedPort whether the step ended before, and if
 * not clones its evaluators into two lists; OnTick questions them until isFinished is set; OnLeave
 * frees them, runs the closing actions and hands over by endPort. SetResObject has to come before
 * OnEnter, which reads stepRes, and the flow must be a TaskStepEPFlow.
 */
using VeltEngine;

namespace Weftwright.Logic;

/// <summary>A step of a quest that looks for itself whether it is done. Files cannot hold it.</summary>
public partial class EPFlowNodeTaskStepDemo : EPFlowNode
{
    const int Unknown = -1;

    readonly List<EPFlowEvaluatorTarget> targetCompleteEvaluators = new(6), targetFailEvaluators = new(6);

    public EPFlowNodeTaskStepRes? stepRes;

    protected int endPort;

    /// <summary>The result is known from before: the step is passed through without being done.</summary>
    protected bool isOfflineRecovery;

    public bool isFinished;

    /// <summary>By which port the step ended before, or -1.</summary>
    public virtual int GetCompletedPort(int taskId, int targetStepID) => Unknown;

    public virtual void SyncServerTaskStepEnd(int targetStepID) =>
        EngineConsole.Log($"!!!OnSyncServerTaskStepEnd = {targetStepID} isOfflineRecovery={isOfflineRecovery} endPort={endPort}");

    public override void SetResObject(EPFlowNode source)
    {
        base.SetResObject(source);
        stepRes = ((EPFlowNodeTaskStepDemo)source).stepRes;
    }

    public override void SetEndPort(int port) => endPort = port;

    public override void OnEnter()
    {
        base.OnEnter();
        var steps = (TaskStepEPFlow)flow;
        var port = GetCompletedPort(steps.taskId, stepRes!.stepId);
        endPort = port;
        // A port counts only if it is the step's complete or fail port; -1 or another number
        // starts the step afresh. isSkiping is written in both cases, so it turns false again at
        // the first step that is not recovered.
        isOfflineRecovery = isFinished = steps.isSkiping = port != Unknown && (port == stepRes.stepCompletePort || port == stepRes.stepFailPort);
        if (isOfflineRecovery)
            return;
        Take(stepRes.targetCompleteEvaluators, targetCompleteEvaluators);
        Take(stepRes.stepFailEvaluators, targetFailEvaluators);
    }

    /// <summary>
    /// The tick that finds the answer only notes it; SetToFinish follows with the next tick.
    /// </summary>
    public override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        if (isFinished)
            SetToFinish();
        else
            TryTriggerEnd();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        Free(targetCompleteEvaluators);
        Free(targetFailEvaluators);
        // Only a completion seen in this run sets off the actions. A recovered step, a failed one
        // and one left early, whose endPort is the fail port, go without.
        if (isFinished && !isOfflineRecovery && endPort == stepRes!.stepCompletePort)
            foreach (var action in stepRes.stepCompleteActions ?? [])
                RunOnce(action as EPFlowAction, stepRes.stepId);
        SyncServerTaskStepEnd(stepRes!.stepId);
        HandOver(stepRes.trans, endPort);
    }

    // Until the step is complete it counts as on its way to failing.
    void TryTriggerEnd()
    {
        // Completion is asked first, so it wins when both conditions hold in the same tick.
        isFinished = CheckCompleteCondition(targetCompleteEvaluators, stepRes!.taskCompletionType);
        if (isFinished)
        {
            SetEndPort(stepRes.stepCompletePort);
            return;
        }
        isFinished = CheckFailCondition(targetFailEvaluators);
        SetEndPort(stepRes.stepFailPort);
    }

    /// <summary>
    /// An empty list does not complete the step: without the count, TrueForAll would answer true
    /// and conditions[0] would throw. Other completion types ask the first condition alone.
    /// </summary>
    static bool CheckCompleteCondition(List<EPFlowEvaluatorTarget> conditions, ETaskCompletionType completionType) => conditions.Count > 0 && completionType switch
    {
        ETaskCompletionType.ETCT_Single => conditions.Exists(Answer),
        ETaskCompletionType.ETCT_Parallel => conditions.TrueForAll(Answer),
        _ => Answer(conditions[0]),
    };

    static bool CheckFailCondition(List<EPFlowEvaluatorTarget> conditions)
    {
        var result = false;
        for (var i = 0; i < conditions.Count; i++)
            result = conditions[i].Join(result, i == 0);
        return result;
    }

    /// <summary>
    /// The answer is flipped when inverte is set: true with inverte true gives false.
    /// </summary>
    static bool Answer(EPFlowEvaluatorTarget target) => target.Execute() != target.evaluatorRes!.inverte;

    void Take(List<IEPFlowEvaluator>? templates, List<EPFlowEvaluatorTarget> targets)
    {
        foreach (var template in templates ?? [])
            if (EPFlowCacheMgr.Instance.CloneEPFlowEvaluatorTarget(template as EPFlowEvaluatorTarget) is { } target)
            {
                // Node and step id are set before OnEnter, so that the target has them there.
                target.node = this;
                target.SetStepId(stepRes!.stepId);
                target.OnEnter();
                targets.Add(target);
            }
    }

    static void Free(List<EPFlowEvaluatorTarget> targets)
    {
        foreach (var target in targets)
        {
            target.OnLeave();
            EPFlowCacheMgr.Instance.FreeEPFlowEvaluatorTarget(target);
        }
        // Emptied so that a later entry neither asks nor frees the same targets again.
        targets.Clear();
    }
}
