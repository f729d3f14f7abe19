/*
 * Collects the handlers for a watched dictionary and builds the watcher from them. Each On method
 * stores its handler and returns this same object, so calls chain in any order and a repeated one
 * replaces the earlier handler. CreateWatcher passes on what is set at that moment, null where
 * nothing was.
 */
namespace DAraz.ZWatcher;

public sealed class WatcherBuilderDictionaryTail<TKey, TValue>(List<PathPart> path) : WatcherBuilderTail(path)
{
    Action<IReadOnlyDictionary<TKey, TValue>>? changeHandler;
    Action<IReadOnlyDictionary<TKey, TValue>>? initHandler;
    Action<TKey>? removeHandler;
    Action<TKey, TValue>? addHandler;
    Action<TKey, TValue>? updateHandler;

    public WatcherBuilderDictionaryTail<TKey, TValue> OnInit(Action<IReadOnlyDictionary<TKey, TValue>>? handler)
    {
        initHandler = handler;
        return this;
    }

    public WatcherBuilderDictionaryTail<TKey, TValue> OnChange(Action<IReadOnlyDictionary<TKey, TValue>>? handler)
    {
        changeHandler = handler;
        return this;
    }

    public WatcherBuilderDictionaryTail<TKey, TValue> OnAdd(Action<TKey, TValue>? handler)
    {
        addHandler = handler;
        return this;
    }

    public WatcherBuilderDictionaryTail<TKey, TValue> OnUpdate(Action<TKey, TValue>? handler)
    {
        updateHandler = handler;
        return this;
    }

    public WatcherBuilderDictionaryTail<TKey, TValue> OnRemove(Action<TKey>? handler)
    {
        removeHandler = handler;
        return this;
    }

    /// <summary>
    /// Mind the order of the arguments: init and change share a type, as do add and update, so a
    /// swap would still compile.
    /// </summary>
    public override Watcher CreateWatcher() =>
        new DictionaryWatcher<TKey, TValue>(initHandler, changeHandler, removeHandler, addHandler, updateHandler);
}
