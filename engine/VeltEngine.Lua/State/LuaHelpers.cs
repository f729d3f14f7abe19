/*
 * Keeps registry references to the functions in the table that the binding script returned, so
 * that other code can push them by number instead of looking up names. The constructor fills them
 * once, and nothing here releases them.
 */
using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

/// <summary>References to the functions of "binding.lua".</summary>
sealed class LuaHelpers
{
    public LuaHelpers(LuaStack stack, int table)
    {
        Handler = Take("handler");
        Trace = Take("trace");
        Failing = Take("failing");
        Get = Take("get");
        Set = Take("set");
        Length = Take("length");
        Keys = Take("keys");
        Find = Take("find");
        Members = Take("members");
        Require = Take("require");

        int Take(string name)
        {
            stack.GetField(table, name);
            // luaL_ref takes the field off again, so the stack is as high after each Take as
            // before.
            return luaL_ref(stack.L, Registry);
        }
    }

    public int Handler { get; }
    public int Trace { get; }
    public int Failing { get; }
    public int Get { get; }
    public int Set { get; }
    public int Length { get; }
    public int Keys { get; }
    public int Find { get; }
    public int Members { get; }
    public int Require { get; }
}
