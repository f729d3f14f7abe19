using VeltEngine.Lua;

namespace Orvex.ZGame;

/// <summary>An event of a widget that code and scripts listen to. What a listener throws ends the call and reaches whoever raised the event.</summary>
public abstract class ZVeltEventBase
{
    private protected List<LuaFunction>? onLuaFuncList_;

    private protected static bool HasScripts => LuaClient.Instance is { } client && client;

    /// <param name="clear">It replaces the functions that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true)
    {
        if (func == null)
            return;
        onLuaFuncList_ ??= [];
        var own = (LuaFunction)func.AddReference();
        if (clear)
            RemoveFunctions();
        onLuaFuncList_.Add(own);
    }

    public void RemoveListener(LuaFunction? func)
    {
        if (func == null || onLuaFuncList_ == null)
            return;
        var index = onLuaFuncList_.FindIndex(func.IsSame);
        if (index < 0)
            return;
        onLuaFuncList_[index].Dispose();
        onLuaFuncList_.RemoveAt(index);
    }

    public virtual void RemoveAllListeners() => RemoveFunctions();

    void RemoveFunctions()
    {
        onLuaFuncList_?.ForEach(function => function.Dispose());
        onLuaFuncList_?.Clear();
    }
}
