using VeltEngine;

namespace Halvor.Plugins;

/// <summary>
/// The plugins of the publishers' platforms by the capabilities that they serve. Facades ask here and do without where
/// there is none.
/// </summary>
public static class Plugins
{
    internal static readonly Dictionary<string, IPlugin> _allPlugins = [];
    static readonly List<IEnvironment> _envPlugins = [];

    /// <summary>Null when nothing serves the capability.</summary>
    public static IPlugin? GetPlugin(string capability) => _allPlugins.GetValueOrDefault(capability);

    /// <summary>Serves what no plugin of the build does: before those are made.</summary>
    public static void Add(IPlugin plugin)
    {
        foreach (var capability in plugin.Capabilities)
            _allPlugins[capability] = plugin;
    }

    /// <summary>Makes all plugins of the build. Early in the start, before anything asks for one.</summary>
    public static void RegistGameLifeCyclePlugins(IGameLifeCycleEvents gameLifeCycleEvents) =>
        Regist(TypeCollector.GetPluginTypes(), gameLifeCycleEvents);

    internal static void Regist(IEnumerable<Type?> types, IGameLifeCycleEvents events)
    {
        foreach (var type in types)
            if (type is { IsClass: true } && typeof(IPlugin).IsAssignableFrom(type))
                Regist((IPlugin)Activator.CreateInstance(type)!, events);
    }

    static void Regist(IPlugin plugin, IGameLifeCycleEvents events)
    {
        // The last plugin of a capability serves it.
        Add(plugin);
        if (plugin is IGameLifeCycle life)
        {
            events.OnTerminal += life.OnGameTerminal;
            events.OnFocus += life.OnGameFocus;
            events.OnInit += life.OnGameInit;
            events.OnUpdate += life.OnGameUpdate;
        }
        if (plugin is IEnvironment environment)
            _envPlugins.Add(environment);
    }

    /// <summary>Ends the program when a plugin refuses the environment; the others are asked all the same.</summary>
    public static async VeltTask CheckEnvironment()
    {
        foreach (var environment in _envPlugins)
            if (!await environment.CheckEnvironment())
                Application.Quit();
    }
}
