using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>Awaiting it goes on in the next run of a phase.</summary>
public readonly struct YieldAwaitable : ICriticalNotifyCompletion
{
    readonly FramePhase phase;

    internal YieldAwaitable(FramePhase phase) => this.phase = phase;

    public YieldAwaitable GetAwaiter() => this;
    public bool IsCompleted => false;
    public void GetResult() { }
    public void OnCompleted(Action a) => PhaseQueue.Of(phase).Add(a);
    public void UnsafeOnCompleted(Action a) => PhaseQueue.Of(phase).Add(a);
}
