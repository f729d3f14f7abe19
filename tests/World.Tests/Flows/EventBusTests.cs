/*
 * Tests the event bus of flows: who is called, in what order, and with which arguments. Callbacks
 * write into a shared log, and Take returns the log and empties it, so each check sees only what
 * came since the last one. All tests use one event type on a bus of their own.
 */
using Data.Tests;
using Weftwright.Event;

namespace World.Tests.Flows;

public sealed class EventBusTests
{
    const EPFlowCommonEventType Type = EPFlowCommonEventType.QteSlide;

    readonly EPFlowCommonEventMgr bus = new();
    readonly List<string> log = [];

    string Take()
    {
        var all = string.Join(' ', log);
        log.Clear();
        return all;
    }

    /// <summary>
    /// First removes Second and adds Late while the first dispatch is running, so that one logs
    /// only "a1". The second finds Late alone and logs "c2".
    /// </summary>
    [Fact]
    public void Who_registers_during_a_dispatch_is_called_with_the_next_and_who_leaves_is_not_called()
    {
        void Second(int i) => log.Add("b" + i);
        void Late(int i) => log.Add("c" + i);
        void First(int i)
        {
            log.Add("a" + i);
            bus.Unregister<int>(Type, Second);
            bus.Register<int>(Type, Late);
        }
        bus.Register<int>(Type, First);
        bus.Register<int>(Type, Second);
        bus.Dispatch(Type, 1);
        Assert.Equal("a1", Take());
        bus.Unregister<int>(Type, First);
        bus.Dispatch(Type, 2);
        Assert.Equal("c2", Take());
    }

    [Fact]
    public void The_same_callback_may_wait_twice()
    {
        void Call() => log.Add("x");
        bus.Register(Type, Call);
        bus.Register(Type, Call);
        bus.Dispatch(Type);
        // Takes away one of the two registrations: two calls before it and one after it make
        // three.
        bus.Unregister(Type, Call);
        bus.Dispatch(Type);
        Assert.Equal("x x x", Take());
    }

    [Fact]
    public void Other_arguments_are_refused_until_nobody_waits()
    {
        void Number(int i) => log.Add("n" + i);
        void Text(string s) => log.Add("s" + s);
        bus.Register<int>(Type, Number);
        // The first callback fixes the argument types of the event. Each mismatch logs one error,
        // in the order of these calls, and throws nothing.
        Assert.Collection(LoggedErrors.During(() =>
        {
            bus.Register<string>(Type, Text);
            bus.Dispatch(Type, "a");
            bus.Dispatch(Type);
            bus.Unregister<int, int>(Type, (_, _) => { });
        }),
            e => Assert.Contains("[EPFlowEventMgr.Register<T>] invalid listener type.", e),
            e => Assert.Contains("[EPFlowEventMgr.Dispatch<T>] invalid arg Type.", e),
            e => Assert.Contains("[EPFlowEventMgr.Dispatch] invalid arg Type.", e),
            e => Assert.Contains("[EPFlowEventMgr.Unregister<T1, T2>] invalid listener type.", e));
        bus.Unregister<int>(Type, Number);
        bus.Register<string>(Type, Text);
        bus.Dispatch(Type, "b");
        Assert.Equal("sb", Take());
    }

    [Fact]
    public void Queued_events_come_in_their_order_with_those_that_they_cause()
    {
        bus.Register<int, string>(Type, (i, s) =>
        {
            log.Add(s + i);
            // Queued while the queue is being worked off, 3 still comes in the same update, but
            // behind 2, which was waiting before it.
            if (i == 1)
                bus.DispatchToQueue(Type, 3, "c");
        });
        bus.DispatchToQueue(Type, 1, "a");
        bus.DispatchToQueue(Type, 2, "b");
        Assert.Equal("", Take());
        bus.UpdateDispatchQueue();
        Assert.Equal("a1 b2 c3", Take());
    }
}
