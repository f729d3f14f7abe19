using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>A suspended async method: its state machine, moved off the stack, and its task in one pooled object.</summary>
sealed class AsyncRun<M, T> : TaskState<T> where M : IAsyncStateMachine
{
    M machine = default!;

    public AsyncRun() => MoveNext = () => machine.MoveNext();

    public Action MoveNext { get; }

    /// <summary>Suspends the method for the first time. The builder lies inside the machine, so it is set before the copy.</summary>
    public static Action Suspend(ref M machine, ref TaskState<T>? builderState)
    {
        if (builderState is AsyncRun<M, T> running)
            return running.MoveNext;
        var run = TaskPool<AsyncRun<M, T>>.Rent();
        builderState = run;
        run.machine = machine;
        return run.MoveNext;
    }

    protected override void Recycle()
    {
        base.Recycle();
        machine = default!;
        TaskPool<AsyncRun<M, T>>.Return(this);
    }
}
