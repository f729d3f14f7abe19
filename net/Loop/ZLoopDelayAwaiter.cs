/*
 * Resumes an await on the network thread after a delay, by handing its continuation to the
 * looper's timer in a pooled context.
 */
using System.Runtime.CompilerServices;
using DAraz.Timer;

namespace Quilmet.ZNet;

public readonly struct ZLoopDelayAwaiter(ZNetLooper looper_, TimeSpan delay_) : INotifyCompletion
{
    static readonly ZTimerCallback2<ZNetLooper, ActionContext> Resume = static (looper, context) => looper.Run(context);

    public bool IsCompleted => false;

    public ZLoopDelayAwaiter GetAwaiter() => this;

    public void OnCompleted(Action continuation)
    {
        var context = looper_.RentActionContext();
        context.Action = continuation;
        // A negative delay counts as 0, since the cast to ulong needs a value of at least 0.
        looper_.Timer.Schedule(Resume, looper_, context, (ulong)Math.Max(delay_.TotalMilliseconds, 0));
    }

    public void GetResult() { }
}
