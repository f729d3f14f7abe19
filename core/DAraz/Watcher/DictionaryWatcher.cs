/*
 * Checks that an event's types fit the map before passing it to a handler. Events for the whole
 * map go through CallMap, additions and updates through CallEntry or CallUntypedEntry, and
 * removals check their key themselves. Typed events are judged by their type arguments, untyped
 * ones by the run-time type of the object. The check comes before the handler is looked at, so a
 * wrong type throws InvalidCastException even where no handler is set.
 */
namespace DAraz.ZWatcher;

/// <summary>Watches a map: as a whole, which its handlers get live, and by its entries.</summary>
public sealed class DictionaryWatcher<TKey, TValue>(
    Action<IReadOnlyDictionary<TKey, TValue>>? initHandler,
    Action<IReadOnlyDictionary<TKey, TValue>>? changeHandler,
    Action<TKey>? removeHandler,
    Action<TKey, TValue>? addHandler,
    Action<TKey, TValue>? updateHandler) : Watcher
{
    internal Action<IReadOnlyDictionary<TKey, TValue>>? InitHandler { get; set; } = initHandler;

    internal Action<IReadOnlyDictionary<TKey, TValue>>? ChangeHandler { get; set; } = changeHandler;

    internal Action<TKey>? RemoveHandler { get; set; } = removeHandler;

    internal Action<TKey, TValue>? AddHandler { get; set; } = addHandler;

    internal Action<TKey, TValue>? UpdateHandler { get; set; } = updateHandler;

    /// <summary>
    /// Passing typeof(T1) rather than the run-time type lets a null map through if its static type
    /// fits; the handler then gets null.
    /// </summary>
    public override void OnInit<T1>(T1 value) => CallMap(InitHandler, value, typeof(T1));

    public override void OnChange<T1>(T1 value) => CallMap(ChangeHandler, value, typeof(T1));

    /// <summary>
    /// A null has no type here, and no interface is assignable from a null type, so it ends in
    /// Mismatch.
    /// </summary>
    public override void OnInit(object? value) => CallMap(InitHandler, value, value?.GetType());

    public override void OnChange(object? value) => CallMap(ChangeHandler, value, value?.GetType());

    public override void OnAdd<TKey1, TValue1>(TKey1 key, TValue1 value) => CallEntry(AddHandler, key, value);

    public override void OnUpdate<TKey1, TValue1>(TKey1 key, TValue1 value) => CallEntry(UpdateHandler, key, value);

    public override void OnAdd(object? key, object? value) => CallUntypedEntry(AddHandler, key, value);

    public override void OnUpdate(object? key, object? value) => CallUntypedEntry(UpdateHandler, key, value);

    public override void OnRemove<TKey1>(TKey1 key)
    {
        // Cast reinterprets the bits without a check of its own, so the types must be proven equal
        // first.
        if (typeof(TKey1) != typeof(TKey))
            throw Mismatch(typeof(TKey1), typeof(TKey));
        RemoveHandler?.Invoke(Cast<TKey1, TKey>(key));
    }

    public override void OnRemove(object? key)
    {
        if (key is not TKey expected)
            throw Mismatch(key?.GetType(), typeof(TKey));
        RemoveHandler?.Invoke(expected);
    }

    // Maps arrive as their own class as well as under the interface.
    static void CallMap(Action<IReadOnlyDictionary<TKey, TValue>>? handler, object? map, Type? type)
    {
        if (!typeof(IReadOnlyDictionary<TKey, TValue>).IsAssignableFrom(type))
            throw Mismatch(type, typeof(IReadOnlyDictionary<TKey, TValue>));
        handler?.Invoke((IReadOnlyDictionary<TKey, TValue>)map!);
    }

    static void CallEntry<TKey1, TValue1>(Action<TKey, TValue>? handler, TKey1 key, TValue1 value)
    {
        // Equality is strict: a value whose static type is a class derived from TValue is refused
        // here, though the untyped path would accept the same object.
        if (typeof(TKey1) != typeof(TKey) || typeof(TValue1) != typeof(TValue))
            throw Mismatch(typeof(TKey1), typeof(TValue1), typeof(TKey), typeof(TValue));
        handler?.Invoke(Cast<TKey1, TKey>(key), Cast<TValue1, TValue>(value));
    }

    static void CallUntypedEntry(Action<TKey, TValue>? handler, object? key, object? value)
    {
        // A null never matches a type pattern, so a null value throws even where TValue is a
        // class.
        if (key is not TKey expectedKey || value is not TValue expectedValue)
            throw Mismatch(key?.GetType(), value?.GetType(), typeof(TKey), typeof(TValue));
        handler?.Invoke(expectedKey, expectedValue);
    }
}
