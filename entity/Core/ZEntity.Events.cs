/*
 * Passes what happens to one entity first to its own handlers and then to those of its model, as
 * long as ModelEventDispatcher is not null. While IsDestroying holds, firing and unregistering do
 * nothing; registering does not ask for it. EndLife clears the dispatcher, so what must outlast a
 * life is registered through PartEvents.
 */
namespace Orvex.ZGame;

// What happens to one entity. Its model hears everything that is fired here.
partial class ZEntity
{
    readonly ZEventDispatcher eventDispatcher_ = new();

    /// <summary>Where the parts of the entity register, once for all its lives.</summary>
    internal ZEventDispatcher PartEvents => eventDispatcher_.Parts;

    public void RegEvent(EEventLocalType et, ZEventHandler handler) => eventDispatcher_.RegHandler(et, handler);
    public void RegEvent<T1>(EEventLocalType et, ZEventHandler<T1> handler) => eventDispatcher_.RegHandler(et, handler);
    public void RegEvent<T1, T2>(EEventLocalType et, ZEventHandler<T1, T2> handler) => eventDispatcher_.RegHandler(et, handler);
    public void RegEvent<T1, T2, T3>(EEventLocalType et, ZEventHandler<T1, T2, T3> handler) => eventDispatcher_.RegHandler(et, handler);
    public void RegEvent<T1, T2, T3, T4>(EEventLocalType et, ZEventHandler<T1, T2, T3, T4> handler) => eventDispatcher_.RegHandler(et, handler);

    public void UnregEvent(EEventLocalType et, IEventHandler handler)
    {
        // EndLife drops the handlers in one go, so a part that unregisters while the entity is
        // being destroyed has nothing left to remove.
        if (!IsDestroying)
            eventDispatcher_.UnregHandler(et, handler);
    }

    public void FireEvent(EEventLocalType et)
    {
        if (IsDestroying)
            return;
        // IsDestroying is asked once, ahead of both calls: a handler that destroys the entity here
        // does not by itself keep the event from the model.
        eventDispatcher_.Fire(et);
        ModelEventDispatcher?.Fire(et);
    }

    public void FireEvent<T1>(EEventLocalType et, T1 a)
    {
        if (IsDestroying)
            return;
        eventDispatcher_.Fire(et, a);
        ModelEventDispatcher?.Fire(et, a);
    }

    public void FireEvent<T1, T2>(EEventLocalType et, T1 a1, T2 a2)
    {
        if (IsDestroying)
            return;
        eventDispatcher_.Fire(et, a1, a2);
        ModelEventDispatcher?.Fire(et, a1, a2);
    }

    public void FireEvent<T1, T2, T3>(EEventLocalType et, T1 a1, T2 a2, T3 a3)
    {
        if (IsDestroying)
            return;
        eventDispatcher_.Fire(et, a1, a2, a3);
        ModelEventDispatcher?.Fire(et, a1, a2, a3);
    }

    public void FireEvent<T1, T2, T3, T4>(EEventLocalType et, T1 a1, T2 a2, T3 a3, T4 a4)
    {
        if (IsDestroying)
            return;
        eventDispatcher_.Fire(et, a1, a2, a3, a4);
        ModelEventDispatcher?.Fire(et, a1, a2, a3, a4);
    }
}
