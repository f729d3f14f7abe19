using System.Runtime.InteropServices;

namespace Orvex.ZGame;

/// <summary>
/// Tells handlers of the events of one owner. Every event has its own list of arguments; handlers are called in the order in which
/// they were registered. One that leaves while its event is told is not called any more; one that joins still is.
/// </summary>
public sealed partial class ZEventDispatcher
{
    // The events that somebody hears, each with its first handler. They are few: to look through them is quicker than to hash.
    EEventLocalType[] events = new EEventLocalType[8];
    ZEventHandlerCloneable?[] heads = new ZEventHandlerCloneable?[8];
    int eventCount, firing;
    bool hasRemoved;

    public void RegHandler(EEventLocalType et, ZEventHandler handler) => Add(et, handler);
    public void RegHandler<T>(EEventLocalType et, ZEventHandler<T> handler) => Add(et, handler);
    public void RegHandler<T1, T2>(EEventLocalType et, ZEventHandler<T1, T2> handler) => Add(et, handler);
    public void RegHandler<T1, T2, T3>(EEventLocalType et, ZEventHandler<T1, T2, T3> handler) => Add(et, handler);
    public void RegHandler<T1, T2, T3, T4>(EEventLocalType et, ZEventHandler<T1, T2, T3, T4> handler) => Add(et, handler);

    public void UnregHandler(EEventLocalType et, IEventHandler handler)
    {
        var at = Find(et);
        if (at < 0)
            return;
        var node = heads[at];
        if (handler.GetType() != node!.GetType())
            throw InvalidArguments();
        while (node != null && node.Source != handler)
            node = node.next;
        if (node == null)
            return;
        Remove(node);
        if (firing == 0)
            Unlink(at);
    }

    public void Fire(EEventLocalType et) => Call(et, new Arguments());
    public void Fire<T>(EEventLocalType et, T a) => Call(et, new Arguments<T>(a));
    public void Fire<T1, T2>(EEventLocalType et, T1 a1, T2 a2) => Call(et, new Arguments<T1, T2>(a1, a2));
    public void Fire<T1, T2, T3>(EEventLocalType et, T1 a1, T2 a2, T3 a3) => Call(et, new Arguments<T1, T2, T3>(a1, a2, a3));
    public void Fire<T1, T2, T3, T4>(EEventLocalType et, T1 a1, T2 a2, T3 a3, T4 a4) => Call(et, new Arguments<T1, T2, T3, T4>(a1, a2, a3, a4));

    /// <summary>Drops all registrations.</summary>
    public void Clear()
    {
        for (var i = 0; i < eventCount; i++)
            for (var node = heads[i]; node != null; node = node.next)
                Remove(node);
        if (firing == 0)
            UnlinkAll();
    }

    void Add(EEventLocalType et, ZEventHandlerCloneable handler)
    {
        if (!ZEventCreator.CheckEventHandler(et, handler))
            throw InvalidArguments();
        var at = Find(et);
        if (at < 0)
        {
            at = eventCount++;
            if (at == events.Length)
            {
                Array.Resize(ref events, 2 * at);
                Array.Resize(ref heads, 2 * at);
            }
            events[at] = et;
        }
        ref var link = ref heads[at];
        while (link != null && link.Source != handler)
            link = ref link.next;
        if (link == null)
            link = (ZEventHandlerCloneable)handler.GetClonedOrSelf();
        else
            link.isRemoved = false;
    }

    void Remove(ZEventHandlerCloneable node) => node.isRemoved = hasRemoved = true;

    void Call<T>(EEventLocalType et, T arguments) where T : struct, IArguments
    {
        var at = Find(et);
        if (at < 0)
            return;
        var node = heads[at];
        if (!arguments.Suit(node!))
            throw InvalidArguments();
        firing++;
        try
        {
            while (node != null)
            {
                var next = node.next;
                if (!node.isRemoved)
                    arguments.Pass(node);
                node = next;
            }
        }
        finally
        {
            if (--firing == 0 && hasRemoved)
                UnlinkAll();
        }
    }

    void UnlinkAll()
    {
        for (var i = eventCount - 1; i >= 0; i--)
            Unlink(i);
        hasRemoved = false;
    }

    void Unlink(int at)
    {
        ref var link = ref heads[at];
        while (link != null)
            if (link is { isRemoved: true } node)
            {
                link = node.next;
                node.next = null;
                node.isRemoved = false;
                node.Source!.DeRef();
            }
            else
                link = ref link.next;
        if (heads[at] != null)
            return;
        eventCount--;
        (events[at], heads[at], heads[eventCount]) = (events[eventCount], heads[eventCount], null);
    }

    int Find(EEventLocalType et) => MemoryMarshal.Cast<EEventLocalType, int>(events.AsSpan(0, eventCount)).IndexOf((int)et);

    static ArgumentException InvalidArguments() => new("invalid event arg on RegHandler");
}
