/*
 * Raises an event with two arguments, to the script functions first and then to the C# actions.
 * Invoke and the VeltAction delegate both end in callLuaFunc, which serves both kinds of listener.
 */
using VeltEngine.Events;

namespace Orvex.ZGame;

/// <inheritdoc/>
public class ZVeltEvent<T, P> : ZVeltEventBase
{
    readonly ListenerList<VeltAction<T, P>> csActionList_ = new();

    public ZVeltEvent() => VeltAction = callLuaFunc;

    /// <inheritdoc cref="ZVeltEvent.VeltAction"/>
    public VeltAction<T, P> VeltAction { get; }

    public void Invoke(T t, P p) => VeltAction(t, p);

    public void AddListener(VeltAction<T, P>? action)
    {
        if (action != null)
            csActionList_.Add(action);
    }

    public void RemoveListener(VeltAction<T, P>? action)
    {
        // Compares by target and method and removes one entry for each call.
        if (action != null)
            csActionList_.Remove(action.Equals);
    }

    public override void RemoveAllListeners()
    {
        base.RemoveAllListeners();
        csActionList_.Clear();
    }

    void callLuaFunc(T t, P p)
    {
        // ListenerList.Call carries one argument, so t and p travel as a tuple and are unpacked
        // for each listener. A script function that throws ends the raise before the C# actions.
        if (HasScripts)
            onLuaFuncList_.Call(static (function, a) => function.Call(a.t, a.p), (t, p));
        csActionList_.Call(static (action, a) => action(a.t, a.p), (t, p));
    }
}
