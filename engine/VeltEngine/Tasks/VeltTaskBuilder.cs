/*
 * Serves async methods without a result by passing their steps on to the generic builder, with an
 * empty tuple as the result.
 */
using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>Called by the compiler's code in async methods that return <see cref="VeltTask"/>.</summary>
public struct VeltTaskBuilder
{
    /// <summary>
    /// Must not be readonly: calls would then change a copy, and the state set at the first
    /// suspension would be lost.
    /// </summary>
    VeltTaskBuilder<ValueTuple> inner;

    public static VeltTaskBuilder Create() => default;

    public readonly VeltTask Task => inner.Task.WithoutResult;

    /// <summary>
    /// Runs the method on the caller's stack up to its first incomplete await.
    /// </summary>
    public readonly void Start<S>(ref S machine) where S : IAsyncStateMachine => machine.MoveNext();
    public readonly void SetStateMachine(IAsyncStateMachine machine) { }
    public void SetResult() => inner.SetResult(default);
    public void SetException(Exception e) => inner.SetException(e);

    public void AwaitOnCompleted<A, S>(ref A awaiter, ref S machine) where A : INotifyCompletion where S : IAsyncStateMachine =>
        inner.AwaitOnCompleted(ref awaiter, ref machine);

    public void AwaitUnsafeOnCompleted<A, S>(ref A awaiter, ref S machine) where A : ICriticalNotifyCompletion where S : IAsyncStateMachine =>
        inner.AwaitUnsafeOnCompleted(ref awaiter, ref machine);
}
