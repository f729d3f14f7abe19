using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

/// <summary>A dotted name whose parts are kept on the script side, so that looking it up makes no texts.</summary>
sealed class GlobalName(LuaStack home, string dotted)
{
    readonly int[] parts = [.. dotted.Split('.').Select(part =>
    {
        home.PushString(part);
        return luaL_ref(home.L, Registry);
    })];

    /// <summary>What the name last stood for.</summary>
    public LuaReference? Known;

    public void Push(LuaStack stack)
    {
        stack.Reserve(8);
        var bottom = stack.Count;
        stack.GetItem(Registry, GlobalsItem);
        foreach (var part in parts)
        {
            stack.PushReference(part);
            if (lua_rawget(stack.L, -2) == LuaKind.Nil || part != parts[^1] && stack.KindOf(-1) != LuaKind.Table)
            {
                stack.SetTop(bottom);
                PushByMetatables(stack);
                return;
            }
            stack.Remove(-2);
        }
    }

    void PushByMetatables(LuaStack stack)
    {
        stack.PushReference(stack.State.Helpers.Find);
        stack.PushString(dotted);
        if (lua_pcallk(stack.L, 1, 1, 0, 0, 0) == 0)
            return;
        // A table on the way may refuse unknown names, which is as good as having none.
        stack.Pop();
        stack.PushNil();
    }
}
