/*
 * Provides an awaitable task without a result, tied to frame phases as well as to time and
 * threads. Waiting methods default to the Update phase, and GetAwaiter is what lets await accept
 * the task.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

/// <summary>
/// Makes the compiler build async methods that return VeltTask through VeltTaskBuilder.
/// </summary>
[AsyncMethodBuilder(typeof(VeltTaskBuilder))]
public readonly struct VeltTask
{
    public VeltTaskStatus Status => throw null!;
    public bool IsReadyMade => throw null!;
    public static YieldAwaitable Yield(FramePhase p = FramePhase.Update) => throw null!;
    public static VeltTask NextFrame(FramePhase p = FramePhase.Update) => throw null!;
    public static VeltTask DelayFrame(int frames, FramePhase p = FramePhase.Update) => throw null!;
    /// <summary>
    /// Counts milliseconds, unlike DelayFrame: Delay(500) asks for half a second, DelayFrame(500)
    /// for 500 frames.
    /// </summary>
    public static VeltTask Delay(int ms, bool unscaled = false, FramePhase p = FramePhase.Update) => throw null!;
    public static VeltTask WhenAll(params VeltTask[] t) => throw null!;
    public static VeltTask<int> WhenAny(params VeltTask[] t) => throw null!;
    public static SwitchAwaitable ToThreadPool() => throw null!;
    public static SwitchAwaitable ToMainThread(FramePhase p = FramePhase.Update) => throw null!;
    public static VeltTask FromException(Exception e) => throw null!;
    public static VeltTask Completed => throw null!;
    public VeltTask ContinueWith(Action next) => throw null!;
    /// <summary>
    /// Returns nothing to await, so onError is the caller's only way in this signature to receive
    /// an exception.
    /// </summary>
    public void Forget(Action<Exception>? onError = null) => throw null!;
    public Task AsTask() => throw null!;
    public VeltAwaiter GetAwaiter() => throw null!;
}
