namespace VeltEngine.Lua;

/// <summary>A script value is not what the C# side asks for. Calls name the function in front of it.</summary>
public sealed class LuaArgumentException(int index, string expected, string found)
    : Exception($"{expected} expected, got {found}")
{
    /// <summary>Place of the value among the arguments, from 1.</summary>
    public int Index => index;
}
