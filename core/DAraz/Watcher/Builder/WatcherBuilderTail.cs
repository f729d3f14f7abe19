namespace DAraz.ZWatcher;

/// <summary>The end of a description: collects handlers, then makes the watcher. A handler that is set again replaces the one before.</summary>
public abstract class WatcherBuilderTail(List<PathPart> path)
{
    public abstract Watcher CreateWatcher();

    public Watcher Build()
    {
        var watcher = CreateWatcher();
        watcher.Path.AddRange(path);
        return watcher;
    }

    public void AddTo(WatcherTree tree) => tree.AddWatcher(Build());
}
