/*
 * Passes events with up to four arguments to the callbacks registered for their type. The public
 * overloads only fix the delegate type and a text for the log; Add, Remove and Call do the work on
 * one FlowListeners per event type. DispatchToQueue stores the dispatch in a concurrent queue
 * instead, and nothing in it reaches a callback until UpdateDispatchQueue runs.
 */
using System.Collections.Concurrent;
using DAraz;

namespace Weftwright.Event;

/// <summary>Tells those that wait for the player what he did. For the main thread; other threads use the queue.</summary>
public sealed class EPFlowCommonEventMgr
{
    /// <summary>
    /// These only tell in an error message which overload was used; they play no part in matching
    /// callbacks.
    /// </summary>
    const string NoArgument = "", One = "<T>", Two = "<T1, T2>", Three = "<T1, T2, T3>", Four = "<T1, T2, T3, T4>";

    static EPFlowCommonEventMgr? instance;

    /// <summary>
    /// Keyed by the number of the event type. Clearing empties an entry but leaves it in place for
    /// the next registration.
    /// </summary>
    readonly Dictionary<int, FlowListeners> listeners = [];
    readonly ConcurrentQueue<Action> dispatchQueue = [];

    public static EPFlowCommonEventMgr Instance => instance ??= new();

    public void Register(EPFlowCommonEventType type, Action callback) => Add(type, callback, NoArgument);
    public void Register<T>(EPFlowCommonEventType type, Action<T> callback) => Add(type, callback, One);
    public void Register<T1, T2>(EPFlowCommonEventType type, Action<T1, T2> callback) => Add(type, callback, Two);
    public void Register<T1, T2, T3>(EPFlowCommonEventType type, Action<T1, T2, T3> callback) => Add(type, callback, Three);
    public void Register<T1, T2, T3, T4>(EPFlowCommonEventType type, Action<T1, T2, T3, T4> callback) => Add(type, callback, Four);

    public void Unregister(EPFlowCommonEventType type, Action callback) => Remove(type, callback, NoArgument);
    public void Unregister<T>(EPFlowCommonEventType type, Action<T> callback) => Remove(type, callback, One);
    public void Unregister<T1, T2>(EPFlowCommonEventType type, Action<T1, T2> callback) => Remove(type, callback, Two);
    public void Unregister<T1, T2, T3>(EPFlowCommonEventType type, Action<T1, T2, T3> callback) => Remove(type, callback, Three);
    public void Unregister<T1, T2, T3, T4>(EPFlowCommonEventType type, Action<T1, T2, T3, T4> callback) => Remove(type, callback, Four);

    public void UnregisterAll(EPFlowCommonEventType type) => listeners.GetValueOrDefault((int)type)?.Clear();

    /// <summary>
    /// There is nothing to pass on, so a byte of 0 fills the place of the arguments and the lambda
    /// ignores it.
    /// </summary>
    public void Dispatch(EPFlowCommonEventType type) => Call<Action, byte>(type, 0, static (f, _) => f(), NoArgument);
    public void Dispatch<T>(EPFlowCommonEventType type, T arg) => Call<Action<T>, T>(type, arg, static (f, a) => f(a), One);
    /// <summary>
    /// Several arguments travel as one tuple, so that a single Call serves every overload: 3 and 5
    /// become (3, 5) and are taken apart again for each callback. The lambda is static and captures
    /// nothing.
    /// </summary>
    public void Dispatch<T1, T2>(EPFlowCommonEventType type, T1 arg1, T2 arg2) => Call<Action<T1, T2>, (T1, T2)>(type, (arg1, arg2), static (f, a) => f(a.Item1, a.Item2), Two);
    public void Dispatch<T1, T2, T3>(EPFlowCommonEventType type, T1 arg1, T2 arg2, T3 arg3) =>
        Call<Action<T1, T2, T3>, (T1, T2, T3)>(type, (arg1, arg2, arg3), static (f, a) => f(a.Item1, a.Item2, a.Item3), Three);
    public void Dispatch<T1, T2, T3, T4>(EPFlowCommonEventType type, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        Call<Action<T1, T2, T3, T4>, (T1, T2, T3, T4)>(type, (arg1, arg2, arg3, arg4), static (f, a) => f(a.Item1, a.Item2, a.Item3, a.Item4), Four);

    /// <summary>
    /// Listeners are looked up when the queue is worked off, not now. One that registers in between
    /// is called, and one that unregisters in between is not.
    /// </summary>
    public void DispatchToQueue(EPFlowCommonEventType type) => dispatchQueue.Enqueue(() => Dispatch(type));
    public void DispatchToQueue<T>(EPFlowCommonEventType type, T arg) => dispatchQueue.Enqueue(() => Dispatch(type, arg));
    public void DispatchToQueue<T1, T2>(EPFlowCommonEventType type, T1 arg1, T2 arg2) => dispatchQueue.Enqueue(() => Dispatch(type, arg1, arg2));
    public void DispatchToQueue<T1, T2, T3>(EPFlowCommonEventType type, T1 arg1, T2 arg2, T3 arg3) => dispatchQueue.Enqueue(() => Dispatch(type, arg1, arg2, arg3));

    public void UpdateDispatchQueue()
    {
        // Runs in the order of queuing until the queue is empty, including what callbacks add
        // meanwhile, so a callback that queues its own event each time would keep this from
        // ending. If a dispatch throws, the later ones stay queued for the next call.
        while (dispatchQueue.TryDequeue(out var dispatch))
            dispatch();
    }

    /// <summary>What is queued stays so.</summary>
    public void Reset()
    {
        foreach (var entry in listeners.Values)
            entry.Clear();
    }

    internal int Count => listeners.Values.Sum(l => l.Count);

    void Add(EPFlowCommonEventType type, Delegate callback, string arguments)
    {
        if (!listeners.TryGetValue((int)type, out var entry))
            listeners.Add((int)type, entry = new());
        // A refused callback is only logged; the caller gets no exception and no result.
        if (!entry.Add(callback))
            ZDebug.LogError($"[EPFlowEventMgr.Register{arguments}] invalid listener type.");
    }

    void Remove(EPFlowCommonEventType type, Delegate callback, string arguments)
    {
        // Removing from a type that nobody has registered for does nothing and logs nothing.
        if (listeners.TryGetValue((int)type, out var entry) && !entry.Remove(callback))
            ZDebug.LogError($"[EPFlowEventMgr.Unregister{arguments}] invalid listener type.");
    }

    void Call<T, TArguments>(EPFlowCommonEventType type, in TArguments values, Action<T, TArguments> call, string arguments) where T : Delegate
    {
        // An event without an entry is ignored silently. The error appears only when the entry
        // reports that the arguments do not suit it.
        if (listeners.TryGetValue((int)type, out var entry) && !entry.Call(values, call))
            ZDebug.LogError($"[EPFlowEventMgr.Dispatch{arguments}] invalid arg Type.");
    }
}
