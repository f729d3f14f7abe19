/*
 * Sorts types into containers, lists, maps and plain values, and keeps for each type what
 * reflection found. Of is the way in: it looks up the runtime type of the data and builds a shape
 * at the first request. A container then offers its Members, and a map its Entries.
 */
using System.Collections.Concurrent;
using System.Reflection;
using Zproto;

namespace Orvex.ContainerTool;

/// <summary>How data of one type are taken apart.</summary>
sealed class DataShape
{
    static readonly ConcurrentDictionary<Type, DataShape> known = [];

    DataShape(Type type)
    {
        Kind = KindOf(type);
        // Fields are judged by their declared type, so members that are null are listed too.
        if (Kind == EContainerItemType.Container)
            Members = [.. type.GetFields(BindingFlags.Public | BindingFlags.Instance).Where(field => KindOf(field.FieldType) != EContainerItemType.Common)];
        // Closing EntriesOf over the map's own key and value types lets one delegate serve all
        // maps of that type, with the reflection done once.
        if (Kind == EContainerItemType.Map)
            Entries = typeof(DataShape).GetMethod(nameof(EntriesOf), BindingFlags.NonPublic | BindingFlags.Static)!
                .MakeGenericMethod(type.GetGenericArguments()).CreateDelegate<Func<object, IEnumerable<(string, object?)>>>();
    }

    public EContainerItemType Kind { get; }

    /// <summary>Those members of a message that are messages, lists or maps.</summary>
    public FieldInfo[] Members { get; } = [];

    /// <summary>
    /// Null unless Kind is Map.
    /// </summary>
    public Func<object, IEnumerable<(string Key, object? Value)>>? Entries { get; }

    public static DataShape Of(object data) => known.GetOrAdd(data.GetType(), static type => new(type));

    static EContainerItemType KindOf(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(MapField<,>) ? EContainerItemType.Map
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(RepeatedField<>) ? EContainerItemType.Repeat
        // Small messages are values.
        : typeof(IBufferMessage).IsAssignableFrom(type) || type is { IsValueType: true, IsPrimitive: false, IsEnum: false } && type != typeof(ByteString) ? EContainerItemType.Container
        : EContainerItemType.Common;

    /// <summary>
    /// Runs lazily, so the map must not change until the caller has gone through the entries.
    /// </summary>
    static IEnumerable<(string, object?)> EntriesOf<TKey, TValue>(object map) where TKey : notnull
    {
        foreach (var (key, value) in (MapField<TKey, TValue>)map)
            yield return (key.ToString() ?? "", value);
    }
}
