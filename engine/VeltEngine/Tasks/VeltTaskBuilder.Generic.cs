/*
 * Builds the task of an async method. While the method has not suspended, its result or exception
 * stays in the builder, and Task wraps it without any state. The first suspension makes AsyncRun
 * store a pooled state here and move the machine into it; from then on the outcome goes to that
 * state, which calls whoever awaits.
 */
using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>Called by the compiler's code in async methods that return <see cref="VeltTask{T}"/>.</summary>
public struct VeltTaskBuilder<T>
{
    TaskState<T>? state;
    Exception? failure;
    T result;

    public static VeltTaskBuilder<T> Create() => default;

    public readonly VeltTask<T> Task =>
        state != null ? new VeltTask<T>(state) : failure != null ? VeltTask<T>.FromException(failure) : VeltTask<T>.FromResult(result);

    public readonly void Start<S>(ref S machine) where S : IAsyncStateMachine => machine.MoveNext();
    public readonly void SetStateMachine(IAsyncStateMachine machine) { }

    public void SetResult(T value)
    {
        if (state == null)
            result = value;
        else
            state.Succeed(value);
    }

    public void SetException(Exception e)
    {
        if (state == null)
            failure = e;
        else
            state.Fail(e);
    }

    public void AwaitOnCompleted<A, S>(ref A awaiter, ref S machine) where A : INotifyCompletion where S : IAsyncStateMachine =>
        awaiter.OnCompleted(AsyncRun<S, T>.Suspend(ref machine, ref state));

    /// <summary>
    /// Suspend runs before the awaiter gets the continuation, so the machine is already moved when
    /// another thread resumes it.
    /// </summary>
    public void AwaitUnsafeOnCompleted<A, S>(ref A awaiter, ref S machine) where A : ICriticalNotifyCompletion where S : IAsyncStateMachine =>
        awaiter.UnsafeOnCompleted(AsyncRun<S, T>.Suspend(ref machine, ref state));
}
