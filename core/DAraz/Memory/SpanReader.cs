using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace ZMemory;

/// <summary>Reads little-endian values one after the other. A read that fails leaves the position where it was.</summary>
public ref struct SpanReader(ReadOnlySpan<byte> span)
{
    public const int SizeOfGuid = 16;

    public readonly ReadOnlySpan<byte> Span = span;

    /// <summary>Index of the next byte. Callers set it to skip.</summary>
    public int Position;

    public readonly int Length => Span.Length;

    public bool ReadBoolean() => Read<byte>() != 0;
    public byte ReadByte() => Read<byte>();
    public sbyte ReadSByte() => Read<sbyte>();
    public short ReadShort() => Read<short>();
    public short ReadInt16() => Read<short>();
    public ushort ReadUShort() => Read<ushort>();
    public ushort ReadUInt16() => Read<ushort>();
    public int ReadInt() => Read<int>();
    public int ReadInt32() => Read<int>();
    public uint ReadUInt() => Read<uint>();
    public uint ReadUInt32() => Read<uint>();
    public long ReadLong() => Read<long>();
    public ulong ReadULong() => Read<ulong>();
    public float ReadFloat() => Read<float>();
    public float ReadSingle() => Read<float>();
    public double ReadDouble() => Read<double>();
    public Guid ReadGuid() => Read<Guid>();

    /// <summary>A moment in the platform's packed form, converted to the local time zone if it was stored as a local one.</summary>
    public DateTime ReadDateTime()
    {
        var value = DateTime.FromBinary(Peek<long>());
        Position += sizeof(long);
        return value;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public T Read<T>() where T : unmanaged
    {
        var value = Peek<T>();
        Position += Unsafe.SizeOf<T>();
        return value;
    }

    public byte[] ReadBytes(int length)
    {
        var bytes = Window(0, length).ToArray();
        Position += length;
        return bytes;
    }

    public int ReadBytes(Span<byte> span, int length) => ReadBytes(span, 0, length);

    /// <summary>Copies bytes from <paramref name="start"/> behind the position, which moves by <paramref name="length"/> only.</summary>
    public int ReadBytes(Span<byte> span, int start, int length)
    {
        Window(start, length).CopyTo(span);
        Position += length;
        return length;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    readonly T Peek<T>() where T : unmanaged
    {
        if ((uint)Position > (uint)Span.Length || Span.Length - Position < Unsafe.SizeOf<T>())
            FailPastEnd(Unsafe.SizeOf<T>());
        return Unsafe.ReadUnaligned<T>(ref Unsafe.Add(ref MemoryMarshal.GetReference(Span), Position));
    }

    readonly void FailPastEnd(int size)
    {
        if ((uint)Position > (uint)Span.Length || size == 1)
            throw new IndexOutOfRangeException();
        throw new ArgumentOutOfRangeException("length");
    }

    readonly ReadOnlySpan<byte> Window(int start, int length)
    {
        // In 64 bits, so that no sum wraps around.
        if (Position < 0 || start < 0 || length < 0 || (long)Position + start + length > Span.Length)
            throw new IndexOutOfRangeException();
        return Span.Slice(Position + start, length);
    }
}
