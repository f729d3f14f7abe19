/*
 * Does work that may wait; when a run fails or is cancelled, WorkFlow.Cancel calls
 * OnCanceledAsync, which by default does nothing.
 */
using DAraz;
using VeltEngine;

namespace Orvex.WorkFlowFramework;

public interface IAsyncActionNode<TContext> : IActionNode
{
    VeltTask ExecuteAsync(WorkFlowContext<TContext> context, ZCancelSource cancelSource);

    /// <inheritdoc cref="ISyncActionNode{TContext}.OnCanceled"/>
    VeltTask OnCanceledAsync(WorkFlowContext<TContext> context, bool isSelf, Exception? error) => VeltTask.Completed;
}
