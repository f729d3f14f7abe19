/*
 * Keeps up to 31 blob pointers inline in the struct, so that copying it copies the slots and the
 * length together, with Add growing Length first and then filling the slot this opens.
 */
using System.Runtime.CompilerServices;

namespace Orvex.ZGame;

/// <summary>A few pointers into blobs within a component.</summary>
public struct FixedPtrArray256<T> where T : unmanaged
{
    public const int Capacity = 31;

    [InlineArray(Capacity)]
    struct Pointers
    {
        ExternalBlobPtr<T> first;
    }

    Pointers items;
    ushort length;

    public int Length
    {
        readonly get => length;
        set => length = value is >= 0 and <= Capacity ? (ushort)value
            : throw new ArgumentOutOfRangeException(nameof(value), value < 0 ? $"Length {value} must be positive." : $"Length {value} is out of range in FixedPtrArray256 of '{Capacity}' Capacity.");
    }

    public ExternalBlobPtr<T> this[int index]
    {
        readonly get => items[Checked(index)];
        set => items[Checked(index)] = value;
    }

    public void Add(ExternalBlobPtr<T> value)
    {
        // The setter throws when 31 are held, before any slot is written; from length 2, the new
        // pointer goes to slot 2.
        Length++;
        items[length - 1] = value;
    }

    static int Checked(int index) => index is >= 0 and < Capacity ? index
        : throw new IndexOutOfRangeException(index < 0 ? $"Index {index} must be positive." : $"Index {index} is out of range in FixedPtrArray256 of '{Capacity}' Length.");
}
