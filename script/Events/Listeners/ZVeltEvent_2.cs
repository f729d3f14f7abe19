using VeltEngine.Events;

namespace Orvex.ZGame;

/// <inheritdoc/>
public class ZVeltEvent<T, P> : ZVeltEventBase
{
    List<VeltAction<T, P>>? csActionList_;

    public ZVeltEvent() => VeltAction = callLuaFunc;

    /// <inheritdoc cref="ZVeltEvent.VeltAction"/>
    public VeltAction<T, P> VeltAction { get; }

    public void Invoke(T t, P p) => VeltAction(t, p);

    public void AddListener(VeltAction<T, P>? action)
    {
        if (action != null)
            (csActionList_ ??= []).Add(action);
    }

    public void RemoveListener(VeltAction<T, P>? action)
    {
        if (action != null)
            csActionList_?.Remove(action);
    }

    public override void RemoveAllListeners()
    {
        base.RemoveAllListeners();
        csActionList_?.Clear();
    }

    void callLuaFunc(T t, P p)
    {
        for (var i = 0; i < onLuaFuncList_?.Count && HasScripts; i++)
            onLuaFuncList_[i].Call(t, p);
        for (var i = 0; i < csActionList_?.Count; i++)
            csActionList_[i](t, p);
    }
}
