/*
 * Surrounds later steps with work that may wait; unlike ISyncMiddleware it has no defaults, so an
 * implementer writes every method.
 */
using DAraz;
using VeltEngine;

namespace Orvex.WorkFlowFramework;

public interface IAsyncMiddleware<TContext> : IMiddleware
{
    /// <inheritdoc cref="ISyncMiddleware{TContext}.BeforeNext"/>
    VeltTask<bool> BeforeNextAsync(WorkFlowContext<TContext> context, ZCancelSource cancelSource);

    /// <summary>
    /// Awaited by Unwind, which logs an exception and goes on.
    /// </summary>
    VeltTask AfterNextAsync(WorkFlowContext<TContext> context);

    /// <inheritdoc cref="ISyncActionNode{TContext}.OnCanceled"/>
    VeltTask OnCanceledAsync(WorkFlowContext<TContext> context, bool isSelf, Exception? error);
}
