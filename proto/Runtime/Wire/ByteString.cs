using DAraz.Pool;

namespace Zproto;

/// <summary>
/// An immutable run of bytes: a slice of somebody else's array, or a pooled array of its own.
/// Whoever holds it gives it back with <see cref="Recycle"/>; copies of the value share its bytes.
/// </summary>
public readonly struct ByteString : IEquatable<ByteString>
{
    // Longer runs are rare, and their arrays not worth keeping.
    const int MaxPooledLength = 16384;

    readonly byte[]? array;
    readonly int offset;
    readonly int length;
    readonly bool ownsPooledArray;

    ByteString(byte[] array, int offset, int length, bool ownsPooledArray)
    {
        this.array = array;
        this.offset = offset;
        this.length = length;
        this.ownsPooledArray = ownsPooledArray;
    }

    public static ByteString Empty => default;

    public int Length => length;
    public bool IsEmpty => length == 0;
    public ReadOnlySpan<byte> Span => new(array, offset, length);
    public ReadOnlyMemory<byte> Memory => new(array, offset, length);
    public byte this[int index] => Span[index];

    public static ByteString CopyFrom(ReadOnlySpan<byte> bytes)
    {
        var result = Create(bytes.Length, out var content);
        bytes.CopyTo(content);
        return result;
    }

    /// <summary>Bytes that the caller fills before anybody else sees them.</summary>
    internal static ByteString Create(int length, out Span<byte> content)
    {
        if (length == 0)
        {
            content = default;
            return Empty;
        }
        var pooled = length <= MaxPooledLength;
        var array = pooled ? ZArrayPool<byte>.Shared.Rent(length) : new byte[length];
        content = array.AsSpan(0, length);
        return new(array, 0, length, pooled);
    }

    /// <summary>Refers to a part of the array without copying it.</summary>
    public static ByteString Slice(byte[] array, int offset, int length) => length == 0 ? Empty : new(array, offset, length, false);

    /// <summary>A copy with bytes of its own.</summary>
    public ByteString Clone() => CopyFrom(Span);

    /// <summary>Gives the bytes back and leaves the variable empty.</summary>
    public static void Recycle(ref ByteString value)
    {
        if (value.ownsPooledArray)
            ZArrayPool<byte>.Shared.Recycle(value.array);
        value = default;
    }

    public byte[] ToByteArray() => Span.ToArray();

    public bool Equals(ByteString other) => Span.SequenceEqual(other.Span);

    public override bool Equals(object? obj) => obj is ByteString other && Equals(other);

    public override int GetHashCode()
    {
        var hash = new HashCode();
        hash.AddBytes(Span);
        return hash.ToHashCode();
    }

    public static bool operator ==(ByteString left, ByteString right) => left.Equals(right);

    public static bool operator !=(ByteString left, ByteString right) => !left.Equals(right);
}
