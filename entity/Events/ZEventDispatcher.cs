using System.Runtime.InteropServices;

namespace Orvex.ZGame;

/// <summary>
/// Tells handlers of the events of one owner. Every event has its own list of arguments; handlers are called in the order in which
/// they were registered. One that leaves while its event is told is not called any more; one that joins still is.
/// </summary>
public sealed partial class ZEventDispatcher
{
    const int Room = 8;

    // The events that somebody hears, each with its first handler. They are few: to look through them is quicker than to hash.
    EEventLocalType[] events = [];
    ZEventHandlerCloneable?[] heads = [];
    int eventCount, firing;
    bool hasRemoved;
    ZEventDispatcher? parts;

    /// <summary>For parts that the owner has for good: they hear before all others, and stay when those leave.</summary>
    public ZEventDispatcher Parts => parts ??= new();

    /// <summary>It changes when all leave at once: their links end with it, and nobody has to look at them.</summary>
    internal int Life { get; private set; }

    /// <summary>Some handler here is registered elsewhere, too.</summary>
    internal bool HasCopies { get; set; }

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
        if (handler.GetType() != heads[at]!.GetType())
            throw InvalidArguments();
        if (LinkOf((ZEventHandlerCloneable)handler, at) is not { } node)
            return;
        if (firing > 0)
            Remove(node);
        else
            Unlink(node, at);
    }

    public void Fire(EEventLocalType et) => Call(et, new Arguments());
    public void Fire<T>(EEventLocalType et, T a) => Call(et, new Arguments<T>(a));
    public void Fire<T1, T2>(EEventLocalType et, T1 a1, T2 a2) => Call(et, new Arguments<T1, T2>(a1, a2));
    public void Fire<T1, T2, T3>(EEventLocalType et, T1 a1, T2 a2, T3 a3) => Call(et, new Arguments<T1, T2, T3>(a1, a2, a3));
    public void Fire<T1, T2, T3, T4>(EEventLocalType et, T1 a1, T2 a2, T3 a3, T4 a4) => Call(et, new Arguments<T1, T2, T3, T4>(a1, a2, a3, a4));

    /// <summary>Drops all registrations but those of <see cref="Parts"/>.</summary>
    public void Clear()
    {
        if (firing > 0 || HasCopies)
            for (var i = 0; i < eventCount; i++)
                for (var node = heads[i]; node != null;)
                {
                    var next = node.next;
                    if (firing > 0)
                        Remove(node);
                    else
                        node.Leave();
                    node = next;
                }
        if (firing > 0)
            return;
        Array.Clear(heads, 0, eventCount);
        (eventCount, HasCopies) = (0, false);
        Life++;
    }

    void Add(EEventLocalType et, ZEventHandlerCloneable handler)
    {
        // One that was a link for this event before has been checked.
        if (handler.type != et && !ZEventCreator.CheckEventHandler(et, handler))
            throw InvalidArguments();
        var at = Find(et);
        if (at < 0)
        {
            at = eventCount++;
            if (at == events.Length)
            {
                Array.Resize(ref events, Math.Max(Room, 2 * at));
                Array.Resize(ref heads, Math.Max(Room, 2 * at));
            }
            events[at] = et;
        }
        if (LinkOf(handler, at) is { } node)
            node.isRemoved = false;
        else
            Append((ZEventHandlerCloneable)handler.GetClonedOrSelf(), at);
    }

    /// <summary>Hundreds may hear the same event, each with a handler that is a link of no other chain: those are found at once.</summary>
    ZEventHandlerCloneable? LinkOf(ZEventHandlerCloneable handler, int at)
    {
        if (handler.Source == null)
            return null;
        if (handler.dispatcher == this && handler.type == events[at])
            return handler;
        var node = heads[at];
        while (node != null && node.Source != handler)
            node = node.next;
        return node;
    }

    void Append(ZEventHandlerCloneable node, int at)
    {
        (node.next, node.dispatcher, node.life, node.type) = (null, this, Life, events[at]);
        HasCopies |= node.Source != node;
        ref var head = ref heads[at];
        if (head == null)
            head = node;
        else
            (node.previous, head.previous.next) = (head.previous, node);
        head.previous = node;
    }

    void Remove(ZEventHandlerCloneable node) => node.isRemoved = hasRemoved = true;

    void Call<T>(EEventLocalType et, T arguments) where T : struct, IArguments
    {
        parts?.Call(et, arguments);
        var at = Find(et);
        if (at < 0)
            return;
        var node = heads[at];
        if (!arguments.Suit(node!))
            throw InvalidArguments();
        firing++;
        try
        {
            for (; node != null; node = node.next)
                if (!node.isRemoved)
                    arguments.Pass(node);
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
            for (var node = heads[i]; node != null;)
            {
                var next = node.next;
                if (node.isRemoved)
                    Unlink(node, i);
                node = next;
            }
        hasRemoved = false;
    }

    void Unlink(ZEventHandlerCloneable node, int at)
    {
        ref var head = ref heads[at];
        if (node.next != null)
            node.next.previous = node.previous;
        else
            head!.previous = node.previous;
        if (node == head)
            head = node.next;
        else
            node.previous.next = node.next;
        node.Leave();
        if (head != null)
            return;
        eventCount--;
        (events[at], heads[at], heads[eventCount]) = (events[eventCount], heads[eventCount], null);
    }

    int Find(EEventLocalType et) => MemoryMarshal.Cast<EEventLocalType, int>(events.AsSpan(0, eventCount)).IndexOf((int)et);

    static ArgumentException InvalidArguments() => new("invalid event arg on RegHandler");
}
