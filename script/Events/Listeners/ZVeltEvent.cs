/*
 * Raises an event without arguments, to the C# actions first and then to the script functions, the
 * reverse of the events that carry arguments. Invoke and the VeltAction delegate share
 * callActions.
 */
using VeltEngine.Events;

namespace Orvex.ZGame;

/// <inheritdoc/>
public class ZVeltEvent : ZVeltEventBase
{
    readonly ListenerList<VeltAction> csActionList_ = new();

    public ZVeltEvent() => VeltAction = callActions;

    /// <summary>Raises the event; to be added to the event of an engine control.</summary>
    public VeltAction VeltAction { get; }

    public void Invoke() => VeltAction();

    public void AddListener(VeltAction? action)
    {
        if (action != null)
            csActionList_.Add(action);
    }

    public void RemoveListener(VeltAction? action)
    {
        // Takes out the first equal entry only, so an action added twice is still called once.
        if (action != null)
            csActionList_.Remove(action.Equals);
    }

    public override void RemoveAllListeners()
    {
        base.RemoveAllListeners();
        csActionList_.Clear();
    }

    void callActions()
    {
        // ListenerList.Call wants an argument, so 0 fills the place and is ignored. An action that
        // throws keeps the scripts from being called.
        csActionList_.Call(static (action, _) => action(), 0);
        if (HasScripts)
            onLuaFuncList_.Call(static (function, _) => function.Call(), 0);
    }
}
