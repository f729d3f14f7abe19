using VeltEngine.Events;

namespace Orvex.ZGame;

/// <inheritdoc/>
public class ZVeltEvent : ZVeltEventBase
{
    List<VeltAction>? csActionList_;

    public ZVeltEvent() => VeltAction = callActions;

    /// <summary>Raises the event; to be added to the event of an engine control.</summary>
    public VeltAction VeltAction { get; }

    public void Invoke() => VeltAction();

    public void AddListener(VeltAction? action)
    {
        if (action != null)
            (csActionList_ ??= []).Add(action);
    }

    public void RemoveListener(VeltAction? action)
    {
        if (action != null)
            csActionList_?.Remove(action);
    }

    public override void RemoveAllListeners()
    {
        base.RemoveAllListeners();
        csActionList_?.Clear();
    }

    // Listeners may add and remove others.
    void callActions()
    {
        for (var i = 0; i < csActionList_?.Count; i++)
            csActionList_[i]();
        for (var i = 0; i < onLuaFuncList_?.Count && HasScripts; i++)
            onLuaFuncList_[i].Call();
    }
}
