/*
 * Looks up Lua tables and functions by name, calls them and releases the references afterwards.
 * The CallTableFunc overloads with arguments pack them into a struct and pass it to
 * CallTableFuncWith, which finds the function through getLuaTable and getLuaFunc; SendEventToLua
 * takes the same path to the function named in EventSink. Without a state or a function the call
 * does nothing, and what a script throws is not caught here. Tables and functions returned by the
 * getters belong to the caller, who disposes them.
 */
using VeltEngine.Lua;

namespace Orvex;

public sealed partial class LuaClient
{
    const string EventSink = "LuaBridge.SendLuaEvent";

    /// <summary>Null when there is no such table; that is reported.</summary>
    public LuaTable? GetTable(string tableName) => luaState?.GetTable(tableName);

    /// <summary>Null when there is no such function; that is reported.</summary>
    public LuaFunction? GetFunc(string funcName) => luaState?.GetFunction(funcName);

    /// <summary>
    /// Only the table's reference is released on return, and a function the table lacks is not
    /// looked for among the globals.
    /// </summary>
    public LuaFunction? GetTableFunc(string tableName, string funcName)
    {
        using var table = GetTable(tableName);
        return table?.Get<LuaFunction>(funcName);
    }

    /// <summary>
    /// Null or an empty name means that no table is wanted, so the lookup is skipped and nothing is
    /// reported.
    /// </summary>
    public LuaTable? getLuaTable(string? tableName) => string.IsNullOrEmpty(tableName) ? null : GetTable(tableName);

    /// <summary>The table's function, or the global one when the table is missing or lacks it.</summary>
    public LuaFunction? getLuaFunc(LuaTable? table, string funcName) => table?.Get<LuaFunction>(funcName) ?? GetFunc(funcName);

    /// <summary>
    /// The null table is passed on as an argument, so the function is called with a single nil.
    /// </summary>
    public void CallFunc(string funcName) => CallTableFunc(null, funcName);

    /// <summary>The function gets the table, or nil without one.</summary>
    public void CallTableFunc(string? tableName, string funcName)
    {
        using var table = getLuaTable(tableName);
        using var function = getLuaFunc(table, funcName);
        function?.Call(table);
    }

    // With a table the function gets it in front of the arguments.
    public void CallTableFunc<A>(string? tableName, string funcName, A a) => CallTableFuncWith(tableName, funcName, new Arguments<A>(a));
    public void CallTableFunc<A, B>(string? tableName, string funcName, A a, B b) => CallTableFuncWith(tableName, funcName, new Arguments<A, B>(a, b));
    public void CallTableFunc<A, B, C>(string? tableName, string funcName, A a, B b, C c) => CallTableFuncWith(tableName, funcName, new Arguments<A, B, C>(a, b, c));
    public void CallTableFunc<A, B, C, D>(string? tableName, string funcName, A a, B b, C c, D d) => CallTableFuncWith(tableName, funcName, new Arguments<A, B, C, D>(a, b, c, d));
    public void CallTableFunc<A, B, C, D, E>(string? tableName, string funcName, A a, B b, C c, D d, E e) => CallTableFuncWith(tableName, funcName, new Arguments<A, B, C, D, E>(a, b, c, d, e));
    public void CallTableFunc<A, B, C, D, E, F>(string? tableName, string funcName, A a, B b, C c, D d, E e, F f) => CallTableFuncWith(tableName, funcName, new Arguments<A, B, C, D, E, F>(a, b, c, d, e, f));

    /// <summary>
    /// With a table T and the values 1 and 2 the function gets (T, 1, 2), without a table (1, 2). T
    /// also goes in front when it lacks the function and getLuaFunc took the global one instead.
    /// The struct constraint lets the arguments pass without boxing.
    /// </summary>
    void CallTableFuncWith<T>(string? tableName, string funcName, in T arguments) where T : struct, IArguments
    {
        using var table = getLuaTable(tableName);
        using var function = getLuaFunc(table, funcName);
        if (table == null)
            function?.CallWith(arguments);
        else
            function?.CallWith(new MethodArguments<T>(table, arguments));
    }

    /// <summary>Tells the scripts that something happened.</summary>
    public void SendEventToLua(string eventName) => CallTableFunc(null, EventSink, eventName);
    /// <summary>
    /// No table goes in front: SendEventToLua("X", 5) calls the sink with ("X", 5). Five values are
    /// the most, because the event name takes one of the six places of CallTableFunc.
    /// </summary>
    public void SendEventToLua<A>(string eventName, A a) => CallTableFunc(null, EventSink, eventName, a);
    public void SendEventToLua<A, B>(string eventName, A a, B b) => CallTableFunc(null, EventSink, eventName, a, b);
    public void SendEventToLua<A, B, C>(string eventName, A a, B b, C c) => CallTableFunc(null, EventSink, eventName, a, b, c);
    public void SendEventToLua<A, B, C, D>(string eventName, A a, B b, C c, D d) => CallTableFunc(null, EventSink, eventName, a, b, c, d);
    public void SendEventToLua<A, B, C, D, E>(string eventName, A a, B b, C c, D d, E e) => CallTableFunc(null, EventSink, eventName, a, b, c, d, e);
}
