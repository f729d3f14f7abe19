using DAraz;

namespace Orvex.WorkFlowFramework;

public interface ISyncMiddleware<TContext> : IMiddleware
{
    /// <returns>False to leave out everything that follows; the run succeeds all the same.</returns>
    bool BeforeNext(WorkFlowContext<TContext> context, ZCancelSource cancelSource) => true;

    void AfterNext(WorkFlowContext<TContext> context) { }

    /// <inheritdoc cref="ISyncActionNode{TContext}.OnCanceled"/>
    void OnCanceled(WorkFlowContext<TContext> context, bool isSelf, Exception? e) { }
}
