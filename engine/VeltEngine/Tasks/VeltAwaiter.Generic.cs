/*
 * Connects await to a VeltTask<T>: a pending task gets the continuation, and GetResult gives the
 * result or throws the failure, using up the task.
 */
using System.Runtime.CompilerServices;

namespace VeltEngine;

public readonly struct VeltAwaiter<T> : ICriticalNotifyCompletion
{
    readonly VeltTask<T> task;

    internal VeltAwaiter(VeltTask<T> task) => this.task = task;

    public bool IsCompleted => task.Status != VeltTaskStatus.Pending;
    public T GetResult() => task.TakeResult();
    public void OnCompleted(Action a) => task.OnCompleted(a);
    public void UnsafeOnCompleted(Action a) => task.OnCompleted(a);
}
