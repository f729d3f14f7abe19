using System.Collections;
using System.Runtime.ExceptionServices;
using DAraz;
using VeltEngine;

namespace Orvex.WorkFlowFramework;

/// <summary>
/// Steps in a fixed order over one object. When one fails or the run is cancelled, it and all before it are told, last first;
/// otherwise the middlewares get their second call in that order. Runs keep nothing in the flow.
/// </summary>
public abstract partial class WorkFlow<TContextData> : IWorkFlow<TContextData>
{
    readonly List<IWorkFlowNode?> _nodes = [];

    public IList Nodes => _nodes;
    public Type ContextType => typeof(TContextData);

    public bool IsMiddleware(int nodeIndex) => _nodes[nodeIndex] is IMiddleware;

    public void AddNode(IWorkFlowNode? workFlowNodes) => _nodes.Add(workFlowNodes);

    /// <summary>Fails with what the failing step threw, or with the shared cancellation.</summary>
    public async VeltTask ExecuteAsync(TContextData contextData, ZCancelSource cancelSource)
    {
        var context = new WorkFlowContext<TContextData>(contextData);
        var error = await Forward(context, cancelSource);
        if (context.ErrorIndex < 0)
        {
            // The last one that let the run pass.
            context.Index--;
            await Unwind(context);
            return;
        }
        await Cancel(context, error);
        if (error != null)
            ExceptionDispatchInfo.Throw(error);
        throw ZCancelSource.CancelException;
    }

    async VeltTask<Exception?> Forward(WorkFlowContext<TContextData> context, ZCancelSource cancelSource)
    {
        for (; context.Index < _nodes.Count; context.Index++)
        {
            var node = _nodes[context.Index];
            try
            {
                var goesOn = await Enter(node, context, cancelSource);
                if (cancelSource.IsClosed)
                    throw ZCancelSource.CancelException;
                if (!goesOn)
                    break;
            }
            catch (ZCancelException)
            {
                context.ErrorIndex = context.Index;
                break;
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, $"{node}.Execute error");
                context.ErrorIndex = context.Index;
                return e;
            }
        }
        return null;
    }

    static async VeltTask<bool> Enter(IWorkFlowNode? node, WorkFlowContext<TContextData> context, ZCancelSource cancelSource)
    {
        switch (node)
        {
            case IAsyncActionNode<TContextData> action:
                await action.ExecuteAsync(context, cancelSource);
                return true;
            case ISyncActionNode<TContextData> action:
                action.Execute(context, cancelSource);
                return true;
            case IAsyncMiddleware<TContextData> middleware:
                return await middleware.BeforeNextAsync(context, cancelSource);
            case ISyncMiddleware<TContextData> middleware:
                return middleware.BeforeNext(context, cancelSource);
            default:
                return true;
        }
    }
}
