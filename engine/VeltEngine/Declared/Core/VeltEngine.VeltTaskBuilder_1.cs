/*
 * Implements the builder pattern the compiler uses for async methods returning VeltTask<T>:
 * Create, Start and Task come first, then SetResult or SetException ends the method.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct VeltTaskBuilder<T>   // the same members; SetResult takes the value
{
    public static VeltTaskBuilder<T> Create() => default;
    public readonly VeltTask<T> Task => throw null!;
    public readonly void Start<S>(ref S s) where S : IAsyncStateMachine => throw null!;
    public readonly void SetStateMachine(IAsyncStateMachine s) { }
    public readonly void SetResult(T v) { }
    public readonly void SetException(Exception e) { }
    public readonly void AwaitOnCompleted<A, S>(ref A a, ref S s) where A : INotifyCompletion where S : IAsyncStateMachine { }
    /// <summary>
    /// The compiler picks this over AwaitOnCompleted when the awaiter implements
    /// ICriticalNotifyCompletion, as VeltAwaiter does.
    /// </summary>
    public readonly void AwaitUnsafeOnCompleted<A, S>(ref A a, ref S s) where A : ICriticalNotifyCompletion where S : IAsyncStateMachine { }
}
