/*
 * Walks back from the step at context.Index to step 0. Unwind calls AfterNext on middleware and
 * passes over actions, while Cancel tells both kinds that the run failed or was cancelled. What a
 * step throws is logged, and the walk goes on.
 */
using DAraz;
using VeltEngine;

namespace Orvex.WorkFlowFramework;

// On the way back one step that fails keeps nothing from the others.
partial class WorkFlow<TContextData>
{
    async VeltTask Unwind(WorkFlowContext<TContextData> context)
    {
        // The context itself does the counting and ends at -1, so a second walk over it finds
        // nothing left to do.
        for (; context.Index >= 0; context.Index--)
        {
            var node = _nodes[context.Index];
            try
            {
                if (node is IAsyncMiddleware<TContextData> asynchronous)
                    await asynchronous.AfterNextAsync(context);
                else if (node is ISyncMiddleware<TContextData> middleware)
                    middleware.AfterNext(context);
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, $"{node}.AfterNextAsync error");
            }
        }
    }

    async VeltTask Cancel(WorkFlowContext<TContextData> context, Exception? error)
    {
        for (; context.Index >= 0; context.Index--)
        {
            // With an ErrorIndex of 3, step 3 hears true and steps 2, 1 and 0 hear false.
            var isSelf = context.Index == context.ErrorIndex;
            try
            {
                // The first match wins, so a node of several kinds is told once, as an
                // asynchronous one if it can be. A null place matches no case and is passed over.
                switch (_nodes[context.Index])
                {
                    case IAsyncActionNode<TContextData> action:
                        await action.OnCanceledAsync(context, isSelf, error);
                        break;
                    case IAsyncMiddleware<TContextData> middleware:
                        await middleware.OnCanceledAsync(context, isSelf, error);
                        break;
                    case ISyncActionNode<TContextData> action:
                        action.OnCanceled(context, isSelf, error);
                        break;
                    case ISyncMiddleware<TContextData> middleware:
                        middleware.OnCanceled(context, isSelf, error);
                        break;
                }
            }
            catch (Exception e)
            {
                ZDebug.LogError(e);
            }
        }
    }
}
