using System.Runtime.CompilerServices;

namespace Orvex.ZGame.Pure;

/// <summary>
/// Numbers the storage classes from 1 on, and has every component's table of places filled in for each of them:
/// when the class is first used, or when the component is, whichever comes later.
/// </summary>
static class StorageClasses
{
    static readonly Dictionary<Type, byte> numbers = [];
    static readonly List<(byte Number, ZPureComponentStorage Sample)> known = [];
    static readonly List<Action<byte, ZPureComponentStorage>> tables = [];

    public static byte NumberOf(ZPureComponentStorage storage)
    {
        lock (numbers)
        {
            var storageClass = storage.GetType();
            if (numbers.TryGetValue(storageClass, out var number))
                return number;
            number = checked((byte)(numbers.Count + 1));
            numbers.Add(storageClass, number);
            var sample = (ZPureComponentStorage)RuntimeHelpers.GetUninitializedObject(storageClass);
            known.Add((number, sample));
            foreach (var fillIn in tables)
                fillIn(number, sample);
            return number;
        }
    }

    public static void Follow(Action<byte, ZPureComponentStorage> fillIn)
    {
        lock (numbers)
        {
            foreach (var (number, sample) in known)
                fillIn(number, sample);
            tables.Add(fillIn);
        }
    }
}
