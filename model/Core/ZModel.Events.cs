/*
 * Passes a model's local events on to its EventDispatcher, with one overload for each number of
 * arguments. Once IsDestroying is set, firing and unregistering do nothing, while registering
 * still reaches the dispatcher.
 */
namespace Orvex.ZGame;

// What happens to one model. It hears the events of its host as well.
partial class ZModel
{
    /// <summary>Empty at the start of each life but for the model's own parts.</summary>
    public ZEventDispatcher EventDispatcher { get; } = new();

    public void RegEvent(EEventLocalType et, ZEventHandler handler) => EventDispatcher.RegHandler(et, handler);
    public void RegEvent<T>(EEventLocalType et, ZEventHandler<T> handler) => EventDispatcher.RegHandler(et, handler);
    public void RegEvent<T1, T2>(EEventLocalType et, ZEventHandler<T1, T2> handler) => EventDispatcher.RegHandler(et, handler);
    public void RegEvent<T1, T2, T3>(EEventLocalType et, ZEventHandler<T1, T2, T3> handler) => EventDispatcher.RegHandler(et, handler);
    public void RegEvent<T1, T2, T3, T4>(EEventLocalType et, ZEventHandler<T1, T2, T3, T4> handler) => EventDispatcher.RegHandler(et, handler);

    /// <summary>
    /// Takes the common handler interface, so one method serves handlers with any number of
    /// arguments. During destruction the handler stays in the dispatcher, so do not count on this
    /// call to drop it then.
    /// </summary>
    public void UnregEvent(EEventLocalType et, IEventHandler handler)
    {
        if (!IsDestroying)
            EventDispatcher.UnregHandler(et, handler);
    }

    public void FireEvent(EEventLocalType et)
    {
        // Checked once, before the dispatcher runs: a handler that starts the destruction is not
        // noticed here.
        if (!IsDestroying)
            EventDispatcher.Fire(et);
    }

    public void FireEvent<T>(EEventLocalType et, T a)
    {
        if (!IsDestroying)
            EventDispatcher.Fire(et, a);
    }

    public void FireEvent<T1, T2>(EEventLocalType et, T1 a1, T2 a2)
    {
        if (!IsDestroying)
            EventDispatcher.Fire(et, a1, a2);
    }

    public void FireEvent<T1, T2, T3>(EEventLocalType et, T1 a1, T2 a2, T3 a3)
    {
        if (!IsDestroying)
            EventDispatcher.Fire(et, a1, a2, a3);
    }

    public void FireEvent<T1, T2, T3, T4>(EEventLocalType et, T1 a1, T2 a2, T3 a3, T4 a4)
    {
        if (!IsDestroying)
            EventDispatcher.Fire(et, a1, a2, a3, a4);
    }
}
