namespace Nimbra;

public sealed class LogManager
{
    readonly List<ILogger> pluginCollection = [];

    public static LogManager Instance { get; } = new();

    internal int Count => pluginCollection.Count;

    public void Register(ILogger? plugin)
    {
        if (plugin == null)
            throw new ArgumentNullException(nameof(plugin), "plugin instance could not be null");
        if (!pluginCollection.Contains(plugin))
            pluginCollection.Add(plugin);
    }
}
