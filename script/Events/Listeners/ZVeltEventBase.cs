using VeltEngine.Lua;

namespace Orvex.ZGame;

/// <summary>An event of a widget that code and scripts listen to. What a listener throws ends the call and reaches whoever raised the event.</summary>
public abstract class ZVeltEventBase
{
    private protected readonly ListenerList<LuaFunction> onLuaFuncList_ = new();

    private protected static bool HasScripts => LuaClient.Instance is { } client && client;

    /// <param name="clear">It replaces the functions that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true)
    {
        if (func == null)
            return;
        var own = (LuaFunction)func.AddReference();
        if (clear)
            RemoveFunctions();
        onLuaFuncList_.Add(own);
    }

    public void RemoveListener(LuaFunction? func)
    {
        if (func != null)
            onLuaFuncList_.Remove(func.IsSame)?.Dispose();
    }

    public virtual void RemoveAllListeners() => RemoveFunctions();

    void RemoveFunctions() => onLuaFuncList_.Clear(static function => function.Dispose());
}
