using System.Runtime.InteropServices;

namespace Orvex.ZGame;

/// <summary>
/// Tells handlers of the events of one owner. Every event has its own list of arguments; handlers are called in the order in which
/// they were registered. One that leaves while its event is told is not called any more; one that joins still is.
/// </summary>
public sealed partial class ZEventDispatcher
{
    readonly Dictionary<EEventLocalType, ZEventHandlerCloneable?> eventDict_ = new(11);
    int firing;
    bool hasRemoved;

    public void RegHandler(EEventLocalType et, ZEventHandler handler) => Add(et, handler);
    public void RegHandler<T>(EEventLocalType et, ZEventHandler<T> handler) => Add(et, handler);
    public void RegHandler<T1, T2>(EEventLocalType et, ZEventHandler<T1, T2> handler) => Add(et, handler);
    public void RegHandler<T1, T2, T3>(EEventLocalType et, ZEventHandler<T1, T2, T3> handler) => Add(et, handler);
    public void RegHandler<T1, T2, T3, T4>(EEventLocalType et, ZEventHandler<T1, T2, T3, T4> handler) => Add(et, handler);

    public void UnregHandler(EEventLocalType et, IEventHandler handler)
    {
        if (!eventDict_.TryGetValue(et, out var node))
            return;
        if (handler.GetType() != node!.GetType())
            throw InvalidArguments();
        while (node != null && node.Source != handler)
            node = node.next;
        if (node == null)
            return;
        Remove(node);
        if (firing == 0)
            Unlink(et);
    }

    public void Fire(EEventLocalType et) => Call(et, new Arguments());
    public void Fire<T>(EEventLocalType et, T a) => Call(et, new Arguments<T>(a));
    public void Fire<T1, T2>(EEventLocalType et, T1 a1, T2 a2) => Call(et, new Arguments<T1, T2>(a1, a2));
    public void Fire<T1, T2, T3>(EEventLocalType et, T1 a1, T2 a2, T3 a3) => Call(et, new Arguments<T1, T2, T3>(a1, a2, a3));
    public void Fire<T1, T2, T3, T4>(EEventLocalType et, T1 a1, T2 a2, T3 a3, T4 a4) => Call(et, new Arguments<T1, T2, T3, T4>(a1, a2, a3, a4));

    /// <summary>Drops all registrations.</summary>
    public void Clear()
    {
        foreach (var head in eventDict_.Values)
            for (var node = head; node != null; node = node.next)
                Remove(node);
        if (firing == 0)
            UnlinkAll();
    }

    void Add(EEventLocalType et, ZEventHandlerCloneable handler)
    {
        if (!ZEventCreator.CheckEventHandler(et, handler))
            throw InvalidArguments();
        ref var link = ref CollectionsMarshal.GetValueRefOrAddDefault(eventDict_, et, out _);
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
        if (!eventDict_.TryGetValue(et, out var node))
            return;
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
        foreach (var et in eventDict_.Keys)
            Unlink(et);
        hasRemoved = false;
    }

    void Unlink(EEventLocalType et)
    {
        ref var link = ref CollectionsMarshal.GetValueRefOrNullRef(eventDict_, et);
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
        if (CollectionsMarshal.GetValueRefOrNullRef(eventDict_, et) == null)
            eventDict_.Remove(et);
    }

    static ArgumentException InvalidArguments() => new("invalid event arg on RegHandler");
}
