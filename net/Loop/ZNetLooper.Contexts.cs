/*
 * Pools the contexts that carry continuations to the network thread. A caller rents one, sets its
 * action and posts it; Run invokes it, logs its exception and returns it. The free ones form a
 * linked list under one lock.
 */
using DAraz;

namespace Quilmet.ZNet;

public sealed partial class ZNetLooper
{
    const int MostContexts = 101;

    readonly Lock actionContextLock_ = new();
    ActionContext? excHolderPool_;

    public ActionContext RentActionContext()
    {
        lock (actionContextLock_)
        {
            if (excHolderPool_ is not { } context)
                return new();
            excHolderPool_ = context.Next;
            context.Next = null;
            return context;
        }
    }

    public void ReturnActionContext(ActionContext holder)
    {
        holder.Action = null;
        holder.Exception = null;
        lock (actionContextLock_)
        {
            var count = excHolderPool_?.CountFromHereToLast ?? 0;
            // Each free context stores the list's length from itself on, so the head's count is
            // the pool's size. At 101 a returned context is dropped.
            if (count == MostContexts)
                return;
            holder.Next = excHolderPool_;
            holder.CountFromHereToLast = count + 1;
            excHolderPool_ = holder;
        }
    }

    internal void Run(ActionContext context)
    {
        context.SafeInvoke();
        if (context.Exception is { } e)
            ZDebug.LogError(e, e.Message);
        ReturnActionContext(context);
    }
}
