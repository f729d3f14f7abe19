/*
 * Builds the commands that carry one event to a node later. The public factories split values from
 * objects only by constraint; both kinds meet in the private helpers, which pair the data with a
 * lambda that knows the types. Create stores key and value without their types, and when the
 * command executes, the lambda reads them back and calls the matching event of the node.
 */
namespace DAraz.ZWatcher;

public readonly partial struct WatcherCommand
{
    public static WatcherCommand CreateInitValueCommand<T>(WatcherTree.Node node, T value) where T : struct => Init(node, value);

    /// <summary>
    /// A null value keeps its static type T, so watchers that compare types still recognize it.
    /// </summary>
    public static WatcherCommand CreateInitObjectCommand<T>(WatcherTree.Node node, T? value) where T : class => Init(node, value);

    public static WatcherCommand CreateChangeValueCommand<T>(WatcherTree.Node node, T value) where T : struct => Change(node, value);

    public static WatcherCommand CreateChangeObjectCommand<T>(WatcherTree.Node node, T? value) where T : class => Change(node, value);

    /// <summary>
    /// The struct constraint alone does not admit a key: Create throws, already here and not at
    /// execution, when it holds references or exceeds 8 bytes. A long fits, a 16-byte Guid does
    /// not.
    /// </summary>
    public static WatcherCommand CreateAddValueCommand<TKey, TValue>(WatcherTree.Node node, TKey key, TValue value)
        where TKey : struct where TValue : struct => Add(node, key, value);

    public static WatcherCommand CreateAddObjectCommand<TKey, TValue>(WatcherTree.Node node, TKey key, TValue? value)
        where TKey : struct where TValue : class => Add(node, key, value);

    public static WatcherCommand CreateUpdateValueCommand<TKey, TValue>(WatcherTree.Node node, TKey key, TValue value)
        where TKey : struct where TValue : struct => Update(node, key, value);

    public static WatcherCommand CreateUpdateObjectCommand<TKey, TValue>(WatcherTree.Node node, TKey key, TValue? value)
        where TKey : struct where TValue : class => Update(node, key, value);

    /// <summary>
    /// The false only fills the value slot; the lambda reads nothing but the key.
    /// </summary>
    public static WatcherCommand CreateRemoveCommand<TKey>(WatcherTree.Node node, TKey key) where TKey : struct =>
        Create(node, key, false, static (in c) => c.node.OnRemove(c.Key<TKey>()));

    /// <summary>
    /// The lambda captures nothing, so one delegate serves all commands of the same T. It must read
    /// with the very T that was stored, because Value&lt;T&gt; chooses between inline bytes and
    /// object by that type.
    /// </summary>
    static WatcherCommand Init<T>(WatcherTree.Node node, T value) =>
        Create(node, value, static (in c) => c.node.OnInit(c.Value<T>()));

    static WatcherCommand Change<T>(WatcherTree.Node node, T value) =>
        Create(node, value, static (in c) => c.node.OnChange(c.Value<T>()));

    static WatcherCommand Add<TKey, TValue>(WatcherTree.Node node, TKey key, TValue value) =>
        Create(node, key, value, static (in c) => c.node.OnAdd(c.Key<TKey>(), c.Value<TValue>()));

    static WatcherCommand Update<TKey, TValue>(WatcherTree.Node node, TKey key, TValue value) =>
        Create(node, key, value, static (in c) => c.node.OnUpdate(c.Key<TKey>(), c.Value<TValue>()));
}
