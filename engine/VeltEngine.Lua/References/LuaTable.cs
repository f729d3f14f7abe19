/*
 * Gives C# typed access to a script table. Plain tables are read and written directly on the main
 * stack; only where a metatable may have a say does the work go to a helper function of the
 * binding through a LuaCall. Length and Keys take the helper way each time.
 */
using System.Collections.Concurrent;
using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

/// <summary>A script table. Reading and writing follow its metatable, as in scripts.</summary>
public class LuaTable : LuaReference
{
    protected internal LuaTable(LuaState state, int reference) : base(state, reference) { }

    /// <summary>Tables that C# knows by an interface of its own, and what makes them.</summary>
    public static ConcurrentDictionary<Type, Func<LuaState, int, LuaTable>> Kinds { get; } = new();

    /// <summary>
    /// Runs a script call at each use, so a loop should keep the value.
    /// </summary>
    public int Length => Ask<int>(State.Helpers.Length);

    /// <summary>A copy of all keys, in no order.</summary>
    public K[] Keys<K>() => Ask<K[]>(State.Helpers.Keys)!;

    /// <summary>Nothing when the key is missing.</summary>
    public T? Get<T>(string key) => Read<string, T>(key);

    /// <inheritdoc cref="Get{T}(string)"/>
    public T? Get<T>(int index) => Read<int, T>(index);

    public void Set<T>(string key, T v) => Write(key, v, false);

    public void Set<T>(int index, T v) => Write(index, v, false);

    /// <summary>Stores past the metatable.</summary>
    public void RawSet<K, T>(K key, T v) => Write(key, v, true);

    /// <summary>
    /// A raw hit needs no metatable, since that is asked only for missing keys. A stored false is a
    /// hit too; only nil goes on.
    /// </summary>
    T? Read<K, T>(K key)
    {
        var stack = Open(out var top);
        try
        {
            stack.Push(key);
            // With 3 values on the stack before, the table is at 4 and the key at 5, where the
            // lookup replaces it by the value.
            if (lua_rawget(stack.L, top + 1) != LuaKind.Nil)
                return stack.Read<T>(-1);
            if (lua_getmetatable(stack.L, top + 1) == 0)
                return default;
        }
        finally
        {
            stack.SetTop(top);
        }
        // Reached only for a missing key in a table with a metatable; the finally has already
        // cleared the stack for this call.
        using var call = new LuaCall(State, State.Helpers.Get);
        call.Push(this);
        call.Push(key);
        return call.Run<T>();
    }

    void Write<K, T>(K key, T value, bool isRaw)
    {
        var stack = Open(out var top);
        try
        {
            // Unlike reading, any metatable sends the write to the helper, even if the key exists.
            // For a raw write the metatable is not even pushed.
            if (isRaw || lua_getmetatable(stack.L, top + 1) == 0)
            {
                stack.Push(key);
                stack.Push(value);
                stack.SetPair(top + 1);
                return;
            }
        }
        finally
        {
            stack.SetTop(top);
        }
        using var call = new LuaCall(State, State.Helpers.Set);
        call.Push(this);
        call.Push(key);
        call.Push(value);
        call.Run();
    }

    /// <summary>
    /// Callers find the table at top + 1 and must go back to top. PushTo throws on a released table
    /// before it pushes anything.
    /// </summary>
    LuaStack Open(out int top)
    {
        var stack = State.Main;
        stack.Reserve(16);
        top = stack.Count;
        PushTo(stack);
        return stack;
    }

    T? Ask<T>(int helper)
    {
        using var call = new LuaCall(State, helper);
        call.Push(this);
        return call.Run<T>();
    }
}
