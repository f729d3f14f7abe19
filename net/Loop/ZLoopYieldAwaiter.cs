/*
 * Moves the code after an await onto the network thread, by posting its continuation to the looper
 * as an Action event.
 */
using System.Runtime.CompilerServices;

namespace Quilmet.ZNet;

public readonly struct ZLoopYieldAwaiter(ZNetLooper looper_) : INotifyCompletion
{
    public bool IsCompleted => false;

    public ZLoopYieldAwaiter GetAwaiter() => this;

    public void OnCompleted(Action continuation)
    {
        var context = looper_.RentActionContext();
        context.Action = continuation;
        looper_.AddLoopEvent(new(EventType.Action, data: context));
    }

    public void GetResult() { }
}
