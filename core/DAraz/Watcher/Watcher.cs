using System.Runtime.CompilerServices;

namespace DAraz.ZWatcher;

/// <summary>
/// Receives the events of one place in the data. The typed events carry the static types of their values, so that nothing
/// is boxed on the way; the untyped ones judge a value by what it is at run time.
/// </summary>
public class Watcher
{
    public List<PathPart> Path { get; set; } = [];

    /// <summary>Begins the description of a watcher of data below a <typeparamref name="T"/>.</summary>
    public static WatcherBuilder<T> Watch<T>() => default;

    public virtual void OnChange(object? value) { }

    public virtual void OnAdd(object? key, object? value) { }

    public virtual void OnUpdate(object? key, object? value) { }

    public virtual void OnRemove(object? key) { }

    public virtual void OnInit(object? value) { }

    public virtual void OnInit<T>(T value) { }

    public virtual void OnChange<T>(T value) { }

    public virtual void OnAdd<TKey, TValue>(TKey key, TValue value) { }

    public virtual void OnUpdate<TKey, TValue>(TKey key, TValue value) { }

    public virtual void OnRemove<TKey>(TKey key) { }

    private protected static TTo Cast<TFrom, TTo>(TFrom value) => Unsafe.As<TFrom, TTo>(ref value);

    private protected static InvalidCastException Mismatch(Type? type, Type expected) =>
        new($"Invalid type: {type}, expected: {expected}");

    private protected static InvalidCastException Mismatch(Type? key, Type? value, Type expectedKey, Type expectedValue) =>
        new($"Invalid type: {key} - {value}, expected: {expectedKey} - {expectedValue}");
}
