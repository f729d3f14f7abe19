namespace VeltEngine.Lua;

/// <summary>A function for scripts that handles its values itself. Returns how many results it pushed; an exception becomes a script error.</summary>
public delegate int LuaCode(LuaStack stack);
