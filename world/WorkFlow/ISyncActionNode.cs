using DAraz;

namespace Orvex.WorkFlowFramework;

public interface ISyncActionNode<TContext> : IActionNode
{
    void Execute(WorkFlowContext<TContext> context, ZCancelSource cancelSource);

    /// <param name="isSelf">This step is the one that failed.</param>
    /// <param name="e">Null when the run was cancelled.</param>
    void OnCanceled(WorkFlowContext<TContext> context, bool isSelf, Exception? e) { }
}
