using DAraz;
using DAraz.Pool;

namespace Weftwright.Logic;

// A quest's flow is not played: scripts take its steps one by one, by their numbers.
partial class TaskStepEPFlow
{
    readonly Dictionary<int, EPFlowNodeTaskStep> stepNodeDict_ = [];

    public override void OnRent()
    {
        base.OnRent();
        foreach (var node in flowRes?.nodes ?? [])
            if (node is EPFlowNodeTaskStep step)
            {
                step.taskFlow = this;
                stepNodeDict_.Add(step.stepRes!.stepId, step);
            }
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        // Whoever holds a step's goals or effects leaves them with the quest.
        foreach (var step in stepNodeDict_.Values)
            step.OnLeave();
        stepNodeDict_.Clear();
    }

    public EPFlowNodeTaskStep? GetStepNode(int stepId)
    {
        if (stepNodeDict_.TryGetValue(stepId, out var step))
            return step;
        ZDebug.LogError($"[QuestFlow] StepNode is null, stepId = {stepId}");
        return null;
    }

    /// <summary>Brings back what the finished steps have done to the world, after signing in for example.</summary>
    public void RevertFlow(int[]? histroyStepIds)
    {
        if (histroyStepIds is not { Length: > 0 })
            return;
        var context = ZObjectPool<EPFlowRevertContext>.Shared.Rent();
        foreach (var stepId in histroyStepIds)
            GetStepNode(stepId)?.CollectStepRevertInfo(context);
        foreach (var command in context.RevertCmds!)
            try
            {
                command.Execute();
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, $"[Quest] RevertFlow Exception {e.Message}");
            }
        context.Recycle();
    }
}
