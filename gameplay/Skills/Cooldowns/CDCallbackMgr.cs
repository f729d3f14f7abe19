/*
 * Passes news of a cooldown to the handlers registered for its key. Register and Unregister keep
 * the list and each handler's link to this manager in step, and Dispatch calls from a copy, so
 * handlers may come and go during the calls.
 */
using System.Runtime.InteropServices;

namespace Orvex.ZGame;

/// <summary>Knows who hears of which cooldown: each handler of one at most.</summary>
public sealed class CDCallbackMgr
{
    readonly List<(string Key, CDCallbackHandler Handler)> handlers_ = [];
    readonly List<CDCallbackHandler> dispatchCache_ = [];

    public void Register(string? key, CDCallbackHandler? handler)
    {
        if (string.IsNullOrEmpty(key) || handler == null || IndexOf(handler) >= 0)
            return;
        handlers_.Add((key, handler));
        handler.OnMgrRegister(this);
    }

    public void Unregister(CDCallbackHandler? handler)
    {
        if (handler == null || IndexOf(handler) is var at && at < 0)
            return;
        handlers_.RemoveAt(at);
        handler.OnMgrUnregister();
    }

    /// <summary>Calls those of the key, also who leaves meanwhile.</summary>
    public void Dispatch(string? key, CDData data)
    {
        // A handler may dispatch again, so each call has its own stretch of the shared list: if an
        // outer call holds 2 entries, an inner one with 3 uses indexes 2 to 4.
        var first = dispatchCache_.Count;
        foreach (var (known, handler) in handlers_)
            if (known == key)
                dispatchCache_.Add(handler);
        var end = dispatchCache_.Count;
        try
        {
            for (var i = first; i < end; i++)
                dispatchCache_[i].Fire(data);
        }
        finally
        {
            // Runs also when a handler throws, so no entries stay behind.
            dispatchCache_.RemoveRange(first, end - first);
        }
    }

    public void Clear()
    {
        foreach (var (_, handler) in handlers_)
            handler.OnMgrUnregister();
        handlers_.Clear();
    }

    int IndexOf(CDCallbackHandler handler)
    {
        var known = CollectionsMarshal.AsSpan(handlers_);
        for (var i = 0; i < known.Length; i++)
            if (known[i].Handler == handler)
                return i;
        return -1;
    }
}
