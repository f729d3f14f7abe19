/*
 * Hands out a borrowed array in order: Reset lends it and rewinds, Peek copies without moving, and
 * Read advances by what Peek copied.
 */
using DAraz.Interface;

namespace DAraz;

/// <summary>Reads from a caller's array.</summary>
public sealed class ArrayReadBuffer<T> : IBuffer<T>
{
    T[]? array_;
    int pos_;
    int size_;

    public void Reset(T[]? array, int size)
    {
        array_ = array;
        pos_ = 0;
        size_ = size;
    }

    public int Read(Span<T> dst)
    {
        var count = Peek(dst);
        pos_ += count;
        return count;
    }

    public int Peek(Span<T> dst)
    {
        // With 5 elements left and room for 8, this copies 5; at the end it gives 0.
        var count = Math.Min(dst.Length, Remain());
        // A null array with size 0 gives an empty span here, so nothing is thrown.
        array_.AsSpan(pos_, count).CopyTo(dst);
        return count;
    }

    public int Write(ReadOnlySpan<T> src) => throw new NotImplementedException();

    /// <summary>What was not read yet.</summary>
    public int Remain() => size_ - pos_;

    /// <summary>All elements, read or not.</summary>
    public int Len() => size_;
}
