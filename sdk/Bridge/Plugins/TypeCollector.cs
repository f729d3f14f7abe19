using System.Reflection;
using DAraz;

namespace Halvor.Plugins;

/// <summary>Knows the plugins by name only: a build may lack some, and the parts of the program that hold them.</summary>
public static class TypeCollector
{
    const string BridgeModule = "Orvex.AOT.SDKBridge", GameModule = "Orvex.SDK";

    static readonly (string Module, string Class)[] plugins =
    [
        (BridgeModule, "AndroidPlatform"),
        (GameModule, "Halvor.Plugins.CorvanePlugin"),
        (GameModule, "Halvor.Plugins.NimbraPlugin"),
        (GameModule, "Halvor.Plugins.HotUpdate.HotUpdatePlugin"),
        (GameModule, "Halvor.Plugins.VoxloPlugin"),
    ];

    /// <summary>Null where the build lacks the class.</summary>
    public static Type?[] GetPluginTypes()
    {
        var modules = LoadAssemblies();
        return Array.ConvertAll(plugins, plugin => GetType(modules, plugin.Module, plugin.Class));
    }

    public static Dictionary<string, Assembly> LoadAssemblies()
    {
        var modules = new Dictionary<string, Assembly>();
        foreach (var module in AppDomain.CurrentDomain.GetAssemblies())
            modules[module.GetName().Name!] = module;
        // Nobody may have used it yet.
        if (!modules.ContainsKey(GameModule) && File.Exists(Path.Combine(AppContext.BaseDirectory, GameModule + ".dll")))
            modules[GameModule] = Assembly.Load(GameModule);
        return modules;
    }

    public static Type? GetType(IReadOnlyDictionary<string, Assembly> modules, string moduleName, string className)
    {
        if (!modules.TryGetValue(moduleName, out var module))
            return null;
        var type = module.GetType(className);
        if (type == null)
            ZDebug.LogError("Type {0} not found in assembly {1}", className, moduleName);
        return type;
    }
}
