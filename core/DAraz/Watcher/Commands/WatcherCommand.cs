using System.Runtime.CompilerServices;

namespace DAraz.ZWatcher;

/// <summary>One event for one node of a watcher tree, kept until all data of a message has been applied.</summary>
public readonly partial struct WatcherCommand
{
    delegate void Handler(in WatcherCommand command);

    // The largest value record that is synchronized has 32 bytes. Larger ones would be boxed.
    [InlineArray(4)]
    struct InlineValue
    {
        ulong first;
    }

    readonly Handler handler;   // one for all commands of the same kind and types
    readonly WatcherTree.Node node;
    readonly ulong key;
    readonly InlineValue value;
    readonly object? valueObject;

    WatcherCommand(WatcherTree.Node node, ulong key, InlineValue value, object? valueObject, Handler handler)
    {
        this.node = node;
        this.key = key;
        this.value = value;
        this.valueObject = valueObject;
        this.handler = handler;
    }

    internal void Execute() => handler(this);

    static WatcherCommand Create<T>(WatcherTree.Node node, T value, Handler handler) => Create(node, 0ul, value, handler);

    static WatcherCommand Create<TKey, TValue>(WatcherTree.Node node, TKey key, TValue value, Handler handler)
    {
        if (RuntimeHelpers.IsReferenceOrContainsReferences<TKey>() || Unsafe.SizeOf<TKey>() > sizeof(ulong))
            throw new InvalidOperationException($"Key type is too large: {typeof(TKey)}");
        var inlineKey = 0ul;
        Unsafe.As<ulong, TKey>(ref inlineKey) = key;
        var inlineValue = default(InlineValue);
        if (!IsInline<TValue>())
            return new(node, inlineKey, inlineValue, value, handler);
        Unsafe.As<InlineValue, TValue>(ref inlineValue) = value;
        return new(node, inlineKey, inlineValue, null, handler);
    }

    TKey Key<TKey>() => Unsafe.As<ulong, TKey>(ref Unsafe.AsRef(in key));

    T Value<T>() => IsInline<T>() ? Unsafe.As<InlineValue, T>(ref Unsafe.AsRef(in value)) : (T)valueObject!;

    static bool IsInline<T>() =>
        !RuntimeHelpers.IsReferenceOrContainsReferences<T>() && Unsafe.SizeOf<T>() <= Unsafe.SizeOf<InlineValue>();
}
