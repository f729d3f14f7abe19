/*
 * Provides the awaitable task that carries a value, read through VeltAwaiter<T>.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

/// <summary>
/// The compiler closes the open builder type with the task's own argument, so an async
/// VeltTask&lt;int&gt; method uses VeltTaskBuilder&lt;int&gt;.
/// </summary>
[AsyncMethodBuilder(typeof(VeltTaskBuilder<>))]
public readonly struct VeltTask<T>
{
    public VeltTaskStatus Status => throw null!;
    public bool IsReadyMade => throw null!;
    public static VeltTask<T> FromResult(T v) => throw null!;
    public static VeltTask<T> FromException(Exception e) => throw null!;
    /// <summary>
    /// The value goes to next and no further, as the returned task has no result.
    /// </summary>
    public VeltTask ContinueWith(Action<T> next) => throw null!;
    public void Forget(Action<Exception>? onError = null) => throw null!;
    public Task<T> AsTask() => throw null!;
    public VeltAwaiter<T> GetAwaiter() => throw null!;
}
