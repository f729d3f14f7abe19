using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>Awaiting it goes on in a phase on the main thread, or on the thread pool.</summary>
public readonly struct SwitchAwaitable : ICriticalNotifyCompletion
{
    readonly FramePhase? phase;

    internal SwitchAwaitable(FramePhase? phase) => this.phase = phase;

    public SwitchAwaitable GetAwaiter() => this;
    public bool IsCompleted => (phase != null || EngineHost.WaitsForLoads) && MainThread.IsCurrent;
    public void GetResult() { }
    public void OnCompleted(Action a) => UnsafeOnCompleted(a);

    public void UnsafeOnCompleted(Action a)
    {
        if (phase is { } p)
            PhaseQueue.Of(p).Add(a);
        else
            ThreadPool.UnsafeQueueUserWorkItem(static next => next(), a, preferLocal: false);
    }
}
