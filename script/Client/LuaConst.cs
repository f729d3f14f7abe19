using VeltEngine;

namespace Orvex;

/// <summary>Settings of the script client.</summary>
public static class LuaConst
{
    public static string osDir = "Android";
    public static string luaResDir = $"{Application.PersistentDataPath}/{osDir}/Lua";
    /// <summary>Where the scripts of the remote debugger lie.</summary>
    public static string zbsDir = luaResDir + "/mobdebug/";
    public static bool openLuaSocket = true;
    public static bool openLuaDebugger;
    /// <summary>Folders that are searched for modules when the packages have none of the name.</summary>
    public static readonly List<string> AdditionPath = [];
}
