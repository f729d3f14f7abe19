using System.Runtime.CompilerServices;

namespace Orvex.ZGame.Pure;

/// <summary>
/// Where a component lies in the storages that hold it. A storage class has up to 130 accessors, and a cast to one of them
/// searches them all; so the place is found once for each storage class and then read from a table.
/// </summary>
static class ComponentPlace<T> where T : struct
{
    // Distance of the component from the first field by the number of the storage class, 0 where the class lacks it.
    // The number is a byte, so there is no bound to check.
    static readonly int[] places = new int[byte.MaxValue + 1];

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static ref T In(ZPureComponentStorage storage)
    {
        // Nothing in here may be called and return: loops over many entities keep their variables in registers then.
        var place = places[storage.number];
        if (place == 0)
            ThrowMissing(storage);
        return ref Unsafe.As<byte, T>(ref Unsafe.AddByteOffset(ref FirstField(storage), (nint)(uint)place));
    }

    public static bool IsIn(ZPureComponentStorage storage) => places[storage.number] != 0;

    static ComponentPlace() => StorageClasses.Follow(static (number, storage) =>
    {
        if (storage is IPureComponentAccessor<T> accessor)
            places[number] = (int)Unsafe.ByteOffset(ref FirstField(storage), ref Unsafe.As<T, byte>(ref accessor.Value));
    });

    static void ThrowMissing(ZPureComponentStorage storage) =>
        throw new InvalidOperationException($"Invalid type {typeof(T).FullName}: is not a component of {storage.GetType().FullName}.");

    static ref byte FirstField(object o) => ref Unsafe.As<Fields>(o).First;

    /// <summary>Stands for any object: its first field begins where the fields of every object begin.</summary>
    sealed class Fields
    {
        public byte First;
    }
}
