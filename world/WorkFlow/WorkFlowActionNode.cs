using DAraz;
using VeltEngine;

namespace Orvex.WorkFlowFramework;

/// <summary>A whole flow as one step of another. Its own steps hear of a failure first.</summary>
sealed class WorkFlowActionNode<TContextData>(WorkFlow<TContextData> workFlow) : IAsyncActionNode<TContextData>
{
    public VeltTask ExecuteAsync(WorkFlowContext<TContextData> context, ZCancelSource cancelSource) =>
        workFlow.ExecuteAsync(context.ContextData, cancelSource);

    public VeltTask OnCanceledAsync(WorkFlowContext<TContextData> context, bool isSelf, Exception? error) => VeltTask.Completed;
}
