/*
 * Finds a module's code for the Lua state: the host's packages come first, then the folders of
 * AdditionPath in order, and null means not found.
 */
using Orvex.Module;

namespace Orvex;

static class ScriptFiles
{
    public static byte[]? Read(string path)
    {
        if (LuaManager.Host.ReadScript(path) is { } code)
            return code;
        foreach (var folder in LuaConst.AdditionPath)
        {
            var file = Path.Combine(folder, path + ".lua");
            if (File.Exists(file))
                return File.ReadAllBytes(file);
        }
        return null;
    }
}
