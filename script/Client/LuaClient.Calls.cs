using VeltEngine.Lua;

namespace Orvex;

public sealed partial class LuaClient
{
    const string EventSink = "LuaBridge.SendLuaEvent";

    /// <summary>Null when there is no such table; that is reported.</summary>
    public LuaTable? GetTable(string tableName) => luaState?.GetTable(tableName);

    /// <summary>Null when there is no such function; that is reported.</summary>
    public LuaFunction? GetFunc(string funcName) => luaState?.GetFunction(funcName);

    public LuaFunction? GetTableFunc(string tableName, string funcName)
    {
        using var table = GetTable(tableName);
        return table?.Get<LuaFunction>(funcName);
    }

    public LuaTable? getLuaTable(string? tableName) => string.IsNullOrEmpty(tableName) ? null : GetTable(tableName);

    /// <summary>The table's function, or the global one when the table is missing or lacks it.</summary>
    public LuaFunction? getLuaFunc(LuaTable? table, string funcName) => table?.Get<LuaFunction>(funcName) ?? GetFunc(funcName);

    public void CallFunc(string funcName) => CallTableFunc(null, funcName);

    /// <summary>The function gets the table, or nil without one.</summary>
    public void CallTableFunc(string? tableName, string funcName)
    {
        using var table = getLuaTable(tableName);
        using var function = getLuaFunc(table, funcName);
        function?.Call(table);
    }

    /// <summary>With a table the function gets it in front of the arguments.</summary>
    public void CallTableFunc<A>(string? tableName, string funcName, A a)
    {
        using var table = getLuaTable(tableName);
        using var function = getLuaFunc(table, funcName);
        if (table == null)
            function?.Call(a);
        else
            function?.Call(table, a);
    }

    /// <inheritdoc cref="CallTableFunc{A}(string?, string, A)"/>
    public void CallTableFunc<A, B>(string? tableName, string funcName, A a, B b)
    {
        using var table = getLuaTable(tableName);
        using var function = getLuaFunc(table, funcName);
        if (table == null)
            function?.Call(a, b);
        else
            function?.Call(table, a, b);
    }

    /// <inheritdoc cref="CallTableFunc{A}(string?, string, A)"/>
    public void CallTableFunc<A, B, C>(string? tableName, string funcName, A a, B b, C c)
    {
        using var table = getLuaTable(tableName);
        using var function = getLuaFunc(table, funcName);
        if (table == null)
            function?.Call(a, b, c);
        else
            function?.Call(table, a, b, c);
    }

    /// <inheritdoc cref="CallTableFunc{A}(string?, string, A)"/>
    public void CallTableFunc<A, B, C, D>(string? tableName, string funcName, A a, B b, C c, D d)
    {
        using var table = getLuaTable(tableName);
        using var function = getLuaFunc(table, funcName);
        if (table == null)
            function?.Call(a, b, c, d);
        else
            function?.Call(table, a, b, c, d);
    }

    /// <inheritdoc cref="CallTableFunc{A}(string?, string, A)"/>
    public void CallTableFunc<A, B, C, D, E>(string? tableName, string funcName, A a, B b, C c, D d, E e)
    {
        using var table = getLuaTable(tableName);
        using var function = getLuaFunc(table, funcName);
        if (table == null)
            function?.Call(a, b, c, d, e);
        else
            function?.Call(table, a, b, c, d, e);
    }

    /// <inheritdoc cref="CallTableFunc{A}(string?, string, A)"/>
    public void CallTableFunc<A, B, C, D, E, F>(string? tableName, string funcName, A a, B b, C c, D d, E e, F f)
    {
        using var table = getLuaTable(tableName);
        using var function = getLuaFunc(table, funcName);
        if (table == null)
            function?.Call(a, b, c, d, e, f);
        else
            function?.Call(table, a, b, c, d, e, f);
    }

    /// <summary>Tells the scripts that something happened.</summary>
    public void SendEventToLua(string eventName) => CallTableFunc(null, EventSink, eventName);

    /// <inheritdoc cref="SendEventToLua(string)"/>
    public void SendEventToLua<A>(string eventName, A a) => CallTableFunc(null, EventSink, eventName, a);

    /// <inheritdoc cref="SendEventToLua(string)"/>
    public void SendEventToLua<A, B>(string eventName, A a, B b) => CallTableFunc(null, EventSink, eventName, a, b);

    /// <inheritdoc cref="SendEventToLua(string)"/>
    public void SendEventToLua<A, B, C>(string eventName, A a, B b, C c) => CallTableFunc(null, EventSink, eventName, a, b, c);

    /// <inheritdoc cref="SendEventToLua(string)"/>
    public void SendEventToLua<A, B, C, D>(string eventName, A a, B b, C c, D d) => CallTableFunc(null, EventSink, eventName, a, b, c, d);

    /// <inheritdoc cref="SendEventToLua(string)"/>
    public void SendEventToLua<A, B, C, D, E>(string eventName, A a, B b, C c, D d, E e) => CallTableFunc(null, EventSink, eventName, a, b, c, d, e);
}
