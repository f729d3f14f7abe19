namespace VeltEngine.Lua.Modules;

/// <summary>"struct": packed binary values, written in the script language.</summary>
public static class StructModule
{
    public static int Open(LuaStack stack) => stack.State.OpenBuiltIn(stack, "struct");
}
