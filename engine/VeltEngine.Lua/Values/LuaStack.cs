using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

/// <summary>
/// The values of one call from a script: arguments lie at 1 and up, results are pushed behind them. Whatever is offered
/// here cannot raise a script error, which would destroy the C# frames it passes; C# exceptions are fine.
/// </summary>
public readonly unsafe partial struct LuaStack
{
    internal readonly nint L;

    internal LuaStack(nint l) => L = l;

    public LuaState State => LuaState.Of(L);

    public int Count => lua_gettop(L);

    public LuaKind KindOf(int index) => lua_type(L, index);

    public void SetTop(int count) => lua_settop(L, count);

    public void Pop(int count = 1) => lua_settop(L, -count - 1);

    public void Remove(int index)
    {
        lua_rotate(L, index, -1);
        Pop();
    }

    /// <summary>To be called where values are nested without a known bound.</summary>
    public void Reserve(int count)
    {
        if (lua_checkstack(L, count) == 0)
            throw new InvalidOperationException("script stack overflow");
    }

    public void CopyToTop(int index) => lua_pushvalue(L, index);

    public void NewTable(int items = 0, int fields = 0) => lua_createtable(L, items, fields);

    /// <summary>Takes the topmost value off and stores it in the table at <paramref name="table"/>, past its metatable.</summary>
    public void SetItem(int table, long key) => lua_rawseti(L, table, key);

    /// <inheritdoc cref="SetItem"/>
    public void SetField(int table, string key)
    {
        table = Absolute(table);
        PushString(key);
        lua_rotate(L, -2, 1);
        lua_rawset(L, table);
    }

    /// <summary>Takes key and value off and stores them, past the metatable.</summary>
    public void SetPair(int table)
    {
        if (lua_type(L, -2) == LuaKind.Nil || lua_type(L, -2) == LuaKind.Number && double.IsNaN(lua_tonumberx(L, -2, null)))
            throw new ArgumentException("a table has no key nil or nan");
        lua_rawset(L, table);
    }

    /// <summary>Pushes the item and tells its kind.</summary>
    public LuaKind GetItem(int table, long key) => lua_rawgeti(L, table, key);

    /// <inheritdoc cref="GetItem"/>
    public LuaKind GetField(int table, string key)
    {
        table = Absolute(table);
        PushString(key);
        return lua_rawget(L, table);
    }

    public long Length(int index) => (long)lua_rawlen(L, index);

    /// <summary>Replaces the key on top by the next pair of the table. The table must not get new keys meanwhile.</summary>
    public bool Next(int table) => lua_next(L, table) != 0;

    public int Absolute(int index) => index > 0 || index <= Registry ? index : lua_gettop(L) + index + 1;
}
