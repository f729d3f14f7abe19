/*
 * Raises an event with one argument to its listeners, with Invoke and the VeltAction delegate both
 * ending in callActions. The list of C# actions is created with the first one added, so it is null
 * until then.
 */
using VeltEngine.Events;

namespace Orvex.ZGame;

/// <inheritdoc/>
public class ZVeltEvent<T> : ZVeltEventBase
{
    List<VeltAction<T>>? csActionList_;

    public ZVeltEvent() => VeltAction = callActions;

    /// <inheritdoc cref="ZVeltEvent.VeltAction"/>
    public VeltAction<T> VeltAction { get; }

    public void Invoke(T t) => VeltAction(t);

    public void AddListener(VeltAction<T>? action)
    {
        if (action != null)
            (csActionList_ ??= []).Add(action);
    }

    public void RemoveListener(VeltAction<T>? action)
    {
        // Takes out the first equal delegate only; one that was never added changes nothing.
        if (action != null)
            csActionList_?.Remove(action);
    }

    public override void RemoveAllListeners()
    {
        base.RemoveAllListeners();
        csActionList_?.Clear();
    }

    void callActions(T t)
    {
        for (var i = 0; i < onLuaFuncList_?.Count && HasScripts; i++)
            onLuaFuncList_[i].Call(t);
        // Count is read again at each step, so an action added during the raise is still called in
        // it.
        for (var i = 0; i < csActionList_?.Count; i++)
            csActionList_[i](t);
    }
}
