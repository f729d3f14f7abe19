/*
 * Raises an event with one argument, to the script functions first and then to the C# actions.
 * Invoke and the VeltAction delegate, which can be handed to an engine control, both end in
 * callActions.
 */
using VeltEngine.Events;

namespace Orvex.ZGame;

/// <inheritdoc/>
public class ZVeltEvent<T> : ZVeltEventBase
{
    readonly ListenerList<VeltAction<T>> csActionList_ = new();

    public ZVeltEvent() => VeltAction = callActions;

    /// <inheritdoc cref="ZVeltEvent.VeltAction"/>
    public VeltAction<T> VeltAction { get; }

    public void Invoke(T t) => VeltAction(t);

    public void AddListener(VeltAction<T>? action)
    {
        if (action != null)
            csActionList_.Add(action);
    }

    public void RemoveListener(VeltAction<T>? action)
    {
        // Delegates are equal by target and method, so a newly made one matches too; an action
        // added twice loses one entry.
        if (action != null)
            csActionList_.Remove(action.Equals);
    }

    public override void RemoveAllListeners()
    {
        base.RemoveAllListeners();
        csActionList_.Clear();
    }

    void callActions(T t)
    {
        // If a script function throws, the C# actions are not reached.
        if (HasScripts)
            onLuaFuncList_.Call(static (function, t) => function.Call(t), t);
        csActionList_.Call(static (action, t) => action(t), t);
    }
}
