namespace VeltEngine.Lua;

/// <summary>The source text of a script module by its path with slashes, or nothing when there is none.</summary>
public delegate byte[]? LuaLoader(string path);
