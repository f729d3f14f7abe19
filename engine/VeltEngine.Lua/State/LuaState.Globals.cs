namespace VeltEngine.Lua;

public sealed partial class LuaState
{
    readonly Dictionary<string, GlobalName> globals = [];

    /// <summary>A global table, below others with dots. A missing one is reported, unless it may be missing.</summary>
    public LuaTable? GetTable(string dotted, bool report = true) => Get<LuaTable>(dotted, LuaKind.Table, report ? "table" : null);

    /// <summary>A global function, inside tables with dots. A missing one is reported, unless it may be missing.</summary>
    public LuaFunction? GetFunction(string dotted, bool report = true) => Get<LuaFunction>(dotted, LuaKind.Function, report ? "function" : null);

    /// <summary>An empty table, as <see cref="LuaTable"/> or one of its kinds.</summary>
    public T NewTable<T>() where T : class
    {
        Main.NewTable();
        var table = Main.Read<T>(-1);
        Main.Pop();
        return table;
    }

    /// <summary>Without a word when there is no such function.</summary>
    public bool CallGlobalIfPresent(string name)
    {
        using var function = GetFunction(name, false);
        function?.Call();
        return function != null;
    }

    /// <summary>The value is looked up each time, since scripts may replace it, but keeps its handle while it is the same.</summary>
    T? Get<T>(string dotted, LuaKind kind, string? reportedAs) where T : LuaReference
    {
        if (!globals.TryGetValue(dotted, out var name))
            globals[dotted] = name = new(Main, dotted);
        var stack = Main;
        var top = stack.Count;
        try
        {
            name.Push(stack);
            if (stack.KindOf(-1) != kind)
            {
                if (reportedAs != null)
                    EngineConsole.LogWarning($"There is no script {reportedAs} '{dotted}'.");
                return null;
            }
            if (name.Known is not T known || !known.Holds(stack, -1))
            {
                name.Known?.Dispose();
                name.Known = known = stack.Read<T>(-1);
            }
            return (T)known.AddReference();
        }
        finally
        {
            stack.SetTop(top);
        }
    }
}
