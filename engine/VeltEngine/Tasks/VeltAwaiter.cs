/*
 * Connects await to a VeltTask.
 */
using System.Runtime.CompilerServices;

namespace VeltEngine;

public readonly struct VeltAwaiter : ICriticalNotifyCompletion
{
    readonly VeltTask task;

    internal VeltAwaiter(VeltTask task) => this.task = task;

    /// <summary>
    /// Off the main thread a frame wait that is over still counts as incomplete, so its
    /// continuation goes to the phase's queue.
    /// </summary>
    public bool IsCompleted => task.Status != VeltTaskStatus.Pending && task.GoesOnHere;
    public void GetResult() => task.TakeResult();
    public void OnCompleted(Action a) => task.OnCompleted(a);
    public void UnsafeOnCompleted(Action a) => task.OnCompleted(a);
}
