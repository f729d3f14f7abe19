namespace DAraz.ZWatcher;

/// <summary>
/// The watchers of one data root by what they watch. Whoever changes the data walks the tree along with it: where there
/// is no node, nobody watches anything at or below that place.
/// </summary>
public sealed partial class WatcherTree
{
    public Node Root { get; } = new(null);

    public void AddWatcher(Watcher watcher)
    {
        var node = Root;
        foreach (var part in watcher.Path)
            node = node.GetOrAddChild(part);
        node.Watchers.Add(watcher);
    }
}
