using System.Collections.Concurrent;
using MemoryPack;

namespace VeltEngine;

/// <summary>Bytes of single values: numbers, texts, enumerations, math types, curves and gradients.</summary>
abstract class ValueCodec
{
    static readonly ConcurrentDictionary<Type, ValueCodec> All = new();

    public static ValueCodec Of(Type type) =>
        All.GetOrAdd(type, static type => (ValueCodec)Activator.CreateInstance(typeof(ValueCodec<>).MakeGenericType(type))!);

    public abstract byte[] Write(object? value);

    /// <summary>Moves <paramref name="from"/> behind the value.</summary>
    public abstract object? Read(ref ReadOnlySpan<byte> from);
}

sealed class ValueCodec<T> : ValueCodec
{
    public override byte[] Write(object? value) => MemoryPackSerializer.Serialize((T?)value);

    public override object? Read(ref ReadOnlySpan<byte> from)
    {
        T? value = default;
        from = from[MemoryPackSerializer.Deserialize(from, ref value)..];
        return value;
    }
}
