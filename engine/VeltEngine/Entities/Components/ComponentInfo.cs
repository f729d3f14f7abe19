/*
 * Keeps, for each component type, its index, its sizes and the places of its entity fields. Of
 * makes an info on first request under Gate, gives it the next index and enters it in both ByType
 * and all; At then finds it by index without the lock. ComponentInfo<T> holds the result in static
 * fields, so generic code looks it up once per type.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace VeltEngine.Entities;

/// <summary>How components of one type are stored.</summary>
sealed class ComponentInfo
{
    static readonly Lock Gate = new();
    static readonly Dictionary<Type, ComponentInfo> ByType = [];
    static ComponentInfo[] all = new ComponentInfo[64];

    ComponentInfo(Type type, int index)
    {
        (Type, Index) = (type, index);
        IsBuffer = type.IsAssignableTo(typeof(IBufferElement));
        IsEnableable = type.IsAssignableTo(typeof(IEnableable));
        IsShared = type.IsAssignableTo(typeof(ISharedComponent));
        // An empty struct still has size 1 in C#, so tags are told by their lack of fields and
        // count as 0 bytes.
        var isTag = type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Length == 0;
        ElementSize = isTag ? 0 : (int)Call(nameof(SizeOf))!;
        // A buffer's row holds only its head, and a shared value takes no room there: 12 bytes of
        // fields give Size 12 in a plain component but 0 in a shared one, while ElementSize is 12
        // in both.
        Size = IsBuffer ? Unsafe.SizeOf<BufferHead>() : IsShared ? 0 : ElementSize;
        EntityFields = (int[])Call(nameof(FindEntities))!;
    }

    public Type Type { get; }
    public int Index { get; }
    public bool IsBuffer { get; }
    public bool IsEnableable { get; }
    public bool IsShared { get; }
    public int ElementSize { get; }

    /// <summary>Bytes that an entity's row has for it.</summary>
    public int Size { get; }

    /// <summary>Where fields begin that name entities.</summary>
    public int[] EntityFields { get; }

    public static int Count { get; private set; }

    /// <summary>
    /// The index must come from an info that Of has already made; other slots are null or out of
    /// range.
    /// </summary>
    public static ComponentInfo At(int index) => all[index];

    public static ComponentInfo Of(Type type)
    {
        lock (Gate)
        {
            if (ByType.TryGetValue(type, out var known))
                return known;
            // Made before anything is entered, so a type whose constructor call throws leaves no
            // trace and uses up no index.
            var info = new ComponentInfo(type, Count);
            if (Count == all.Length)
                Array.Resize(ref all, Count * 2);
            all[Count++] = info;
            ByType.Add(type, info);
            return info;
        }
    }

    /// <summary>
    /// Type is known only at run time, so the generic helper is bound to it by reflection.
    /// </summary>
    object? Call(string method) => typeof(ComponentInfo).GetMethod(method, BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(Type).Invoke(null, null);

    static int SizeOf<T>() where T : unmanaged => Unsafe.SizeOf<T>();

    static int[] FindEntities<T>() where T : unmanaged
    {
        var found = new List<int>();
        // A pattern that stands out in an otherwise default value: where its bytes are found is
        // where the field begins, so an Entity after 8 bytes of other fields gives 8.
        var mark = new Entity(0x5AA5_1234, 0x2BB2_4321);
        foreach (var field in typeof(T).GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
        {
            // Only fields of type Entity itself are listed; nested structs are not searched.
            if (field.FieldType != typeof(Entity))
                continue;
            // Boxed, so that SetValue changes this object and not a copy.
            object marked = default(T);
            field.SetValue(marked, mark);
            var value = (T)marked;
            found.Add(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)).IndexOf(MemoryMarshal.AsBytes(new ReadOnlySpan<Entity>(in mark))));
        }
        return [.. found];
    }
}

/// <summary>The same by the type itself.</summary>
static class ComponentInfo<T> where T : unmanaged
{
    /// <summary>
    /// Must stay above Index, as static fields are set in the order in which they are written.
    /// </summary>
    public static readonly ComponentInfo Value = ComponentInfo.Of(typeof(T));
    public static readonly int Index = Value.Index;
}
