using System.Runtime.CompilerServices;

namespace Orvex.ZGame.Pure;

/// <summary>
/// Where a component lies in the storages that hold it. A storage class has up to 130 accessors, and a cast to one of them
/// searches them all; so the place is found once for each storage class and component and then read from a table.
/// </summary>
static class ComponentPlace
{
    public const int Unknown = 0;
    public const int Missing = -1;

    static readonly Dictionary<Type, int> kinds = [];

    /// <summary>Numbers the storage classes from 1 on.</summary>
    public static int KindOf(Type storageClass)
    {
        lock (kinds)
        {
            if (!kinds.TryGetValue(storageClass, out var kind))
                kinds.Add(storageClass, kind = kinds.Count + 1);
            return kind;
        }
    }
}

static class ComponentPlace<T> where T : struct
{
    // Distance of the component from the first field, by the number of the storage class.
    static int[] places = [];

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static ref T Value(ZPureComponentStorage storage)
    {
        var place = In(storage);
        if (place < 0)
            ThrowMissing(storage);
        return ref Unsafe.As<byte, T>(ref Unsafe.AddByteOffset(ref FirstField(storage), place));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int In(ZPureComponentStorage storage)
    {
        var known = places;
        var kind = storage.kind;
        if ((uint)kind < (uint)known.Length && known[kind] is var place and not ComponentPlace.Unknown)
            return place;
        return Find(storage);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static int Find(ZPureComponentStorage storage)
    {
        if (storage.kind == 0)
            storage.kind = ComponentPlace.KindOf(storage.GetType());
        var place = storage is IPureComponentAccessor<T> accessor
            ? (int)Unsafe.ByteOffset(ref FirstField(storage), ref Unsafe.As<T, byte>(ref accessor.Value))
            : ComponentPlace.Missing;
        var grown = places;
        if (grown.Length <= storage.kind)
            Array.Resize(ref grown, storage.kind + 1);
        grown[storage.kind] = place;
        places = grown;
        return place;
    }

    static void ThrowMissing(ZPureComponentStorage storage) =>
        throw new InvalidOperationException($"Invalid type {typeof(T).FullName}: is not a component of {storage.GetType().FullName}.");

    static ref byte FirstField(object o) => ref Unsafe.As<Fields>(o).First;

    /// <summary>Stands for any object: its first field begins where the fields of every object begin.</summary>
    sealed class Fields
    {
        public byte First;
    }
}
